#include "client/battle/groups/PiggyPrison.hpp"

#include <utility>

namespace talvora {

void PiggyPrison::SetState(State state) {
  state_ = state;
  if (animator_) animator_->setInteger("State", static_cast<int>(state));
  // The monsters may reappear and close the cage before the piggy has escaped. Invoke the callback in this case, too.
  if (state != State::Free) std::exchange(onFreeComplete_, nullptr)();
}

void PiggyPrison::onUpdate() {
  if (state_ != State::Free || !animator_ || animator_->isInTransition()) return;
  const StateInfo playing = animator_->currentState();
  if (!playing.is("Base Layer.Free") || playing.normalizedTime < 1) return;
  object().setActive(false);
  std::exchange(onFreeComplete_, nullptr)();
}

}  // namespace talvora
