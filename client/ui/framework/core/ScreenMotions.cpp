/*
 * Turns an animation type into the tweens, sounds and background fades of a screen that opens or
 * closes. AnimateIn first completes a pending closing of the same object, then scales or moves it
 * to its resting place. AnimateOut stores the caller's callback in closing_ and leaves the end to
 * FinishClosing, which hides the object, resets its transform and runs the callbacks. Both pass a
 * mark from MarkAnimation to the callback, so event scripts see the object as animated until the
 * mark is released. Types without a motion of their own complete within the call.
 */
#include "client/ui/framework/core/ScreenMotions.hpp"

#include <algorithm>

#include "client/events/EventActionTarget.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {
namespace {

constexpr float BeyondEdge = 1.2f;  // distance of off-screen positions, in canvas sizes
constexpr float PopSlideHeight = 100;

// Relies on the order of the enum: a type placed between SlideUp and SlideRight counts as a slide.
bool IsSlide(UIAnimationType anim) { return anim >= UIAnimationType::SlideUp && anim <= UIAnimationType::SlideRight; }
bool IsPop(UIAnimationType anim) { return anim == UIAnimationType::PopScale || anim == UIAnimationType::PopScale2; }

// None, ScrollWave and Max are silent even if the caller asks for a clip. Otherwise an explicit
// clip wins, and Default depends on the type: PopSlide, for example, opens with
// EffectUiSmallPopupOpen, while SlideUp gets the big popup's sound.
SoundClip SoundOf(UIAnimationType anim, SoundClip wanted, bool shows) {
  if (anim == UIAnimationType::None || anim >= UIAnimationType::ScrollWave) return SoundClip::None;
  if (wanted != SoundClip::Default) return wanted;
  if (IsSlide(anim) || anim == UIAnimationType::PopScale) {
    return shows ? SoundClip::EffectUiBigPopupOpen : SoundClip::EffectUiBigPopupClose;
  }
  return shows ? SoundClip::EffectUiSmallPopupOpen : SoundClip::EffectUiSmallPopupClose;
}

void PlaySound(SoundClip clip) {
  if (clip != SoundClip::None) SoundManager::Instance().PlayOnce(clip);
}

// Stores the number of each object's latest animation, so that the end of an older one can be ignored.
struct AnimationMarks {
  std::unordered_map<Handle, std::uint64_t> latest;
  // Counts across all objects, so two animations never share a number.
  std::uint64_t last = 0;
};

// Tells event scripts that the object is being animated, until the returned mark is released. If a newer animation has
// started by then, releasing the old mark has no effect.
UIAnimationMark MarkAnimation(Object& object) {
  const Ref<EventActionTarget> target = object.get<EventActionTarget>();
  // Objects without an EventActionTarget get an empty mark, and their callbacks must accept it.
  if (!target) return nullptr;
  target->Set(EventActionTarget::InAnimation);
  auto& marks = object.world().service<AnimationMarks>();
  // Forget destroyed objects here, or the map would keep growing.
  std::erase_if(marks.latest, [](const auto& entry) { return !entry.first.alive(); });
  const std::uint64_t number = marks.latest[target->handle()] = ++marks.last;
  // The shared pointer points to nothing and exists for its deleter, which runs when the last copy
  // is released. If opening got number 7 and closing then got 8, releasing 7 finds 8 in the map
  // and leaves InAnimation set.
  return UIAnimationMark(nullptr, [&marks, target, number](void*) {
    if (target && marks.latest[target->handle()] == number) target->Reset(EventActionTarget::InAnimation);
  });
}

// Screens rest at the centre of their anchors. Only z is kept, so resetting does not change their
// depth.
Vec3 RestPosition(const RectTransform& rect) { return {0, 0, rect.anchoredPosition().z}; }

void ResetTransform(RectTransform& rect) {
  rect.setAnchoredPosition(RestPosition(rect));
  rect.object().setLocalScale(Vec3(1));
}

Tween MakeMoveTween(RectTransform& rect, Vec3 from, Vec3 to, float seconds) {
  return Tween::value(from, to, seconds, [target = Ref<RectTransform>(rect)](Vec3 position) {
    if (target) target->setAnchoredPosition(position);
  });
}

}  // namespace

// SlideUpNormal fades like the other slides, although MotionOf gives it its own curve and
// duration. Types without a fade return a duration of 0, so their background changes immediately.
UIFade ScreenMotions::FadeOf(UIAnimationType anim) const {
  if (IsSlide(anim)) return {ui_.AnimationCurveSlideDim, ui_.AnimationCurveSlideDuration};
  if (anim == UIAnimationType::PopScale2) return {ui_.AnimationCurvePopDim, ui_.AnimationCurvePopDuration2};
  if (anim == UIAnimationType::PopScale || anim == UIAnimationType::PopSlide) {
    return {ui_.AnimationCurvePopDim, ui_.AnimationCurvePopDuration};
  }
  return {};
}

// Returns the off-screen position where a sliding screen starts or ends.
Vec3 ScreenMotions::OffScreenPosition(UIAnimationType anim, bool shows, float z) const {
  const float height = BeyondEdge * ui_.GetCanvasHeight(), width = BeyondEdge * ui_.GetCanvasWidth();
  // The sign makes a screen leave on the side opposite to where it came from. With a canvas height
  // of 1000, SlideUp opens from y = -1200 and closes towards y = 1200, and SlideDown does the
  // reverse.
  const float way = shows ? -1.0f : 1.0f;
  switch (anim) {
    case UIAnimationType::SlideDown:
      return {0, -way * height, z};
    case UIAnimationType::SlideLeft:
      return {-way * width, 0, z};
    case UIAnimationType::SlideRight:
      return {way * width, 0, z};
    // Ignores the direction: the screen comes from 100 above its resting place and goes back
    // there.
    case UIAnimationType::PopSlide:
      return {0, PopSlideHeight, z};
    default:
      return {0, way * height, z};
  }
}

ScreenMotions::Motion ScreenMotions::MotionOf(UIAnimationType anim) const {
  switch (anim) {
    case UIAnimationType::SlideUpNormal:
      return {ui_.AnimationCurveSlideNormal, ui_.AnimationCurveSlideNormalDuration};
    case UIAnimationType::PopScale:
    case UIAnimationType::PopSlide:
      return {ui_.AnimationCurvePop, ui_.AnimationCurvePopDuration};
    case UIAnimationType::PopScale2:
      return {ui_.AnimationCurvePop, ui_.AnimationCurvePopDuration2};
    default:
      return {ui_.AnimationCurveSlide, ui_.AnimationCurveSlideDuration};
  }
}

void ScreenMotions::AnimateIn(RectTransform& rect, const UIShow& show) {
  Object& object = rect.object();
  // Must come before setActive(true), because it hides the object and runs the callbacks of the
  // earlier closing.
  FinishClosing(object);
  object.setActive(true);
  // The closure holds a copy of the mark, which keeps InAnimation set for as long as the tween
  // keeps the closure.
  const auto finish = [mark = MarkAnimation(object), done = show.onComplete] { done(mark); };
  // Detach the extra object before the screen's scale and position change, or it would inherit them.
  if (show.extraObject) SlideInExtra(*show.extraObject, show.extraAnim);
  const Motion motion = MotionOf(show.anim);
  const bool moves = IsPop(show.anim) || IsSlide(show.anim) || show.anim == UIAnimationType::PopSlide;
  Tweens& tweens = ui_.world().service<Tweens>();
  if (IsPop(show.anim)) {
    object.setLocalScale(Vec3(0));
    tweens.play(object, Tween::scaleTo(object, Vec3(1), motion.duration).with(motion.curve).inRealTime().then(finish));
  } else if (moves) {
    const Vec3 from = OffScreenPosition(show.anim, true, rect.anchoredPosition().z);
    rect.setAnchoredPosition(from);
    tweens.play(
        object,
        MakeMoveTween(rect, from, RestPosition(rect), motion.duration).with(motion.curve).inRealTime().then(finish));
  } else {
    // No motion, so the callback runs now, before the sound is played and the screen is moved to
    // the front.
    finish();
  }
  PlaySound(SoundOf(show.anim, show.sound, true));
  UIManager::MoveToFront(object);
  if (show.extraObject) UIManager::MoveToFront(show.extraObject->object());
}

void ScreenMotions::SlideInExtra(RectTransform& extra, UIAnimationType anim) {
  Object& object = extra.object();
  // Remember the parent, because the object is only a guest on Layer::Sub while it slides. With
  // types other than ScrollWave it is moved there without a tween and is not sent back.
  const Ref<Object> home = object.parent();
  object.setParent(&ui_.LayerRect(Layer::Sub).object());
  if (anim != UIAnimationType::ScrollWave) return;
  const Vec3 place = extra.anchoredPosition();
  const Vec3 from{0, BeyondEdge * ui_.GetCanvasHeight(), place.z};
  extra.setAnchoredPosition(from);
  ui_.world().service<Tweens>().play(object, MakeMoveTween(extra, from, place, ui_.AnimationCurveWaveDuration)
                                                 .with(ui_.AnimationCurveWave)
                                                 .inRealTime()
                                                 .then([moved = Ref<Object>(object), home] {
                                                   // The screen or the object may have been destroyed
                                                   // during the slide, so check both before returning
                                                   // it.
                                                   if (moved && home) moved->setParent(home.get());
                                                 }));
}

void ScreenMotions::CancelAnimation(Object& object) {
  Tweens& tweens = object.world().service<Tweens>();
  // Check before cancelling, since afterwards no tween would be running. Objects at rest keep
  // their position and scale. Entries in closing_ are left alone, so callbacks still waiting there
  // need a call to FinishClosing.
  if (tweens.running(object)) ResetTransform(*rectOf(object));
  tweens.cancel(object);
}

void ScreenMotions::FinishClosing(const Object& object) {
  // Keep the removed callbacks until erase_if has finished, because destroying them may close other screens and change
  // closing_.
  std::vector<std::function<void()>> due, left;
  std::erase_if(closing_, [&](const auto& entry) {
    // Entries of destroyed objects are also removed, but their callbacks are dropped without being
    // run.
    if (entry.first && entry.first != &object) return false;
    (entry.first ? due : left).push_back(entry.second);
    return true;
  });
  // The object is not closing, so leave its tweens alone. This is the usual case when AnimateIn
  // calls, and also when a callback calls this again for the same object, as its entries are
  // already gone.
  if (due.empty()) return;
  ui_.world().service<Tweens>().cancel(object);
  RectTransform& rect = *rectOf(object);
  ResetTransform(rect);
  rect.object().setActive(false);
  // Runs after the object is hidden, so callbacks find it closed. If it was closed twice, both
  // callbacks run, in the order of the calls.
  for (const auto& complete : due) runGuarded(object.name, complete);
}

void ScreenMotions::AnimateOut(RectTransform& rect, const UIHide& hide) {
  Object& object = rect.object();
  if (auto* screen = object.get<ScreenBase>()) screen->isClosing_ = screen->IsShown();
  // Must be stored before any tween or finish, because FinishClosing does nothing for an object
  // without an entry.
  closing_.emplace_back(object, [mark = MarkAnimation(object), done = hide.onComplete] { done(mark); });
  const auto finish = [this, &object] { FinishClosing(object); };
  const Motion motion = MotionOf(hide.anim);
  Tweens& tweens = ui_.world().service<Tweens>();
  if (IsPop(hide.anim)) {
    // Start from the current scale, so closing a half-open popup does not make it jump. From 0.5,
    // t = 0.4 gives 0.3, and an overshooting t = 1.1 gives 0.
    const Vec3 from = object.localScale();
    // Clamp the scale, because a curve that overshoots would make it negative and mirror the screen.
    const auto shrink = [target = Ref<Object>(object), from](float t) {
      if (target) target->setLocalScale(from * std::max(1 - t, 0.0f));
    };
    tweens.play(object, Tween{motion.duration, shrink}.with(motion.curve).inRealTime().then(finish));
  } else if (IsSlide(hide.anim) || hide.anim == UIAnimationType::PopSlide) {
    // Slides leave from the resting place even if the opening was interrupted. PopSlide continues
    // from where it is.
    if (IsSlide(hide.anim)) rect.setAnchoredPosition(RestPosition(rect));
    const Vec3 from = rect.anchoredPosition();
    tweens.play(object, MakeMoveTween(rect, from, OffScreenPosition(hide.anim, false, from.z), motion.duration)
                            .with(motion.curve)
                            .inRealTime()
                            .then(finish));
  } else {
    finish();
  }
  PlaySound(SoundOf(hide.anim, hide.sound, false));
}

}  // namespace talvora
