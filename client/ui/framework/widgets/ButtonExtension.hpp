#pragma once

#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

// The game's button. Grows while pressed. Can repeat its click while held, react to the back key, and ignore touches
// where its picture is transparent. Ignores a second finger.
class ButtonExtension : public Button {
 public:
  bool IgnoreTransparentClick = false, UseScale = true, IsBackButton = false, IsRepeat = false;
  // Seconds before the first repeated click, and the shortest interval between later ones.
  float RepeatDelayMax = 0.5f, RepeatDelayMin = 0.05f;

  void SetBackButton(bool isBackButton);
  void OnBackButtonClick() { click(); }
  void ClearRepeat() { repeat_.stop(); }
  void SetPointUp() { ClearRepeat(); }
  // True if the picture isn't transparent at that point.
  bool IsRaycastLocationValid(Vec2 screenPoint) const;

  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;
  void onPointerDown(PointerEvent& event) override;
  void onPointerUp(PointerEvent& event) override;
  // If a finger leaves the button and returns, it doesn't press the button again.
  void onPointerEnter(PointerEvent&) override {}
  void onPointerExit(PointerEvent& event) override;
  void onPointerClick(PointerEvent& event) override;

 private:
  bool Accepts(const PointerEvent& event) const;
  void Release(bool mayClick);
  void ScaleTo(float factor);
  Routine Repeat();

  Vec3 restScale_{1};
  RoutineHandle repeat_;
  int repeatCount_ = 0;  // in the current press
  bool isDown_ = false, isClick_ = false;

  DESCRIBE(INHERITS(Button),
           FIELDS(IgnoreTransparentClick, UseScale, IsBackButton, IsRepeat, RepeatDelayMax, RepeatDelayMin))
};

}  // namespace talvora
