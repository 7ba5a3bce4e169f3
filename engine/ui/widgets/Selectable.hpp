#pragma once

#include <string>

#include "engine/ui/Graphic.hpp"
#include "engine/ui/PointerEvents.hpp"

namespace talvora {

// Base of what can be pressed. Its own graphic, unless another one is set, takes the colour of its state.
class Selectable : public UiComponent,
                   public PointerDownHandler,
                   public PointerUpHandler,
                   public PointerEnterHandler,
                   public PointerExitHandler {
 public:
  // The own switch; isInteractable also asks the groups above. If it is tapped all the same, the log tells the reason.
  void setInteractable(bool interactable, std::string reason = "");
  // By an answer with a function `ReasonOf`.
  template <class Answer>
    requires requires(const Answer& answer) { ReasonOf(answer); }
  void setInteractable(const Answer& answer) {
    setInteractable(bool(answer), ReasonOf(answer));
  }
  bool isInteractable() const;
  void noteGreyed() const;  // in the log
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
  // The groups above may have changed.
  virtual void refreshLook();

 private:
  Ref<Graphic> graphic_;
  // Multiplied with the graphic's own.
  Colour normalColour_, pressedColour_{0.82f, 0.82f, 0.82f}, disabledColour_{0.7f, 0.7f, 0.7f, 0.75f};
  bool interactable_ = true;
  std::string reason_;
  bool pressed_ = false;
};

}  // namespace talvora
