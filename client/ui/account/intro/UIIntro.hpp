#pragma once

#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

// Shows the opening story. The Intro component on the same object plays it. At the first start, the scene "Intro" loads
// this screen.
class UIIntro : public Screen<UIIntro, Layer::Popup> {
 public:
  static constexpr std::string_view Path = "UI/Launcher/";
  static constexpr const char *SceneName = "Intro", *Bundle = "UIAdditive_Intro";
  static UIShow Entrance() { return {}; }

  DESCRIBE()
};

}  // namespace talvora
