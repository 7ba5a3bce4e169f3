#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/home/hud/panels/SlideGroup.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The star bottle on the main display: there while stars fly to it, and when it is full.
class UIMainStar : public ScreenPart {
 public:
  void Refresh();
  void ShowIfFull();
  void Hide();  // with the rest of the display: then only flying stars bring it back
  // While it is muted it stays away, whatever becomes of the bottle.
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
