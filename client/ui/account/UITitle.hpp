#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The game's logo, shown from the start until the first map is ready.
class UITitle : public Screen<UITitle> {
 public:
  Ref<Image> ImageLogo;
  Ref<Text> TextVersion;

  // Closes the loading screen, fades out the title, and then calls the callback.
  static void FadeOutOverMap(Action<> callback);
  // Fades out, calls the callback, and destroys all screens of the launcher.
  void Hide(Action<> callback);
  void OnShown() override;
  void OnHidden() override;
  void onLateUpdate() override;

  DESCRIBE(FIELDS(ImageLogo, TextVersion))
};

// The picture behind the logo.
class UITitleBackground : public Screen<UITitleBackground> {
 public:
  Ref<Image> ImageBg;

  void OnShown() override;
  void OnHidden() override;
  void Clear();  // fades out the picture

  DESCRIBE(FIELDS(ImageBg))
};

}  // namespace talvora
