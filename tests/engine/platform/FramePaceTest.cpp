/*
 * Feeds FramePace a simulated clock in seconds, once with a display that holds each frame until a
 * refresh and once without such a display.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/platform/FramePace.hpp"

namespace talvora {
namespace {

TEST(FramePace, MissesNoRefreshIfTheDisplayWaits) {
  for (const double rate : {59.94, 60.0, 60.06}) {
    for (const int refreshes : {1, 2}) {  // per frame
      FramePace pace;
      double now = 100;
      long shown = std::lround(now * rate);
      for (int frame = 1; frame <= 1200; ++frame) {
        now += pace.pause(now, refreshes / 60.0) + 0.004 + 0.008 * (frame % 2);  // time that the frame's work takes
        const long refresh = std::max(shown + refreshes, std::lround(std::ceil(now * rate)));
        // A pause that is too long pushes ceil(now * rate) past the planned refresh. At 60 Hz and
        // one refresh per frame, 12 ms of work leave less than 5 ms for it.
        ASSERT_EQ(refresh - shown, refreshes) << frame << " at " << rate;
        shown = refresh;
        now = double(shown) / rate + 0.0002 * (frame % 3);
      }
    }
  }
}

TEST(FramePace, KeepsASteadyRateIfTheDisplayDoesNotWait) {
  FramePace pace;
  double now = 100;  // the clock doesn't start at 0
  for (int frame = 0; frame < 600; ++frame) now += 0.003 + pace.pause(now + 0.003, 1 / 60.0);
  // 600 frames of 1/60 s make 10 s.
  EXPECT_NEAR(now, 110, 0.05);
}

}  // namespace
}  // namespace talvora
