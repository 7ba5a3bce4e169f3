/*
 * Connects the child named "Button" to one stored action. The listener reads onClick_ at the time
 * of the tap, so a later Init can replace the action without adding another listener.
 */
#include "client/ui/framework/widgets/UIImageButton.hpp"

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/ui/framework/core/UIExtension.hpp"

namespace talvora {

void UIImageButton::Init(const std::string& spriteName, Action<> onClick) {
  ImageExtension::ChangeSprite(ImageButton(), spriteName, false);
  onClick_ = std::move(onClick);
}

void UIImageButton::OnClickButton() {
  if (onClick_ && AcceptsTap(object())) onClick_();
}

void UIImageButton::onCreated() {
  if (const Object* button = object().child("Button"))
    UIExtension::AddOnClick(*button, {this, &UIImageButton::OnClickButton});
}

}  // namespace talvora
