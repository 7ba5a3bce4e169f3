#pragma once

#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

// The screen of the opening story, which the Intro beside it tells. At the first start the scene "Intro" brings it.
class UIIntro : public Screen<UIIntro, Layer::Popup> {
 public:
  static constexpr std::string_view Path = "UI/Launcher/";
  static constexpr const char *SceneName = "Intro", *Bundle = "UIAdditive_Intro";
  static UIShow Entrance() { return {}; }

  DESCRIBE()
};

}  // namespace talvora
