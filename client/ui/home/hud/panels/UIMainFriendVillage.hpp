#pragma once

#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/ui/community/people/UIButtonAddFriend.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

// The main display's panel during a visit. Its buttons open the friend lists, and return to the player's village or to
// the map where the visit began.
class UIMainFriendVillage : public ScreenPart {
 public:
  float GetLeftBottomWidth() const { return Bar->width(); }

 private:
  void OnShown() override;
  void UpdateButtons();
  void OnClickFriend();
  void OnClickFriendFriend();
  void OnClickHome();

  Ref<RectTransform> Bar;
  Ref<UIButtonAddFriend> ButtonAddFriend;
  Ref<Object> ButtonFriendFriend;
  Ref<MultiLanguageText> TextHome;

  DESCRIBE(FIELDS(Bar, ButtonAddFriend, ButtonFriendFriend, TextHome),
           OPERATIONS(OnClickFriend, OnClickFriendFriend, OnClickHome))
};

}  // namespace talvora
