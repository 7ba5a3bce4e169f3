#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/flow/Curve.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

class World;

// Changes a value over time:
//   tweens.play(panel, Tween::scaleTo(panel, Vec3(1), 0.3f).with(Ease::OutBack).then([] { ... }));
struct Tween {
  static constexpr int Endless = 0;

  float seconds = 0;
  std::function<void(float)> apply;  // called with the curve's value, usually from 0 to 1; some curves overshoot
  Curve curve;
  float delay = 0;
  int rounds = 1;
  bool thereAndBack = false;  // every second repetition runs backwards
  bool unscaled = false;      // runs in real time, even while the time scale is 0
  std::function<void()> done;

  Tween& with(Curve shape) { return curve = std::move(shape), *this; }
  Tween& after(float pause) { return delay = pause, *this; }
  Tween& repeat(int count = Endless) { return rounds = count, *this; }
  Tween& pingPong(int count = Endless) { return rounds = count, thereAndBack = true, *this; }
  Tween& inRealTime() { return unscaled = true, *this; }
  Tween& then(std::function<void()> callback) { return done = std::move(callback), *this; }

  // These tweens read the object's initial position or scale when they start to run, not when they are created.
  static Tween moveTo(Object& object, Vec3 position, float seconds);
  static Tween moveLocalTo(Object& object, Vec3 position, float seconds);
  static Tween scaleTo(Object& object, Vec3 scale, float seconds);
  static Tween moveAlong(Object& object, CurvedPath path, float seconds, bool facing = true);

  template <class T, class Set>
  static Tween value(T from, T to, float seconds, Set set) {
    return {seconds, [from, to, set](float t) { set(lerp(from, to, t)); }};
  }
};

// A series of tweens, some of which may run at the same time.
class Sequence {
 public:
  Sequence() = default;
  Sequence(Tween tween) { then(std::move(tween)); }

  Sequence& then(Tween tween);
  Sequence& with(Tween tween);  // starts together with the previous tween
  Sequence& wait(float seconds);

 private:
  friend class Tweens;
  struct Step {
    Tween tween;
    float start = 0;
    bool finished = false;
  };
  std::vector<Step> steps_;
  float lastStart_ = 0, end_ = 0;
};

class TweenHandle {
 public:
  TweenHandle() = default;
  bool running() const;
  void cancel() const;  // leaves the value as it is and doesn't call the callbacks

 private:
  friend class Tweens;
  struct State;
  explicit TweenHandle(std::weak_ptr<State> state) : state_(std::move(state)) {}
  std::weak_ptr<State> state_;
};

// The world's running tweens. Each belongs to an object: it continues while the object is inactive, and is cancelled
// when the object is destroyed.
class Tweens {
 public:
  explicit Tweens(World& world) : world_(world) {}

  TweenHandle play(Object& owner, Sequence sequence);
  // These only affect the object's own tweens, not those of its children.
  void cancel(const Object& owner);
  bool running(const Object& owner) const;

  void step();

 private:
  World& world_;
  std::vector<std::shared_ptr<TweenHandle::State>> running_;
};

}  // namespace talvora
