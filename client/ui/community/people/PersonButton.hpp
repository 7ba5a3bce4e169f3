#pragma once

#include <cstdint>

#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

// Base of the buttons that act on another player, such as the one to visit them. A row only has to set the player's id.
// Rows may be reused while a request is pending, so copy the id and the callback before sending the request.
class PersonButton : public ScreenPart {
 public:
  std::int64_t UserId() const { return userId_; }
  void SetUserId(std::int64_t userId);

  void onCreated() final;

 protected:
  virtual void OnClick() = 0;
  virtual void Refresh() {}
  void OnShown() override { Refresh(); }
  static void PlayClick();

 private:
  void OnButton();

  std::int64_t userId_ = 0;
};

}  // namespace talvora
