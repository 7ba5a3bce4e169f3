#pragma once

namespace talvora {

// Says when the next frame begins. As a rule the display does the waiting, when a picture is shown: to wait for a clock
// as well would drift against it, and miss a refresh now and then. Only where the display doesn't wait, as for a window
// out of sight, do frames keep to a schedule of their own.
class FramePace {
 public:
  // The seconds to sleep when a picture was shown at `now`, and each frame should take `frame`.
  double pause(double now, double frame);

 private:
  double begin_ = 0;  // of the present frame
};

}  // namespace talvora
