#pragma once

#include "client/ui/community/friends/PlayerList.hpp"
#include "client/ui/scenes/ways/BuildingScreens.hpp"

namespace talvora {

// Who has left a gem in the player's nest today, and how many he may still give himself.
class UIPopupFriendsReceiveGem : public Screen<UIPopupFriendsReceiveGem>, public IGemGiversScreen {
 public:
  static constexpr Manners Manner{.LeavesWith = Place::Village | Place::Home};

  bool IsFocus = false;  // the camera has moved to the nest, and goes back when this closes

  void OpenGivers(bool isFocus) override;

 private:
  void OnShown() override;
  void OnResponseFriendList();
  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

  Ref<PlayerList> List;
  Ref<Object> TextNone;
  Ref<Text> TextGemCount;

  DESCRIBE(FIELDS(List, TextNone, TextGemCount), OPERATIONS(OnClickClose, OnClickDim))
};

}  // namespace talvora
