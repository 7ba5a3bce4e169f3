#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A line of advice above or below the middle of the screen. It doesn't block taps.
class UITutorialGuideMessage : public Screen<UITutorialGuideMessage, Layer::Tutorial> {
 public:
  static constexpr std::string_view Path = "UI/Default/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false};

  enum class Direction : std::int32_t { Up, Down };

  // Every direction except Up counts as Down.
  void Init(Direction direction, std::string_view guideMessage);
  static void Place(RectTransform& guide, Direction direction);

 private:
  Ref<Text> GuideMessageText;

  DESCRIBE(FIELDS(GuideMessageText))
};

}  // namespace talvora
