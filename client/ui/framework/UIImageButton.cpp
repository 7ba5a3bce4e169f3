/*
 * Shows a sprite as a button and runs the callback from Init when it is clicked.
 */
#include "client/ui/framework/UIImageButton.hpp"

#include "client/foundation/ImageExtension.hpp"
#include "engine/input/Input.hpp"

namespace talvora {

void UIImageButton::Init(const std::string& spriteName, std::function<void()> onClick) {
  ImageExtension::ChangeSprite(*ImageButton, spriteName, false);
  onClick_ = std::move(onClick);
}

void UIImageButton::OnClickButton() {
  // A touch count of 0 passes too, so a click without a touch works, while a second finger blocks
  // it.
  if (onClick_ && Input::current().touchCount() <= 1) onClick_();
}

void UIImageButton::Describe(TypeInfo<UIImageButton>& type) {
  type.field("ButtonClick", &UIImageButton::ButtonClick)
      .field("ImageButton", &UIImageButton::ImageButton)
      .operation("OnClickButton", &UIImageButton::OnClickButton);
}

}  // namespace talvora
