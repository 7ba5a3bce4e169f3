#pragma once

#include <string>

#include "client/masterdata/Currency.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A slot in a building's queue: empty, with a job, or for sale.
class QueueSlot : public Component {
 public:
  void ShowEmpty();
  void ShowJob(const std::string& picture, std::int32_t amount);  // `picture` is empty if a model is shown instead
  void ShowOffer(Currency currency, std::int64_t price);

 private:
  Ref<Image> Picture, PriceImage;
  Ref<Object> Badge, Offer;
  Ref<Text> AmountText, PriceText;

  DESCRIBE(FIELDS(Picture, PriceImage, Badge, Offer, AmountText, PriceText))
};

}  // namespace talvora
