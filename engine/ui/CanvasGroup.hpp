#pragma once

#include "engine/ui/UiComponent.hpp"

namespace talvora {

// Fades or disables an object together with its descendants.
class CanvasGroup : public UiComponent {
 public:
  float opacity() const { return opacity_; }
  void setOpacity(float opacity);
  // If false, pointers pass through the whole group.
  bool blocksTouches() const { return blocksTouches_; }
  void setBlocksTouches(bool blocks) { blocksTouches_ = blocks; }
  // If false, all buttons and other controls in the group are disabled.
  bool interactable() const { return interactable_; }
  void setInteractable(bool interactable);

  static void Describe(TypeInfo<CanvasGroup>& type);
  void onEnabled() override;
  void onDisabled() override;

 private:
  void refreshControls();

  float opacity_ = 1;
  bool blocksTouches_ = true;
  bool interactable_ = true;
};

}  // namespace talvora
