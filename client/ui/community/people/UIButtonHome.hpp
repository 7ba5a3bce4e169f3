#pragma once

#include "client/ui/community/people/PersonButton.hpp"

namespace talvora {

// Visits another player's village, from a village or a map, but not from a dungeon. The template is
// UI/Parts/People/ButtonHome.
class UIButtonHome : public PersonButton {
 public:
  // The screen that contains the button.
  enum class Route : std::int32_t {
    None = 0,
    GameFriend = 1,
    FacebookFriend = 2,
    FriendFriend = 3,
    RecommendFriend = 4,
    ThanksFriend = 5,
    GuildMember = 6,
    GuildMaster = 7,
    RankingItem = 8,
    Chat = 9,
    FriendCart = 10,
    FriendReceiveGem = 11,
    Stand = 12,
    Board = 13,
  };

  Route RouteType = Route::None;
  bool ShowsGem = true;
  Action<> OnComplete;  // called when tapped, before the request is sent, so that the screen can close

  void OnClickHome();

 private:
  void OnClick() override { OnClickHome(); }
  void Refresh() override;

  Ref<Object> ImageGem;  // shown if the player can leave a gem in the friend's village

  DESCRIBE(FIELDS(RouteType, ShowsGem), OPTIONAL_FIELDS(ImageGem))
};

}  // namespace talvora
