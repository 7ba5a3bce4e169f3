#include "engine/flow/Future.hpp"

#include "engine/base/Log.hpp"

namespace talvora {

void FutureState::whenCompleted(std::function<void()> listener) {
  if (running()) return listeners_.push_back(std::move(listener));
  runGuarded("future", listener);
}

// The caller must hold a reference to this object, because a listener may release all others.
void FutureState::notifyListeners() {
  settled_ = true;
  for (const auto& listener : std::exchange(listeners_, {})) runGuarded("future", listener);
}

}  // namespace talvora
