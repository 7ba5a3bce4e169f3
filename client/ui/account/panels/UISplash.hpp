#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// The first picture at startup, shown for a minimum time.
class UISplash : public Screen<UISplash, Layer::Loading> {
 public:
  static constexpr std::string_view Path = "UI/Launcher/";
  float MinimumDuration = 3;  // seconds

  void onCompletedUIManagerInitialize();
  bool IsFinished() const { return isFinished_; }

  void onUpdate() override;

 private:
  void OnShown() override;
  Routine FinishSplash(float remaining);

  float elapsed_ = 0;
  bool isFinished_ = false;

  DESCRIBE(FIELDS(MinimumDuration), OPERATIONS(onCompletedUIManagerInitialize))
};

}  // namespace talvora
