#pragma once

#include <string>

#include "engine/ui/Graphic.hpp"
#include "engine/ui/PointerEvents.hpp"

namespace talvora {

// Base class of buttons and other controls. Shows its state by tinting a graphic: by default, that of its own object.
class Selectable : public UiComponent,
                   public PointerDownHandler,
                   public PointerUpHandler,
                   public PointerEnterHandler,
                   public PointerExitHandler {
 public:
  // Enables or disables the control itself. isInteractable() also depends on the CanvasGroups that contain it. If the
  // player taps the disabled control, the reason is logged.
  void setInteractable(bool interactable, std::string reason = "");
  // Enables the control if `answer` is true. Otherwise, disables it for the reason that `answer` contains.
  template <class Answer>
    requires requires(const Answer& answer) { ReasonOf(answer); }
  void setInteractable(const Answer& answer) {
    setInteractable(bool(answer), ReasonOf(answer));
  }
  bool isInteractable() const;
  void logDisabled() const;
  bool isPressed() const { return pressed_; }

  void setGraphic(Graphic* graphic);

  void onPointerDown(PointerEvent& event) override;
  void onPointerUp(PointerEvent& event) override;
  void onPointerEnter(PointerEvent& event) override;
  void onPointerExit(PointerEvent& event) override;

  static void Describe(TypeInfo<Selectable>& type);
  void onEnabled() override;
  void onDisabled() override;
  void onFieldSet() override;
  // Updates the tint. Also called when an ancestor's CanvasGroup has changed.
  virtual void updateAppearance();

 private:
  Ref<Graphic> graphic_;
  // Multiplied by the graphic's own colour.
  Colour normalColour_, pressedColour_{0.82f, 0.82f, 0.82f}, disabledColour_{0.7f, 0.7f, 0.7f, 0.75f};
  bool interactable_ = true;
  std::string reason_;
  bool pressed_ = false;
};

}  // namespace talvora
