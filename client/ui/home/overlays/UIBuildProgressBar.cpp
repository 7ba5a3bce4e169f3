/*
 * Fills a bar over a fixed time in a routine, then calls back and closes.
 */
#include "client/ui/home/overlays/UIBuildProgressBar.hpp"

#include "client/foundation/GameConst.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

void UIBuildProgressBar::Init(Action<> onComplete) {
  object().setActive(true);
  SoundManager::Instance().PlayOnce(SoundClip::EffectUiBuildMove);
  // Without this, a second Init would leave two routines filling the same bar, and both callbacks
  // would run.
  stopRoutines(*this);
  start(*this, Fill(std::move(onComplete)));
}

Routine UIBuildProgressBar::Fill(Action<> onComplete) {
  constexpr float Seconds = GameConst::Village::BuildingMoveProgressTime;
  for (float elapsed = 0; elapsed < Seconds;) {
    elapsed += world().time().delta;
    ImageBar->setFillAmount(elapsed / Seconds);
    co_await nextFrame();
  }
  // The loop waits a frame after its last step, so the full bar is set before this runs.
  onComplete();
  Close();
}

}  // namespace talvora
