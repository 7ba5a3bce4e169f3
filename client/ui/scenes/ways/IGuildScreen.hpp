#pragma once

namespace talvora {

// The screen UIGuild, once it is shown.
class IGuildScreen {
 public:
  virtual ~IGuildScreen() = default;
  virtual void ShowGuildMenu(bool clearState) = 0;  // true: at its first page
};

}  // namespace talvora
