#pragma once

#include "client/actions/social/InviteRewards.hpp"
#include "client/ui/community/friends/PlayerList.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// Those of the player's friends at Facebook who play, and the rewards for them. Facebook names his friends, the
// platform knows their member numbers, and the game server tells who of these members is a player.
class UIFacebookFriend : public ScreenPart {
 public:
  // The friends in an answer to the query "me/friends". One of another shape names nobody.
  static PlayerList::Players ReadFriends(std::string_view rawResult);

 private:
  void OnShown() override;
  Routine FindFriends();
  void ShowFriends(PlayerList::Players friends);
  void UpdateRewardButton();
  void OnClickReward();
  void OnClickInvite();

  Ref<PlayerList> List;
  Ref<Object> RequestFacebookLogin, TextNoFriend, ButtonReward, ButtonInvite;
  Ref<Text> TextRewardFriendCount, TextReward;

  DESCRIBE(FIELDS(List, RequestFacebookLogin, TextNoFriend, ButtonReward, ButtonInvite, TextRewardFriendCount,
                  TextReward),
           OPERATIONS(OnClickReward, OnClickInvite))
};

}  // namespace talvora
