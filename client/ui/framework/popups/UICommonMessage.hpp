#pragma once

#include <string_view>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A line that says why something can't be done. A new message replaces it immediately. Opened by
// Popups::ShowAlertMessage.
class UICommonMessage : public Screen<UICommonMessage, Layer::Loading> {
 public:
  static constexpr ScreenPolicy Policy{.HidesOnLeaving = GameArea::Village | GameArea::Map};
  static constexpr float ShowDuration = 1.5f, DisappearDuration = 0.5f;  // seconds

  Ref<CanvasGroup> MessageObject;
  Ref<Text> MessageText;

  void Show(std::string_view message);
  void OnHidden() override;

 private:
  Routine Fade();

  DESCRIBE(FIELDS(MessageObject, MessageText))
};

// A line that is shown for a few seconds and then fades.
class FadingMessage : public ScreenBase {
 public:
  Ref<CanvasGroup> Group;
  Ref<Text> TextMessage;

 protected:
  void Show(std::string_view message, float seconds);

  DESCRIBE(FIELDS(Group, TextMessage))
};

class UICommonMessage02 : public Screen<UICommonMessage02, Layer::Loading, FadingMessage> {
 public:
  static constexpr ScreenPolicy Policy{.HidesOnLeaving = GameArea::Village | GameArea::Map};
  static constexpr float ShowDuration = 2.5f;
  void Show(std::string_view message) { FadingMessage::Show(message, ShowDuration); }

  DESCRIBE(INHERITS(FadingMessage))
};

class UICommonMessage03 : public Screen<UICommonMessage03, Layer::Loading, FadingMessage> {
 public:
  static constexpr ScreenPolicy Policy{.HidesOnLeaving = GameArea::Map};
  static constexpr float ShowDuration = 1;
  // The position is relative to the centre of the screen.
  void Show(std::string_view message, Vec3 position);

  DESCRIBE(INHERITS(FadingMessage))
};

}  // namespace talvora
