/*
 * Switches a slot between its three looks. ShowJob and ShowOffer start from ShowEmpty, so that
 * nothing of the previous look remains.
 */
#include "client/ui/training/common/QueueSlot.hpp"

#include "client/masterdata/GoodsTexts.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {

void QueueSlot::ShowEmpty() {
  Picture->object().setActive(false);
  Badge->setActive(false);
  Offer->setActive(false);
}

void QueueSlot::ShowJob(const std::string& picture, std::int32_t amount) {
  ShowEmpty();
  SetSprite(*Picture, picture);
  // Without a picture the image stays hidden, but the badge with the amount still appears.
  Picture->object().setActive(!picture.empty());
  AmountText->setText(std::to_string(amount));
  Badge->setActive(true);
}

void QueueSlot::ShowOffer(Currency currency, std::int64_t price) {
  ShowEmpty();
  SetSprite(*PriceImage, ExpandMethods::GetSpriteName(currency));
  PriceText->setText(std::to_string(price));
  Offer->setActive(true);
}

}  // namespace talvora
