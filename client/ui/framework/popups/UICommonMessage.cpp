/*
 * Shows lines of text that fade away. UICommonMessage does it with a routine that lowers the
 * opacity frame by frame, and FadingMessage with a delayed tween. Both end a running fade before
 * they start a new one, so a new text gets its full time.
 */
#include "client/ui/framework/popups/UICommonMessage.hpp"

#include "engine/flow/Tween.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

void UICommonMessage::Show(std::string_view message) {
  // Fade and OnHidden deactivate this object, so each message has to activate it again.
  MessageObject->object().setActive(true);
  MessageObject->setOpacity(1);
  MessageText->setText(message);
  stopRoutines(*this);
  start(*this, Fade());
}

Routine UICommonMessage::Fade() {
  co_await forSeconds(ShowDuration);
  while (MessageObject->opacity() > 0) {
    co_await nextFrame();
    // A frame of 0.1 seconds takes off 0.1 / 0.5 = 0.2. The lower limit of 0 keeps a long frame
    // from making the opacity negative.
    MessageObject->setOpacity(std::max(MessageObject->opacity() - world().time().delta / DisappearDuration, 0.0f));
  }
  MessageObject->object().setActive(false);
}

// Hides the message, because its fade stops when the screen is hidden. Otherwise, the message would reappear on the
// next map and stay.
void UICommonMessage::OnHidden() { MessageObject->object().setActive(false); }

void FadingMessage::Show(std::string_view message, float seconds) {
  // An empty message keeps the text that is already there.
  if (!message.empty()) TextMessage->setText(message);
  Group->setOpacity(1);
  Tweens& tweens = world().service<Tweens>();
  // Otherwise the earlier tween would go on fading the new text and then deactivate the screen too
  // soon.
  tweens.cancel(Group->object());
  tweens.play(Group->object(), Tween::value(1.0f, 0.0f, UICommonMessage::DisappearDuration,
                                            [group = Group](float opacity) {
                                              if (group) group->setOpacity(opacity);
                                            })
                                   .after(seconds)
                                   .then([this] { object().setActive(false); }));
}

void UICommonMessage03::Show(std::string_view message, Vec3 position) {
  Group->object().setLocalPosition(position);
  FadingMessage::Show(message, ShowDuration);
}

}  // namespace talvora
