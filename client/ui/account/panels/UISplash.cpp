/*
 * Marks the splash as finished one second after the UI is ready and the minimum duration has
 * passed.
 */
#include "client/ui/account/panels/UISplash.hpp"

#include "engine/scene/World.hpp"

namespace talvora {

void UISplash::OnShown() {
  isFinished_ = false;
  elapsed_ = 0;
}

void UISplash::onUpdate() { elapsed_ += world().time().unscaledDelta; }

// After 2 of 3 seconds, 1 remains; after 5 the result is negative and only the extra second is
// waited.
void UISplash::onCompletedUIManagerInitialize() { start(*this, FinishSplash(MinimumDuration - elapsed_)); }

Routine UISplash::FinishSplash(float remaining) {
  constexpr float SecondsToLinger = 1;
  if (remaining > 0) co_await forSeconds(remaining);
  co_await forSeconds(SecondsToLinger);
  isFinished_ = true;
}

}  // namespace talvora
