#pragma once

#include "client/state/trade/MarketState.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// Whether one price is above, below or equal to another. A difference of at least 15 percent is steep.
struct PriceTrend {
  enum class Way { Down, Level, Up };

  // Compares the item's price with its previous price.
  static PriceTrend Of(const MarketState::MarketItem& good);
  // Compares what the player would get for an item with what the player paid.
  static PriceTrend OfProfit(std::int64_t net, std::int64_t paid);

  // Activates the object for this trend and deactivates the other two.
  void ActivateMatching(Object& up, Object& down, Object& level) const;

  Way Goes = Way::Level;
  bool IsSteep = false;
  bool operator==(const PriceTrend&) const = default;
};

// Shows a trend as one of five arrows. The template is UI/Parts/Market/Arrows.
class PriceArrows : public Component {
 public:
  void Show(PriceTrend trend) const;
  void SetUpArrowScale(float scale) const;

 private:
  Ref<Object> PriceChangeArrowImage, PriceChangeArrowUpImage, PriceChangeArrowUp2Image;
  Ref<Object> PriceChangeArrowDownImage, PriceChangeArrowDown2Image;

  DESCRIBE(FIELDS(PriceChangeArrowImage, PriceChangeArrowUpImage, PriceChangeArrowUp2Image, PriceChangeArrowDownImage,
                  PriceChangeArrowDown2Image))
};

}  // namespace talvora
