#pragma once

#include "client/ui/community/friends/PlayerList.hpp"
#include "client/ui/scenes/ways/BuildingScreens.hpp"

namespace talvora {

// Lists the friends whose gems are in the player's nest, and shows how many gems the player can still give.
class UIPopupFriendsReceiveGem : public Screen<UIPopupFriendsReceiveGem>, public IGemGiversScreen {
 public:
  static constexpr ScreenPolicy Policy{.HidesOnLeaving = GameArea::Village | GameArea::Home};

  bool IsFocus = false;  // true if the camera has moved to the nest and has to return on closing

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
