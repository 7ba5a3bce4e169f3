#pragma once

namespace talvora {

// Times the frames. Usually, showing a picture waits for the display, and no further pause is needed: a second clock
// would drift against the display and sometimes miss a refresh. If the display doesn't wait, such as for a hidden
// window, pause() does.
class FramePace {
 public:
  // Returns the seconds to sleep after a picture was shown at `now`. `frame` is the intended length of a frame in
  // seconds.
  double pause(double now, double frame);

 private:
  double begin_ = 0;  // of the current frame
};

}  // namespace talvora
