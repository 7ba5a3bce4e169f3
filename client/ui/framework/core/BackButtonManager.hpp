#pragma once

#include <list>

#include "client/foundation/SceneSingleton.hpp"

namespace talvora {

// The device's back key. It does what the close button on top does; without one it asks whether to leave the game,
// unless that waits for the server.
class BackButtonManager : public SceneSingleton<BackButtonManager> {
 public:
  void SetActivate(bool active) { isActive_ = active; }
  // Buttons that close something enter themselves while they are shown. The key takes the latest of those that lie
  // furthest in front: a screen may also come up behind a popup.
  void Push(Action<> onClick, const Object* button = nullptr) { handlers_.push_back({std::move(onClick), button}); }
  void Pop(const Action<>& onClick);

  // Set by the tutorial: the key then only opens and closes the question.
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
