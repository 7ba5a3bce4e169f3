#pragma once

#include <string_view>

namespace talvora {

// The screen that floats over a visitor's cart. The cart shows, moves and hides it.
class IFriendCartPanel {
 public:
  static constexpr std::string_view ScreenName = "UIFriendCart";

  virtual ~IFriendCartPanel() = default;
  virtual void Init() = 0;  // from the visitor's record
};

}  // namespace talvora
