#pragma once

namespace talvora {

// Implemented by UIGuild. Show the screen first.
class IGuildScreen {
 public:
  virtual ~IGuildScreen() = default;
  virtual void ShowGuildMenu(bool clearState) = 0;  // true returns to the first page
};

}  // namespace talvora
