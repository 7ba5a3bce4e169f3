#include "client/ui/framework/popups/UINetwork.hpp"

#include "engine/flow/Tween.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

void UINetwork::OnShown() {
  // If the next request follows immediately, keep the sign as it is instead of fading it in again.
  if (hiddenIn_ && world().time().frame - *hiddenIn_ <= 1) return;

  constexpr float Patience = 0.3f, FadeIn = 0.15f;  // seconds; the delay keeps quick answers from flashing the sign
  ImageBackground->setColour(StartColor);
  Sign->setOpacity(0);
  // Cancel the tweens of both parts, since only those of the screen itself end when it is hidden.
  Tweens& tweens = world().service<Tweens>();
  tweens.cancel(ImageBackground->object());
  tweens.cancel(Sign->object());
  tweens.play(ImageBackground->object(), Tween::value(StartColor, EndColor, Duration,
                                                      [this](Colour colour) { ImageBackground->setColour(colour); }));
  tweens.play(Sign->object(),
              Tween::value(0.0f, 1.0f, FadeIn, [this](float opacity) { Sign->setOpacity(opacity); }).after(Patience));
}

void UINetwork::OnHidden() { hiddenIn_ = world().time().frame; }

}  // namespace talvora
