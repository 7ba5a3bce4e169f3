#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows what is behind a bush that the player can't clear yet.
class UIBushInfo : public Screen<UIBushInfo, Layer::Popup> {
 public:
  void Init(std::int32_t bushId);

 private:
  void OnClickConfirm() { Close(); }
  void OnClickDim() { Close(); }

  Ref<Object> Title;
  Ref<Text> TextTitle, TextDescription;
  Ref<Image> ImageDescription;

  DESCRIBE(FIELDS(Title, TextTitle, TextDescription, ImageDescription), OPERATIONS(OnClickConfirm, OnClickDim))
};

}  // namespace talvora
