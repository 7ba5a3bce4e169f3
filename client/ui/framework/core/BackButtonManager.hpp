#pragma once

#include <list>

#include "client/foundation/SceneSingleton.hpp"

namespace talvora {

// Handles the device's back key by clicking the frontmost close button. If there is none, asks whether to quit the
// game, unless a request is pending.
class BackButtonManager : public SceneSingleton<BackButtonManager> {
 public:
  void SetActivate(bool active) { isActive_ = active; }
  // Called by close buttons when they are shown and hidden. The back key clicks the button that was added last in the
  // frontmost layer.
  void Push(Action<> onClick, const Object* button = nullptr) { handlers_.push_back({std::move(onClick), button}); }
  void Pop(const Action<>& onClick);

  // Set during the tutorial. The back key then only opens and closes the exit popup.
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
