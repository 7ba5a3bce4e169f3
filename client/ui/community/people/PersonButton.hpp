#pragma once

#include <cstdint>

#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

// What the buttons share by which the player acts on another: each sits on a button, and a row only says whose it is.
// Rows are reused while a request is under way, so what a tap begins keeps the id and the completion of that moment.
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
