#include "client/ui/framework/popups/UINetwork.hpp"

#include "engine/flow/Tween.hpp"

namespace talvora {

void UINetwork::onEnabled() {
  if (!ImageBackground) return;
  ImageBackground->setColour(StartColor);
  world().service<Tweens>().cancel(object());
  world().service<Tweens>().play(object(), Tween::value(StartColor, EndColor, Duration, [this](Colour colour) {
                                   if (ImageBackground) ImageBackground->setColour(colour);
                                 }));
}

void UINetwork::Describe(TypeInfo<UINetwork>& type) {
  type.field("ImageBackground", &UINetwork::ImageBackground)
      .field("StartColor", &UINetwork::StartColor)
      .field("EndColor", &UINetwork::EndColor)
      .field("Duration", &UINetwork::Duration);
}

}  // namespace talvora
