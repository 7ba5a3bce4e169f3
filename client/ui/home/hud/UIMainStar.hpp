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
  void Hide();  // afterwards, only flying stars show the bottle again, until ShowIfFull is called
  // Used during visits.
  void SetMuted(bool isMuted);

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
