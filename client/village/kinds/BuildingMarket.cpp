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

std::int64_t OpeningsLeft(const MarketManager& markets) {
  const std::int64_t free = markets.GetTodayNormalOpenMaxCount() - markets.GetTodayNormalOpenCount();
  return std::max(free, markets.GetMarketOpenRequiredItemTotalCount());
}

bool MayEnter(const MarketManager& markets) {
  return markets.IsMarketRewardExist() || markets.IsOpened() || OpeningsLeft(markets) > 0;
}

}  // namespace

void BuildingMarket::InitMyVillage() {
  BuildingWithScreen::InitMyVillage();
  Listen(MarketManager::Instance().OnClosed, {this, &BuildingMarket::UpdateExclamationOnOff});
  Listen(Game().OnNewDay, {this, &BuildingMarket::UpdateExclamationOnOff});
  Listen(MarketManager::Instance().OnShowMarketResult, [] {
    if (auto* screen = Destinations::Find<IMarketScreen>(ScreenName)) screen->OpenMarketResult(true, {});
  });
}

void BuildingMarket::OnChangeState(Building::State state) {
  VillageBuilding::OnChangeState(state);
  UpdateExclamationOnOff();
}

void BuildingMarket::UpdateExclamationOnOff() {
  if (!Game().IsMyVillage() || GameDataBuilding->Status != Building::State::Normal) return;
  const MarketManager& markets = MarketManager::Instance();
  GameDataBuilding->SetProcessCompleteCount(markets.IsOpened() ? 0 : static_cast<std::int32_t>(OpeningsLeft(markets)));
}

void BuildingMarket::OnClickMyVillage(Vec2 position) {
  if (GameDataBuilding->Status == Building::State::Normal) {
    isOnClickFocus_ = MayEnter(MarketManager::Instance());
    if (!isOnClickFocus_) Popups::ShowAlertMessage(TextOf("MARKET_CANNOT_ENTER"));
  }
  VillageBuilding::OnClickMyVillage(position);
}

bool BuildingMarket::OpenScreen() {
  const MarketManager& markets = MarketManager::Instance();
  auto* screen = MayEnter(markets) ? Destinations::Find<IMarketScreen>(ScreenName) : nullptr;
  if (!screen) return false;
  if (markets.IsMarketRewardExist()) {
    screen->OpenMarketResult(true, {});
    return true;
  }
  if (markets.IsOpened()) {
    if (markets.IsClosed()) return false;  // its result comes with the next frame
    screen->OpenMarket();
    return true;
  }
  auto* popup = Destinations::Find<IMarketEnterPopup>("UIMarketEnterPopup");
  if (!popup) return false;
  popup->AskToOpen({this, [this](bool isConfirmed) { start(*this, OnAnswerEnter(isConfirmed)); }});
  return true;
}

Routine BuildingMarket::OnAnswerEnter(bool isConfirmed) {
  const Reply<> reply = isConfirmed ? Actions::OpenMarket() : Refused(NetworkResultCode::METHOD_NOT_ALLOWED);
  const auto opened = co_await reply;
  UpdateExclamationOnOff();
  if (!opened || !OpenScreen()) ReturnFocus();
}

}  // namespace talvora
