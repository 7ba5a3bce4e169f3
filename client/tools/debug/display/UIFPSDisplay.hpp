#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows developers how fast the game runs, what memory it takes and where its servers are, and a line for others to
// write. It is no screen, so that nobody closes it with the others.
class UIFPSDisplay : public ScreenPart {
 public:
  float Frequency = 0.5f;  // seconds between two measurements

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
