/*
 * Both hands recompute their place in each late update, so they stay on targets that move. The
 * object itself sits on the target, while HandImage moves relative to it. If the target is gone,
 * the hand stays where it was.
 */
#include "client/ui/home/guidance/GuideHands.hpp"

#include <cmath>

namespace talvora {

void GuideHand::FollowTarget() {
  Object& hand = object();
  if (const Object* layer = hand.parent(); layer && layer->children().back() != &hand)
    hand.setSiblingIndex(static_cast<int>(layer->children().size()));
  if (const auto position = target_.GetPosition()) hand.setPosition(*position);
}

void UIClickMe::Init(GuideTarget target) {
  target_ = target;
  degree_ = 0;
  FollowTarget();
  const Vec3 fromMiddle = rectOf(object())->anchoredPosition();
  // Mirrors the hand by the side of the middle it is on, so FollowTarget must run first.
  object().setLocalScale({fromMiddle.x >= 0 ? -1 : 1, fromMiddle.y >= 0 ? 1 : -1, 1});
}

void UIClickMe::onLateUpdate() {
  constexpr float DegreesPerSecond = 360, Reach = 15;
  degree_ = std::fmod(degree_ + world().time().delta * DegreesPerSecond, 360.0f);
  // One full swing per second, between (-15, 15) and (15, -15).
  HandImage->setAnchoredPosition(Vec2(-Reach, Reach) * std::sin(glm::radians(degree_)));
  // Hides just the image, so the object stays active and can show it again.
  HandImage->object().setActive(!target_.IsHiddenOrCovered());
  FollowTarget();
}

void UIDragMe::Init(GuideTarget from, GuideTarget to, Vec2 displacement) {
  target_ = from;
  goal_ = to;
  displacement_ = displacement;
  degree_ = 0;
  UpdateDragPath();
}

void UIDragMe::UpdateDragPath() {
  FollowTarget();
  // The goal is in the hand's local space, so the hand must be moved first. Without a goal, the
  // last displacement remains.
  if (const auto goal = goal_.GetPosition()) displacement_ = Vec2(object().toLocal(*goal));
}

// The hand moves for half a second, and then rests at the end for a second.
void UIDragMe::onLateUpdate() {
  constexpr float DegreesPerSecond = 180, Arrival = 90, Restart = 270;
  degree_ += world().time().delta * DegreesPerSecond;
  if (degree_ > Restart) degree_ = 0;
  UpdateDragPath();
  HandImage->setAnchoredPosition(displacement_ * std::sin(glm::radians(std::min(degree_, Arrival))));
}

}  // namespace talvora
