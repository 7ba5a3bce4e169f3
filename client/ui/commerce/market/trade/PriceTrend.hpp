#pragma once

#include "client/state/trade/MarketState.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// Which way a price lies from another one. It is steep from 15 percent on.
struct PriceTrend {
  enum class Way { Down, Level, Up };

  // Against its previous price.
  static PriceTrend Of(const MarketState::MarketItem& good);
  // What a sale would bring, against what was paid.
  static PriceTrend OfProfit(std::int64_t net, std::int64_t paid);

  // Shows the one of the three that goes with it.
  void Choose(Object& up, Object& down, Object& level) const;

  Way Goes = Way::Level;
  bool IsSteep = false;
  bool operator==(const PriceTrend&) const = default;
};

// The five signs of a trend (UI/Parts/Market/Arrows).
class PriceArrows : public Component {
 public:
  void Show(PriceTrend trend) const;
  void ScaleUpArrows(float scale) const;

 private:
  Ref<Object> PriceChangeArrowImage, PriceChangeArrowUpImage, PriceChangeArrowUp2Image;
  Ref<Object> PriceChangeArrowDownImage, PriceChangeArrowDown2Image;

  DESCRIBE(FIELDS(PriceChangeArrowImage, PriceChangeArrowUpImage, PriceChangeArrowUp2Image, PriceChangeArrowDownImage,
                  PriceChangeArrowDown2Image))
};

}  // namespace talvora
