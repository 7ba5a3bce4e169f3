#pragma once

namespace talvora {

// Limits the frame rate if the display doesn't, for example because the window is hidden.
class FramePace {
 public:
  // Returns the seconds to sleep after a picture was shown at `now`. `frame` is the intended length of a frame in
  // seconds.
  double pause(double now, double frame);

 private:
  double begin_ = 0;  // time at which the current frame began
};

}  // namespace talvora
