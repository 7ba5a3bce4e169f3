/*
 * Leads the player from the market building to the right screen: a waiting result, the open market
 * or a prompt to open it. The entry conditions are tested at the tap and again before a screen
 * opens, because they can change in between. The count on the building is updated at state
 * changes, when the market closes, on a new day and after the prompt.
 */
#include "client/village/kinds/BuildingMarket.hpp"

#include <algorithm>

#include "client/actions/trade/Market.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/state/GameState.hpp"
#include "client/state/trade/MarketManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/scenes/ways/BuildingScreens.hpp"

namespace talvora {
namespace {

std::int64_t GetRemainingOpenings() {
  const std::int64_t free = Markets().GetTodayNormalOpenMaxCount() - Markets().GetTodayNormalOpenCount();
  // Takes the larger number, not the sum. With 1 of 3 free openings left and an item total of 5,
  // the result is 5.
  return std::max(free, Markets().GetMarketOpenRequiredItemTotalCount());
}

bool CanEnterMarket() { return Markets().IsMarketRewardExist() || Markets().IsOpened() || Actions::CanOpenMarket(); }

bool ShowMessageIfClosed() {
  if (CanEnterMarket()) return false;
  Popups::ShowAlertMessage(TextOf("MARKET_CANNOT_ENTER"));
  return true;
}

}  // namespace

void BuildingMarket::InitMyVillage() {
  BuildingWithScreen::InitMyVillage();
  Listen(Markets().OnClosed, {this, &BuildingMarket::UpdateExclamationOnOff});
  Listen(Game().OnNewDay, {this, &BuildingMarket::UpdateExclamationOnOff});
  Listen(Markets().OnShowMarketResult, [] {
    if (auto* screen = Destinations::Find<IMarketScreen>(ScreenName)) screen->OpenMarketResult(true, {});
  });
}

void BuildingMarket::OnChangeState(Building::State state) {
  VillageBuilding::OnChangeState(state);
  UpdateExclamationOnOff();
}

void BuildingMarket::UpdateExclamationOnOff() {
  if (!Game().IsMyVillage() || GameDataBuilding->Status != Building::State::Normal) return;
  // An open market needs no invitation, so its count is 0.
  const bool invites = CanEnterMarket() && !Markets().IsOpened();
  GameDataBuilding->SetProcessCompleteCount(invites ? static_cast<std::int32_t>(GetRemainingOpenings()) : 0);
}

void BuildingMarket::OnClickMyVillage(Vec2 position) {
  // Must come before the base class handles the click, so that it sees the new focus flag. The
  // message has been shown by then if the market is closed.
  if (GameDataBuilding->Status == Building::State::Normal) isOnClickFocus_ = !ShowMessageIfClosed();
  VillageBuilding::OnClickMyVillage(position);
}

// A waiting result goes first, even if the market is open. Returns true for the prompt as well,
// although the player hasn't decided yet; OnEnterPopupClosed() finishes that case.
bool BuildingMarket::OpenScreen() {
  auto* screen = ShowMessageIfClosed() ? nullptr : Destinations::Find<IMarketScreen>(ScreenName);
  if (!screen) return false;
  if (Markets().IsMarketRewardExist()) {
    screen->OpenMarketResult(true, {});
    return true;
  }
  if (Markets().IsOpened()) {
    // If the market has just closed, its result isn't ready until the next frame.
    if (Markets().IsClosed()) return false;
    screen->OpenMarket();
    return true;
  }
  auto* popup = Destinations::Find<IMarketEnterPopup>("UIMarketEnterPopup");
  if (!popup) return false;
  popup->PromptToOpen({this, [this](bool isConfirmed) { start(*this, OnEnterPopupClosed(isConfirmed)); }});
  return true;
}

Routine BuildingMarket::OnEnterPopupClosed(bool isConfirmed) {
  // Cancelling gives a refused reply, so it takes the same path as a failed request. The entry
  // check is repeated because the prompt may have been open for a while.
  const Reply<> reply =
      isConfirmed && !ShowMessageIfClosed() ? Actions::OpenMarket() : Refused(NetworkResultCode::METHOD_NOT_ALLOWED);
  const auto opened = co_await reply;
  UpdateExclamationOnOff();
  // After a successful opening, OpenScreen() runs again to show the market. If either step fails,
  // the camera goes back.
  if (!opened || !OpenScreen()) ReturnFocus();
}

}  // namespace talvora
