#pragma once

#include <string_view>

#include "engine/flow/Routine.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A line that tells why something can't be done. A new one takes its place at once. See Popups::ShowAlertMessage.
class UICommonMessage : public Component {
 public:
  static constexpr float ShowDuration = 1.5f, DisappearDuration = 0.5f;  // seconds

  Ref<CanvasGroup> MessageObject;
  Ref<Text> MessageText;

  void Show(std::string_view message);
  void onDisabled() override;
  static void Describe(TypeInfo<UICommonMessage>& type);

 private:
  Routine Fade();
};

// A line that stays for a while and then fades.
class FadingMessage : public Component {
 public:
  Ref<CanvasGroup> Group;
  Ref<Text> TextMessage;

  static void Describe(TypeInfo<FadingMessage>& type);

 protected:
  void Show(std::string_view message, float seconds);
};

class UICommonMessage02 : public FadingMessage {
 public:
  static constexpr float ShowDuration = 2.5f;
  void Show(std::string_view message) { FadingMessage::Show(message, ShowDuration); }
  static void Describe(TypeInfo<UICommonMessage02>& type) { type.inherits<FadingMessage>(); }
};

class UICommonMessage03 : public FadingMessage {
 public:
  static constexpr float ShowDuration = 1;
  // At a place around the middle of the screen.
  void Show(std::string_view message, Vec3 position);
  static void Describe(TypeInfo<UICommonMessage03>& type) { type.inherits<FadingMessage>(); }
};

}  // namespace talvora
