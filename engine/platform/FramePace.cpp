/*
 * Sleeps out the rest of a frame if the picture came over a quarter frame early; otherwise
 * restarts the clock at `now`.
 */
#include "engine/platform/FramePace.hpp"

namespace talvora {

double FramePace::pause(double now, double frame) {
  const double early = begin_ + frame - now;
  // With a frame of 0.016 begun at 10.000, now = 10.002 is 0.014 early, so the pause is 0.014. At
  // 10.015 it is 0.001 early, less than 0.004, so there is no pause.
  const bool displayWaited = early < frame / 4;
  begin_ = displayWaited ? now : begin_ + frame;
  return begin_ - now;
}

}  // namespace talvora
