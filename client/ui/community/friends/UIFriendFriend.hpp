#pragma once

#include "client/ui/community/friends/PlayerList.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// During a visit, lists the friends of the village's owner.
class UIFriendFriend : public Screen<UIFriendFriend> {
 public:
  static constexpr ScreenPolicy Policy{.HidesOnLeaving = GameArea::Home};

 private:
  void OnShown() override;
  Routine FetchFriends();
  void OnClickClose() { Close({.anim = UIAnimationType::SlideUp}); }
  void OnClickDim() { OnClickClose(); }

  Ref<PlayerList> List;
  Ref<Text> TextTitle;
  Ref<Object> TextNoFriend;
  std::int64_t hostId_ = 0;  // the village's owner

  DESCRIBE(FIELDS(List, TextTitle, TextNoFriend), OPERATIONS(OnClickClose, OnClickDim))
};

}  // namespace talvora
