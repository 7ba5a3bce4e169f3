#pragma once

#include <functional>

#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The game's logo, which stands over the whole start until the first map is ready.
class UITitle : public Component {
 public:
  Ref<Image> ImageLogo;
  Ref<Text> TextVersion;

  // Fades out, runs the callback, and takes all screens of the launcher away.
  void Hide(std::function<void()> callback);
  void onEnabled() override;
  void onDisabled() override;
  static void Describe(TypeInfo<UITitle>& type);
};

// The picture behind it.
class UITitleBackground : public Component {
 public:
  Ref<Image> ImageBg;
  static void Describe(TypeInfo<UITitleBackground>& type);
};

}  // namespace talvora
