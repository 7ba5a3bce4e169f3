#include "client/ui/community/friends/UIPopupFriendsReceiveGem.hpp"

#include <set>

#include "client/state/GameDataManager.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {

void UIPopupFriendsReceiveGem::OpenGivers(bool isFocus) { Open(Destinations::SlideInFromAbove()).IsFocus = isFocus; }

void UIPopupFriendsReceiveGem::OnShown() {
  const auto& gifts = Friends().FriendReceiveGem();
  List->Show({});
  TextGemCount->setText(formatText("x {0}", gifts.GetSendCount()));
  TextNone->setActive(gifts.Friends.empty());
  // Fetch the friend list first, because the buttons in the rows depend on who is a friend and who can receive a gem.
  GameDataManager::Instance().RequestFriendList(true, true).then(*this, [this](const Outcome<>& listed) {
    if (listed) OnResponseFriendList();
  });
}

void UIPopupFriendsReceiveGem::OnResponseFriendList() {
  PlayerList::Players givers;
  std::set<std::int64_t> listed;  // a friend may have left gems on several days
  for (const auto& gift : Friends().FriendReceiveGem().Friends) {
    if (!listed.insert(gift.UserId).second) continue;
    FriendState::Friend& giver = *givers.emplace_back(std::make_shared<FriendState::Friend>());
    giver.UserId = gift.UserId;
    giver.Name = gift.Nickname;
    giver.Level = gift.Level;
  }
  TextNone->setActive(givers.empty());
  List->Show(std::move(givers));
}

void UIPopupFriendsReceiveGem::OnClickClose() {
  Close({.anim = UIAnimationType::SlideUp});
  if (IsFocus) ReturnVillageFocus();
}

}  // namespace talvora
