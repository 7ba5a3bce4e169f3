#pragma once

#include <cstdint>
#include <optional>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

// The wait sign for server requests. UIManager::SetActiveUINetwork shows and hides it.
class UINetwork : public Screen<UINetwork, Layer::Loading> {
 public:
  Ref<Image> ImageBackground;
  Ref<CanvasGroup> Sign;
  Colour StartColor{0, 0, 0, 0}, EndColor{0.09f, 0.05f, 0.03f, 0.5f};
  float Duration = 1.5f;  // seconds to fade from StartColor to EndColor

  void OnShown() override;
  void OnHidden() override;

 private:
  std::optional<std::uint64_t> hiddenIn_;  // frame number

  DESCRIBE(FIELDS(ImageBackground, Sign, StartColor, EndColor, Duration))
};

}  // namespace talvora
