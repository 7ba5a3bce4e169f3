/*
 * Lists the sellers of the selected tab and keeps the list current while the screen is open.
 * Refresh copies the matching seller ids into `sellers_`, and FillListing looks up each seller's
 * listing when a cell is filled. A routine counts down every second and fetches a new list when
 * the time is up. Leaving the screen by a tap on an offer or by closing it stops that routine.
 */
#include "client/ui/commerce/stand/UIStandMarket.hpp"

#include "client/masterdata/tables/MarketTables.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/state/trade/StandState.hpp"
#include "client/ui/commerce/stand/UIStand.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {
namespace {

void LoadPicturesOfSellers() {
  std::vector<std::int64_t> sellers;
  for (const auto& listing : Stands().GetMarketStands()) sellers.push_back(listing.Seller);
  KIVOControlManager::Instance().LoadProfile(sellers);
}

}  // namespace

void UIStandMarket::Init(bool keepsList) {
  Refresh(keepsList);
  // Init also runs on returning from a stand, and two routines must not fetch side by side.
  fetching_.stop();
  fetching_ = start(*this, FetchPeriodically());
}

void UIStandMarket::Refresh(bool keepsList) {
  const bool isFriend = Tabs->Selected() == 1;
  if (isFriend)
    TextCommissionRate->Change("STAND_MARKET_ADVERTISE_COMMISSION_BUY_FRIEND");
  else if (const auto row = MarketRows().GetStand())
    TextCommissionRate->Change("STAND_MARKET_ADVERTISE_COMMISSION_BUY", {row->AdvertiseBuyRate - 100});

  if (!keepsList) {
    sellers_.clear();
    for (const auto& listing : Stands().GetMarketStands())
      if (Friends().IsFriend(listing.Seller) == isFriend) sellers_.push_back(listing.Seller);
    List->Init();
  }
  List->SetCells(sellers_.size(), {this, &UIStandMarket::FillListing});
  PanelNoItem->setActive(sellers_.empty());
  ShowTime();
}

// Stops after a failure, until the screen opens again.
Routine UIStandMarket::FetchPeriodically() {
  while (true) {
    if (Actions::SecondsToStandMarketRefresh() == 0) {
      const auto reply = Actions::FetchStandMarket();
      // Shows the stored listings while the reply is pending; the call after the reply shows the
      // new ones.
      Refresh(false);
      if (!co_await reply) co_return;
      Refresh(false);
      LoadPicturesOfSellers();
    }
    co_await forSeconds(1);  // wait even if the new list is already outdated
    ShowTime();
  }
}

void UIStandMarket::ShowTime() {
  const std::int64_t left = Actions::SecondsToStandMarketRefresh();
  // 125 seconds are shown as 02:05.
  TextTime->setText(formatText("{0:00}:{1:00}", left / 60, left % 60));
}

void UIStandMarket::FillListing(int index, Object& view) {
  // A kept list can name a seller whose listing is gone; that cell is hidden, and the others stay
  // in place.
  const auto* listing = index < std::ssize(sellers_) ? Stands().GetMarketStandWithUserId(sellers_[index]) : nullptr;
  view.setActive(listing != nullptr);
  if (listing) view.get<UIStandMarketSlot>()->Init(*listing);
}

void UIStandMarket::OnClickSlot(const UIStandMarketSlot& slot) {
  const auto* listing = slot.GetDataSlot();
  if (!listing) return;
  // Otherwise a late reply could rebuild `sellers_`, which the player expects to find unchanged
  // after visiting the stand.
  fetching_.stop();
  Close({.anim = UIAnimationType::SlideDown});
  UIStand::Open().Init(listing->Seller, listing->SellerNickName);
}

void UIStandMarket::OnClickClose() {
  fetching_.stop();
  Close({.anim = UIAnimationType::SlideUp});
  ReturnVillageFocus();
}

}  // namespace talvora
