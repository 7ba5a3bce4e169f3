#pragma once

#include <cstdint>

#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

// The base class of buttons in a list of players, such as the visit button. Set the player's id when a row is filled.
// Rows may be reused while a request is pending, so OnClick() must copy the id and any callback before it sends a
// request.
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
