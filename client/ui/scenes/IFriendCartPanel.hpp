#pragma once

#include <string_view>

namespace talvora {

// The panel over a visiting friend's cart. FriendCart shows, moves and hides the panel.
class IFriendCartPanel {
 public:
  static constexpr std::string_view ScreenName = "UIFriendCart";

  virtual ~IFriendCartPanel() = default;
  virtual void Init() = 0;  // reads the visitor's record
};

}  // namespace talvora
