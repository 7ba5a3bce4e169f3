#include "client/ui/community/people/UIButtonHome.hpp"

#include "client/actions/social/Visits.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/ScreenTables.hpp"
#include "client/state/GameDataManager.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/social/FriendState.hpp"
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

// Stores the cart's position on the server, so that the cart is still there when the player returns.
void ReportCartPosition() {
  const auto& maps = Maps();
  const auto map = MapRows().GetMap(maps.GetCurrentMapId());
  const IPlayerCart* cart = IPlayerCart::Current();
  if (!cart || !map || map->GetSort() == MapRow::Sort::Town) return;
  GameDataManager::Instance().RequestCartPositionUpdate(maps.GetCurrentMapId(), maps.GetCurrentCartId(),
                                                        cart->GetPosition(), true);
}

void EnterVisitedVillage(bool isMoveFromMyVillage) {
  auto& maps = Maps();
  if (!maps.IsMapMyVillage()) return ITravel::Required().LeaveMap(MapRows().GetMapMyVillageId(), true);

  UILoading::Open().Init(ScreenRows().GetRandomGotoRollingTip(ScreenTables::RollingTip::Goto::FriendVilage), 0, false);
  maps.IsShowLoadingMoveFriendVillage = true;
  if (isMoveFromMyVillage) maps.SetCurrentMapId(MapRows().GetMapMyVillageId());  // the player returns there
  IVillage::Required().LoadFriendVillage();
}

}  // namespace

void UIButtonHome::OnClickHome() {
  PlayClick();
  if (Maps().IsCurrentMapDungeon())
    return Popups::ShowCommonPopup(Popups::ButtonType::Confirm, TextOf("VISIT_FRIEND_DUNGEON"));
  ReportCartPosition();

  // Copy the members first, because OnComplete may fill this row with another player.
  const std::int64_t userId = UserId();
  const Route route = RouteType;
  const bool isMoveFromMyVillage = Game().IsMyVillage();
  Action<>{OnComplete}();
  if (userId == 0)
    Skelda::SendError("[UIButtonHome] UserId is zero : " + std::string(EnumNames<Route>[static_cast<int>(route)]));
  Actions::Visit(userId, true).then(UIManager::Instance(), [isMoveFromMyVillage](const Outcome<>& arrived) {
    // The game may have restarted in the meantime.
    if (arrived && UIManager::Instance().IsUiActive("UIMain")) EnterVisitedVillage(isMoveFromMyVillage);
  });
}

void UIButtonHome::Refresh() {
  const auto host = Friends().GetFriend(UserId());
  if (ImageGem) ImageGem->setActive(ShowsGem && host && host->IsCanSendGem);
}

}  // namespace talvora
