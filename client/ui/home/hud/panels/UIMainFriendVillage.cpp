#include "client/ui/home/hud/panels/UIMainFriendVillage.hpp"

#include "client/state/GameData.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/scenes/ITravel.hpp"
#include "client/ui/scenes/IVillage.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"

namespace talvora {

void UIMainFriendVillage::OnShown() {
  GameData& data = GameData::Instance();
  Listen(data.OnChangeFriends, &UIMainFriendVillage::UpdateButtons);
  UpdateButtons();
  ButtonFriendFriend->setActive(data.FriendTownDecoData().IsEachOtherFriend);
  TextHome->Change(data.GetMapInfoManager().IsPreviousMapMyVillage() ? "TERM_MY_VILLAGE" : "FRIEND_VILLAGE_RETURN");
}

void UIMainFriendVillage::UpdateButtons() {
  const GameData::FriendTownDeco& owner = GameData::Instance().FriendTownDecoData();
  const bool isFriend = GameData::Instance().IsFriend(owner.UserId);
  ButtonFriendFriend->setActive(isFriend && !MasterData::Instance().IsNpcFriend(owner.UserId));
  ButtonAddFriend->object().setActive(!isFriend);
  ButtonAddFriend->SetUserId(owner.UserId);
  ButtonAddFriend->FriendName = owner.GetName();
}

void UIMainFriendVillage::OnClickFriend() { Destinations::Open("UIFriend"); }
void UIMainFriendVillage::OnClickFriendFriend() { Destinations::Open("UIFriendFriend"); }

void UIMainFriendVillage::OnClickHome() {
  GameData& data = GameData::Instance();
  data.ClearFriendTownDeco();
  const auto& maps = data.GetMapInfoManager();
  if (!maps.IsPreviousMapMyVillage()) return ITravel::Required().LeaveMap(maps.GetPreviousMapId(), true);
  UILoading::Open().Init(MasterData::Instance().GetRandomGotoRollingTip(ScreenTables::RollingTip::Goto::MyVillage), 0,
                         false);
  IVillage::Required().ReturnHome();
}

}  // namespace talvora
