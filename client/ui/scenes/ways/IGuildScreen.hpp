#pragma once

namespace talvora {

// Implemented by UIGuild. Show the screen before calling ShowGuildMenu.
class IGuildScreen {
 public:
  virtual ~IGuildScreen() = default;
  virtual void ShowGuildMenu(bool clearState) = 0;  // if `clearState` is true, returns to the first page
};

}  // namespace talvora
