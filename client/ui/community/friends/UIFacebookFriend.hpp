#pragma once

#include "client/actions/social/InviteRewards.hpp"
#include "client/ui/community/friends/PlayerList.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// Lists the player's Facebook friends who play the game, and grants rewards for them. Facebook returns the friends, the
// platform maps them to member numbers, and the game server returns which of these members play.
class UIFacebookFriend : public ScreenPart {
 public:
  // Reads the friends from an answer to the query "me/friends". Empty if the answer is invalid.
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
