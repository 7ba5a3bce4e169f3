#pragma once

#include "client/ui/community/people/UIButtonAddFriend.hpp"
#include "client/ui/community/people/UIButtonHome.hpp"
#include "client/ui/community/people/UIProfileImage.hpp"
#include "client/ui/scenes/IFriendCartPanel.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A panel over another player's cart on the map. Shows the owner's name, level and guild, with buttons to visit and
// befriend the owner.
class UIFriendCart : public Screen<UIFriendCart, Layer::World>, public IFriendCartPanel {
 public:
  void Init() override;
  void UpdateButton();
  void Hide() { Close(); }

 private:
  void onLateUpdate() override;
  void OnShown() override;
  void OnChangeFriends();
  void OnClickGetFriendPoint();

  Ref<RectTransform> Card;
  Ref<UIProfileImage> ProfileImage;
  Ref<Text> LevelNumText, NameText, GuildNameText;
  Ref<Object> AddFriendObject, GetFriendPointObject, GetFriendPointDimObject;
  Ref<UIButtonAddFriend> ButtonAddFriend;
  Ref<UIButtonHome> ButtonHome;

  DESCRIBE(FIELDS(Card, ProfileImage, LevelNumText, NameText, GuildNameText, AddFriendObject, GetFriendPointObject,
                  GetFriendPointDimObject, ButtonAddFriend, ButtonHome),
           OPERATIONS(OnClickGetFriendPoint, Hide))
};

}  // namespace talvora
