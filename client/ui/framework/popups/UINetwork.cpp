#include "client/ui/framework/popups/UINetwork.hpp"

#include "engine/flow/Tween.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

void UINetwork::OnShown() {
  // If the next request follows immediately, keep the wait sign as it is instead of fading it in again.
  if (hiddenIn_ && world().time().frame - *hiddenIn_ <= 1) return;

  constexpr float Patience = 0.3f, FadeIn = 0.15f;  // seconds; the delay avoids a flash if the response is fast
  ImageBackground->setColour(StartColor);
  Sign->setOpacity(0);
  // Cancel old tweens, because hiding the screen doesn't stop those of its children.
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
