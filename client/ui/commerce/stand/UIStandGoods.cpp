/*
 * Fills the view of one offer and picks the price and its colour by who is looking: the seller, a
 * friend of the seller or someone else.
 */
#include "client/ui/commerce/stand/UIStandGoods.hpp"

#include "client/actions/trade/Stand.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {

void UIStandGoods::Show(const StandState::StandSlot& offer, bool isOwn) {
  const auto item = ItemRows().GetItem(offer.ItemId);
  object().setActive(item != nullptr);
  if (!item) return;
  // Removes the tint that Dim may have left from an earlier offer.
  Tint({});
  SetSprite(*ImageItem, item->GetResourceName());
  TextAmount->setText(std::to_string(offer.Amount));

  // The original price appears only for an advertised offer of a friend.
  const bool isDiscounted = !isOwn && offer.Adverise && Friends().IsFriend(offer.Seller);
  TextPriceOriginal->object().setActive(isDiscounted);
  TextPriceOriginal->setText(ToMoneyString(offer.GetBuyPrice()));
  TextPriceCurrent->setText(ToMoneyString(isOwn ? offer.GetOriginalPrice() : Actions::PriceToPay(offer)));
  TextPriceCurrent->setColour(isDiscounted ? ColorPriceDiscount : ColorPrice);
}

void UIStandGoods::Dim(Colour tint) {
  constexpr float Share = 0.6f;
  Tint(tint);
  // Scales the current colour, so a second call without Show in between would leave 0.36 of it,
  // not 0.6.
  const Colour price = TextPriceCurrent->colour();
  TextPriceCurrent->setColour({price.r * Share, price.g * Share, price.b * Share, price.a * Share});
}

void UIStandGoods::Tint(Colour tint) {
  ImageItem->setColour(tint);
  ImagePrice->setColour(tint);
  TextAmount->setTint(tint);
}

}  // namespace talvora
