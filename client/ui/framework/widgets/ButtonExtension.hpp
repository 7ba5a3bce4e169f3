#pragma once

#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

// The game's button. It swells while it is pressed; it can also repeat its click, answer the device's back key, and
// ignore touches where its picture is transparent. A second finger never presses it.
class ButtonExtension : public Button {
 public:
  bool IgnoreTransparentClick = false, UseScale = true, IsBackButton = false, IsRepeat = false;
  // Seconds until a held button clicks by itself; the pauses after that shrink down to the second value.
  float RepeatDelayMax = 0.5f, RepeatDelayMin = 0.05f;

  void SetBackButton(bool isBackButton);
  void OnBackButtonClick() { click(); }
  void ClearRepeat() { repeat_.stop(); }
  void SetPointUp() { ClearRepeat(); }
  // Whether the picture can be seen there.
  bool IsRaycastLocationValid(Vec2 screenPoint) const;

  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;
  void onPointerDown(PointerEvent& event) override;
  void onPointerUp(PointerEvent& event) override;
  // Once a finger has left, it doesn't press any more.
  void onPointerEnter(PointerEvent&) override {}
  void onPointerExit(PointerEvent& event) override;
  void onPointerClick(PointerEvent& event) override;

 private:
  bool Takes(const PointerEvent& event) const;
  void Release(bool mayClick);
  void ScaleTo(float factor);
  Routine Repeat();

  Vec3 restScale_{1};
  RoutineHandle repeat_;
  int repeatCount_ = 0;  // of this press
  bool isDown_ = false, isClick_ = false;

  DESCRIBE(INHERITS(Button),
           FIELDS(IgnoreTransparentClick, UseScale, IsBackButton, IsRepeat, RepeatDelayMax, RepeatDelayMin))
};

}  // namespace talvora
