/*
 * Moves a panel between its home and home plus Away, either animated or at once.
 */
#include "client/ui/kit/SlidingPanel.hpp"

#include "engine/scene/World.hpp"

namespace talvora {

void SlidingPanel::onCreated() {
  // Must be read before Jump, which may move the panel away from its place in the template.
  home_ = Vec2(rect().anchoredPosition());
  Jump(StartsIn);
}

void SlidingPanel::Slide(bool in) {
  if (in == isIn_) return;
  isIn_ = in;
  slide_.cancel();
  const auto place = [this](Vec2 position) { rect().setAnchoredPosition(position); };
  // Starts from the current position, so a panel that turns round midway doesn't skip.
  Tween way = Tween::value(Vec2(rect().anchoredPosition()), PlaceWhen(in), Seconds, place);
  slide_ = world().service<Tweens>().play(object(), way.with(Ease::InOutQuad).then([this, in] { Arrived(in); }));
}

void SlidingPanel::Jump(bool in) {
  isIn_ = in;
  slide_.cancel();
  rect().setAnchoredPosition(PlaceWhen(in));
}

}  // namespace talvora
