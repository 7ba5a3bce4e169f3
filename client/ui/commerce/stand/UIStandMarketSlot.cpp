/*
 * Fills one card of the stand market from a listing and keeps just the seller's id, with which
 * GetDataSlot looks the listing up again on each call. A tap is passed to the enclosing
 * UIStandMarket and does nothing if there is none.
 */
#include "client/ui/commerce/stand/UIStandMarketSlot.hpp"

#include "client/state/social/FriendState.hpp"
#include "client/ui/commerce/stand/UIStandMarket.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {

void UIStandMarketSlot::Init(const StandState::StandSlot& listing) {
  seller_ = listing.Seller;
  SetSprite(*ImageBG, Friends().IsFriend(seller_) ? "Stand_Listing_Friend" : "Stand_Listing");
  ImageSeller->SetUserId(seller_);
  TextSeller->setText(UIExtension::EscapeTags(listing.SellerNickName));
  Goods->Show(listing, false);
  ImageSoldOut->setActive(listing.Status == StandState::StandSlot::SlotStatus::Sold);
}

const StandState::StandSlot* UIStandMarketSlot::GetDataSlot() const {
  return Stands().GetMarketStandWithUserId(seller_);
}

void UIStandMarketSlot::OnClickSlot() {
  if (auto* market = object().getInParents<UIStandMarket>()) market->OnClickSlot(*this);
}

}  // namespace talvora
