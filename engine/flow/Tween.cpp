/*
 * Plays sequences of value changes over time. A Sequence gives each tween a start offset while it
 * is built, play() stores the start time on both clocks, and step() derives the values from the
 * time elapsed since then, so errors don't add up over frames. Cancelling, finishing and losing
 * the owner all set the same flag. Entries are removed only at the end of step(), which lets
 * callbacks cancel or play tweens.
 */
#include "engine/flow/Tween.hpp"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/ExtractIf.hpp"
#include "engine/scene/World.hpp"

namespace talvora {
namespace {

template <class T, class Get, class Set>
Tween makeTween(Object& object, T to, float seconds, Get get, Set set) {
  return {seconds, [target = Ref<Object>(object), from = std::optional<T>(), to, get, set](float t) mutable {
            if (!target) return;
            // Read once and kept, because a later read would return the already changed value.
            if (!from) from = get(*target);
            set(*target, *from, to, t);
          }};
}

// Applies the tween's value at `elapsed` seconds after its start. Returns true if the tween has ended. `elapsed` is a
// double, because endless tweens may run for days.
bool applyAt(const Tween& tween, double elapsed) {
  // A tween of zero length counts as infinitely many rounds, so it ends at once unless it is
  // endless.
  const double rounds = tween.seconds > 0 ? elapsed / tween.seconds : std::numeric_limits<double>::infinity();
  // Compared as floats, so that a quotient just below the target, such as 2.9999999999, counts as
  // 3 and ends the tween.
  const bool over = tween.rounds != Tween::Endless && static_cast<float>(rounds) >= static_cast<float>(tween.rounds);
  float part = 1;
  // Direction of the final value: pingPong(2) ends with a backward round at the start value,
  // pingPong(3) at the target.
  bool back = tween.thereAndBack && tween.rounds % 2 == 0;
  if (!over && std::isfinite(rounds)) {
    // With pingPong() and 2 seconds per round, 2.5 seconds give 1.25 rounds: round 1 runs
    // backwards, so part 0.25 becomes 0.75.
    const double round = std::floor(rounds);
    part = static_cast<float>(rounds - round);
    back = tween.thereAndBack && static_cast<long long>(round) % 2 == 1;
  }
  if (tween.apply) tween.apply(tween.curve.at((back ? 1 - part : part) * tween.curve.length()));
  return over;
}

// An endless tween counts only its delay, so a following then() starts as soon as that has passed.
float lengthOf(const Tween& tween) {
  return tween.delay + (tween.rounds == Tween::Endless ? 0 : tween.seconds * static_cast<float>(tween.rounds));
}

}  // namespace

Tween Tween::moveTo(Object& object, Vec3 position, float seconds) {
  return makeTween(
      object, position, seconds, [](Object& o) { return o.position(); },
      [](Object& o, Vec3 a, Vec3 b, float t) { o.setPosition(lerp(a, b, t)); });
}

Tween Tween::moveLocalTo(Object& object, Vec3 position, float seconds) {
  return makeTween(
      object, position, seconds, [](Object& o) { return o.localPosition(); },
      [](Object& o, Vec3 a, Vec3 b, float t) { o.setLocalPosition(lerp(a, b, t)); });
}

Tween Tween::scaleTo(Object& object, Vec3 scale, float seconds) {
  return makeTween(
      object, scale, seconds, [](Object& o) { return o.localScale(); },
      [](Object& o, Vec3 a, Vec3 b, float t) { o.setLocalScale(lerp(a, b, t)); });
}

Tween Tween::moveAlong(Object& object, CurvedPath path, float seconds, bool facing) {
  return {seconds, [target = Ref<Object>(object), path = std::move(path), facing](float t) {
            if (!target) return;
            target->setPosition(path.at(t));
            if (facing) target->setRotation(lookAlong(path.direction(t)));
          }};
}

Sequence& Sequence::then(Tween tween) {
  lastStart_ = end_;
  return with(std::move(tween));
}

// If tweens of 2 and 3 seconds start together at 0, the next then() starts at 3. A wait(1) moves
// that to 4, but with() would still start at 0.
Sequence& Sequence::with(Tween tween) {
  end_ = std::max(end_, lastStart_ + lengthOf(tween));
  steps_.push_back({std::move(tween), lastStart_});
  return *this;
}

Sequence& Sequence::wait(float seconds) {
  end_ += seconds;
  return *this;
}

struct TweenHandle::State {
  Ref<Object> owner;
  Sequence sequence;
  double started = 0, startedUnscaled = 0;
  bool cancelled = false;
};

bool TweenHandle::running() const {
  const auto state = state_.lock();
  return state && !state->cancelled;
}

void TweenHandle::cancel() const {
  if (const auto state = state_.lock()) state->cancelled = true;
}

TweenHandle Tweens::play(Object& owner, Sequence sequence) {
  auto state = std::make_shared<TweenHandle::State>();
  state->owner = owner;
  state->sequence = std::move(sequence);
  state->started = world_.time().now;
  state->startedUnscaled = world_.time().unscaledNow;
  running_.push_back(state);
  return TweenHandle(state);
}

void Tweens::cancel(const Object& owner) {
  for (const auto& state : running_) {
    if (state->owner == &owner) state->cancelled = true;
  }
}

bool Tweens::running(const Object& owner) const {
  return std::any_of(running_.begin(), running_.end(),
                     [&](const auto& state) { return !state->cancelled && state->owner == &owner; });
}

void Tweens::step() {
  const Time& time = world_.time();
  // The count is fixed first, so tweens played by callbacks begin in the next step. They may also
  // reallocate running_, hence the index and the copied pointer.
  for (std::size_t i = 0, count = running_.size(); i < count; ++i) {
    const std::shared_ptr<TweenHandle::State> state = running_[i];
    bool allFinished = true;
    for (Sequence::Step& step : state->sequence.steps_) {
      // Checked before each tween, because the callbacks of the previous one may cancel the
      // sequence or destroy the owner.
      if (state->cancelled || !state->owner) break;
      if (step.finished) continue;
      const double elapsed =
          step.tween.unscaled ? time.unscaledNow - state->startedUnscaled : time.now - state->started;
      // Negative until the tween's turn: a start of 2 and a delay of 0.5 give -0.5 after 2 seconds
      // and 0.5 after 3.
      const double inStep = elapsed - step.start - step.tween.delay;
      if (inStep >= 0 && !runGuarded("tween", [&] { step.finished = applyAt(step.tween, inStep); }))
        state->cancelled = true;
      if (step.finished && !state->cancelled && step.tween.done) runGuarded("tween", [&] { step.tween.done(); });
      allFinished &= step.finished;
    }
    if (allFinished || !state->owner) state->cancelled = true;
  }
  const auto ended = extractIf(running_, [](const auto& state) { return state->cancelled; });
}

}  // namespace talvora
