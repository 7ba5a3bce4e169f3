#pragma once

#include "client/ui/community/people/PersonButton.hpp"

namespace talvora {

// The way into another player's village, from wherever the player is. Template: UI/Parts/People/ButtonHome.
class UIButtonHome : public PersonButton {
 public:
  // The screen that the button sits on.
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
  Action<> OnComplete;  // at the tap, before the village is asked for: the owner closes his screen

  void OnClickHome();

 private:
  void OnClick() override { OnClickHome(); }
  void Refresh() override;

  Ref<Object> ImageGem;  // the player may leave a gem there

  DESCRIBE(FIELDS(RouteType, ShowsGem), OPTIONAL_FIELDS(ImageGem))
};

}  // namespace talvora
