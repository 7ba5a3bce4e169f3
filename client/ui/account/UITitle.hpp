#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The game's logo, which stands over the whole start until the first map is ready.
class UITitle : public Screen<UITitle> {
 public:
  Ref<Image> ImageLogo;
  Ref<Text> TextVersion;

  // The first map is ready, and comes in sight while the logo fades. Then the callback runs.
  static void GiveWay(Action<> callback);
  // Fades out, runs the callback, and takes all screens of the launcher away.
  void Hide(Action<> callback);
  void OnShown() override;
  void OnHidden() override;
  void onLateUpdate() override;

  DESCRIBE(FIELDS(ImageLogo, TextVersion))
};

// The picture behind it.
class UITitleBackground : public Screen<UITitleBackground> {
 public:
  Ref<Image> ImageBg;

  void OnShown() override;
  void OnHidden() override;
  void Clear();  // shows what lies behind

  DESCRIBE(FIELDS(ImageBg))
};

}  // namespace talvora
