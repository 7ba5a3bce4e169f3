#include "client/ui/framework/popups/UINetwork.hpp"

#include "engine/flow/Tween.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

void UINetwork::OnShown() {
  constexpr float Patience = 0.3f, FadeIn = 0.15f;  // seconds: a quick answer must not make the sign flash
  ImageBackground->setColour(StartColor);
  Sign->setOpacity(0);
  Tweens& tweens = world().service<Tweens>();
  tweens.cancel(object());
  tweens.play(object(), Tween::value(StartColor, EndColor, Duration, [this](Colour colour) {
                if (ImageBackground) ImageBackground->setColour(colour);
              }));
  tweens.play(object(), Tween::value(0.0f, 1.0f, FadeIn, [this](float opacity) {
                          if (Sign) Sign->setOpacity(opacity);
                        }).after(Patience));
}

}  // namespace talvora
