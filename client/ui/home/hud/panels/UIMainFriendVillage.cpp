/*
 * Fits the visit panel's buttons to the village's owner and follows changes to the friend list
 * while it is shown. The owner and the way back come from the friend and map state, which must be
 * filled in before OnShown.
 */
#include "client/ui/home/hud/panels/UIMainFriendVillage.hpp"

#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/ScreenTables.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/scenes/ITravel.hpp"
#include "client/ui/scenes/IVillage.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"

namespace talvora {

void UIMainFriendVillage::OnShown() {
  Listen(Friends().OnChangeFriends, &UIMainFriendVillage::UpdateButtons);
  UpdateButtons();
  ButtonFriendFriend->setActive(Friends().FriendTownDecoData().IsEachOtherFriend);
  TextHome->Change(Maps().IsPreviousMapMyVillage() ? "TERM_MY_VILLAGE" : "FRIEND_VILLAGE_RETURN");
}

void UIMainFriendVillage::UpdateButtons() {
  const FriendState::FriendTownDeco& owner = Friends().FriendTownDecoData();
  const bool isFriend = Friends().IsFriend(owner.UserId);
  // For a friend that is an NPC both buttons are off: the friendship hides ButtonAddFriend, and
  // the NPC check hides this one.
  ButtonFriendFriend->setActive(isFriend && !DungeonRows().IsNpcFriend(owner.UserId));
  ButtonAddFriend->object().setActive(!isFriend);
  ButtonAddFriend->SetUserId(owner.UserId);
  ButtonAddFriend->FriendName = owner.GetName();
}

void UIMainFriendVillage::OnClickFriend() { Destinations::Open("UIFriend"); }
void UIMainFriendVillage::OnClickFriendFriend() { Destinations::Open("UIFriendFriend"); }

void UIMainFriendVillage::OnClickHome() {
  Friends().ClearFriendTownDeco();
  const auto& maps = Maps();
  // A visit that began elsewhere ends here, with ITravel given the previous map. Only the way to
  // the player's own village uses the loading screen below.
  if (!maps.IsPreviousMapMyVillage()) return ITravel::Required().LeaveMap(maps.GetPreviousMapId(), true);
  UILoading::Open().Init(ScreenRows().GetRandomGotoRollingTip(ScreenTables::RollingTip::Goto::MyVillage), 0, false);
  IVillage::Required().ReturnHome();
}

}  // namespace talvora
