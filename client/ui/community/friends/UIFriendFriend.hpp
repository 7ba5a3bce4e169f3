#pragma once

#include "client/ui/community/friends/PlayerList.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// The friends of the friend whom the player visits.
class UIFriendFriend : public Screen<UIFriendFriend> {
 public:
  static constexpr Manners Manner{.LeavesWith = Place::Home};

 private:
  void OnShown() override;
  Routine FetchFriends();
  void OnClickClose() { Close({.anim = UIAnimationType::SlideUp}); }
  void OnClickDim() { OnClickClose(); }

  Ref<PlayerList> List;
  Ref<Text> TextTitle;
  Ref<Object> TextNoFriend;
  std::int64_t hostId_ = 0;  // whose friends are listed

  DESCRIBE(FIELDS(List, TextTitle, TextNoFriend), OPERATIONS(OnClickClose, OnClickDim))
};

}  // namespace talvora
