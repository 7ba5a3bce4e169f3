#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows the frame rate, the memory usage, the servers' addresses, and a line that other tools can set. This isn't a
// Screen, because it must stay open when all screens are closed.
class UIFPSDisplay : public ScreenPart {
 public:
  float Frequency = 0.5f;  // seconds between measurements

  int FramesPerSec() const { return framesPerSec_; }
  void SetLog(std::string_view log) { TextLog->setText(log); }
  const std::string& Log() const { return TextLog->text(); }

 private:
  void OnShown() override;
  Routine Measure();

  Ref<Text> TextFps, TextMemory, ServerIp, BundleIp, TextLog;
  int framesPerSec_ = 0;

  DESCRIBE(FIELDS(Frequency, TextFps, TextMemory, ServerIp, BundleIp, TextLog))
};

}  // namespace talvora
