#include "client/ui/community/people/UIButtonHome.hpp"

#include "client/actions/social/Visits.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/state/GameData.hpp"
#include "client/state/GameDataManager.hpp"
#include "client/telemetry/logs/Skelda.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/scenes/IPlayerCart.hpp"
#include "client/ui/scenes/ITravel.hpp"
#include "client/ui/scenes/IVillage.hpp"
#include "engine/base/EnumNames.hpp"

namespace talvora {
namespace {

// So that the cart stands where he has left it when he comes back.
void ReportCartPosition() {
  const auto& maps = GameData::Instance().GetMapInfoManager();
  const auto map = MasterData::Instance().GetMap(maps.GetCurrentMapId());
  const IPlayerCart* cart = IPlayerCart::Current();
  if (!cart || !map || map->GetSort() == MapTables::Map::Sort::Town) return;
  GameDataManager::Instance().RequestCartPositionUpdate(maps.GetCurrentMapId(), maps.GetCurrentCartId(),
                                                        cart->GetPosition(), true);
}

void EnterVisitedVillage(bool isMoveFromMyVillage) {
  const MasterData& tables = MasterData::Instance();
  auto& maps = GameData::Instance().GetMapInfoManager();
  if (!maps.IsMapMyVillage()) return ITravel::Required().LeaveMap(tables.GetMapMyVillageId(), true);

  UILoading::Open().Init(tables.GetRandomGotoRollingTip(ScreenTables::RollingTip::Goto::FriendVilage), 0, false);
  maps.IsShowLoadingMoveFriendVillage = true;
  if (isMoveFromMyVillage) maps.SetCurrentMapId(tables.GetMapMyVillageId());  // the way back leads home
  IVillage::Required().LoadFriendVillage();
}

}  // namespace

void UIButtonHome::OnClickHome() {
  PlayClick();
  if (GameData::Instance().GetMapInfoManager().IsCurrentMapDungeon())
    return Popups::ShowCommonPopup(Popups::ButtonType::Confirm, TextOf("VISIT_FRIEND_DUNGEON"));
  ReportCartPosition();

  // The completion may hand this row to another player.
  const std::int64_t userId = UserId();
  const Route route = RouteType;
  const bool isMoveFromMyVillage = GameData::Instance().IsMyVillage();
  Action<>{OnComplete}();
  if (userId == 0)
    Skelda::SendError("[UIButtonHome] UserId is zero : " + std::string(EnumNames<Route>[static_cast<int>(route)]));
  Actions::Visit(userId, true).then(UIManager::Instance(), [isMoveFromMyVillage](const Outcome<>& arrived) {
    // The game may have started anew since.
    if (arrived && UIManager::Instance().IsUiActive("UIMain")) EnterVisitedVillage(isMoveFromMyVillage);
  });
}

void UIButtonHome::Refresh() {
  const auto host = GameData::Instance().GetFriend(UserId());
  if (ImageGem) ImageGem->setActive(ShowsGem && host && host->IsCanSendGem);
}

}  // namespace talvora
