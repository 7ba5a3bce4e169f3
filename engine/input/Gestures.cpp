/*
 * Turns touches and the mouse wheel into finger, drag and pinch events. step() first matches its
 * finger records to the current touches, then reports downs, holds, drags, pinches, taps and ups
 * in that order. The records keep what has to last for the whole touch: whether the finger moved
 * too far for a tap, was held, or started over the UI.
 */
#include "engine/input/Gestures.hpp"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

namespace talvora {
namespace {

constexpr float PinchPerNotch = 1.1f;

}  // namespace

bool Gestures::isUiInUse() const {
  return std::any_of(fingers_.begin(), fingers_.end(), [](const Finger& finger) { return finger.startedOverUi; });
}

void Gestures::updateUiBelow(Finger& finger) const {
  const std::optional<std::string> tag = uiAt ? uiAt(finger.position) : std::nullopt;
  finger.overUi = tag.has_value();
  finger.uiTag = tag.value_or("");
}

// Updates the fingers, so that fingers_[i] belongs to touches[i].
void Gestures::updateFingers(const std::vector<Touch>& touches) {
  // Drops fingers whose touch is gone, and also a finger whose number is reused by a new touch.
  std::erase_if(fingers_, [&](const Finger& finger) {
    return std::none_of(touches.begin(), touches.end(), [&](const Touch& touch) {
      return touch.finger == finger.index && touch.phase != TouchPhase::Began;
    });
  });
  for (const Touch& touch : touches) {
    if (touch.phase == TouchPhase::Began) fingers_.push_back({.index = touch.finger, .start = touch.start});
  }
  // Pairing by index needs continuing touches to keep their order and new ones to come after them.
  for (std::size_t i = 0; i < touches.size(); ++i) {
    Finger& finger = fingers_[i];
    const bool looks = touches[i].phase != TouchPhase::Stationary;
    finger.position = touches[i].position;
    finger.delta = touches[i].delta;
    finger.canceled = touches[i].phase == TouchPhase::Canceled;
    finger.age = static_cast<float>(world_.time().unscaledNow - touches[i].began);
    // Stays set, so a finger that returns to its start can no longer tap or hold.
    finger.moved |= glm::distance(finger.position, finger.start) > tapPixels;
    if (looks) updateUiBelow(finger);
    if (touches[i].phase != TouchPhase::Began) continue;
    finger.startedOverUi = finger.overUi;
    finger.missedUi = !finger.overUi && isAccidental && isAccidental(finger.index);
  }
}

void Gestures::step() {
  const std::vector<Touch> touches = input_.touches();
  updateFingers(touches);
  for (std::size_t i = 0; i < touches.size(); ++i) {
    if (touches[i].phase == TouchPhase::Began) fingerDown(fingers_[i]);
  }
  for (Finger& finger : fingers_) {
    if (finger.held || finger.moved || finger.age < holdSeconds) continue;
    finger.held = true;
    updateUiBelow(finger);  // something may have opened under the finger
    fingerHeldDown(finger);
  }
  if (touches.size() == 1 && touches[0].phase == TouchPhase::Moved) soloDrag(touches[0].delta);
  if (touches.size() == 2 && (touches[0].delta != Vec2(0) || touches[1].delta != Vec2(0))) {
    // Subtracting the deltas gives the previous positions: a distance that grew from 200 to 300
    // pixels pinches by 1.5.
    const float before = glm::distance(touches[0].position - touches[0].delta, touches[1].position - touches[1].delta);
    if (before > 0) pinch(glm::distance(touches[0].position, touches[1].position) / before);
  }
  // Scrolling by 2 gives 1.1 * 1.1 = 1.21, by -1 about 0.91. The wheel is ignored while the
  // pointer is over the UI.
  if (input_.wheel().y != 0 && !(uiAt && uiAt(input_.pointer()))) pinch(std::pow(PinchPerNotch, input_.wheel().y));
  for (std::size_t i = 0; i < touches.size(); ++i) {
    const Finger& finger = fingers_[i];
    const bool ended = touches[i].phase == TouchPhase::Ended;
    // A tap is reported before the finger goes up. A canceled touch goes up without a tap.
    if (ended && !finger.moved && !finger.held && finger.age <= tapSeconds) fingerTap(finger);
    if (ended || finger.canceled) fingerUp(finger);
  }
}

}  // namespace talvora
