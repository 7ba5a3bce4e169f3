#pragma once

#include <list>

#include "client/foundation/SceneSingleton.hpp"

namespace talvora {

// The device's back key. It does what the close button on top does; without one it asks whether to leave the game,
// unless that waits for the server.
class BackButtonManager : public SceneSingleton<BackButtonManager> {
 public:
  void SetActivate(bool active) { isActive_ = active; }
  // Buttons that close something enter themselves while they are shown.
  void Push(Action<> onClick) { actions_.push_back(std::move(onClick)); }
  void Pop(const Action<>& onClick);

  // Set by the tutorial: the key then only opens and closes the question.
  bool IsBackButtonLock = false;

  void onUpdate() override;

 private:
  bool isActive_ = false;
  std::list<Action<>> actions_;
};

}  // namespace talvora
