#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/home/hud/panels/SlideGroup.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The star bottle on the main display. Visible while stars fly to it, and when the bottle is full.
class UIMainStar : public ScreenPart {
 public:
  void Refresh();
  void ShowIfFull();
  void Hide();  // until ShowIfFull is called, the bottle reappears only while stars fly to it
  // Keeps the bottle hidden while `isMuted` is true, for example during a visit.
  void SetAlwaysHidden(bool isMuted);

 private:
  void OnShown() override;
  void OnClickStar();

  Ref<SlideGroup> Slide;
  Ref<Text> TextPercent;
  Ref<Object> Full;
  bool isMuted_ = false, isAway_ = false;

  DESCRIBE(FIELDS(Slide, TextPercent, Full), OPERATIONS(OnClickStar))
};

}  // namespace talvora
