#pragma once

#include <list>

#include "client/foundation/SceneSingleton.hpp"

namespace talvora {

// Handles the device's back key. Clicks the close button in front, or asks whether to leave the game if there is none
// and no request is pending.
class BackButtonManager : public SceneSingleton<BackButtonManager> {
 public:
  void SetActivate(bool active) { isActive_ = active; }
  // Called by close buttons while they are shown. The back key clicks the latest button of the frontmost layer, since a
  // screen may also open behind a popup.
  void Push(Action<> onClick, const Object* button = nullptr) { handlers_.push_back({std::move(onClick), button}); }
  void Pop(const Action<>& onClick);

  // Set by the tutorial: the back key then only opens and closes the exit popup.
  bool IsBackButtonLock = false;

  void onUpdate() override;

 private:
  struct Handler {
    Action<> OnClick;
    Ref<const Object> Button;
  };
  static int LayerOf(const Handler& handler);

  bool isActive_ = false;
  std::list<Handler> handlers_;
};

}  // namespace talvora
