#include "client/ui/framework/popups/UINetwork.hpp"

#include "engine/flow/Tween.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

void UINetwork::OnShown() {
  ImageBackground->setColour(StartColor);
  world().service<Tweens>().cancel(object());
  world().service<Tweens>().play(object(), Tween::value(StartColor, EndColor, Duration, [this](Colour colour) {
                                   if (ImageBackground) ImageBackground->setColour(colour);
                                 }));
}

}  // namespace talvora
