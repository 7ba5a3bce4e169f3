#pragma once

#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

// Shows the opening story, which is played by the Intro component on the same object. On the first start, this screen
// is loaded with the scene "Intro".
class UIIntro : public Screen<UIIntro, Layer::Popup> {
 public:
  static constexpr std::string_view Path = "UI/Launcher/";
  static constexpr const char *SceneName = "Intro", *Bundle = "UIAdditive_Intro";
  static UIShow DefaultShow() { return {}; }

  DESCRIBE()
};

}  // namespace talvora
