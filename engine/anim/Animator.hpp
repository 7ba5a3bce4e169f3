#pragma once

#include <memory>
#include <vector>

#include "engine/anim/Controller.hpp"
#include "engine/anim/StateBehaviour.hpp"
#include "engine/scene/Component.hpp"
#include "engine/scene/TypeTable.hpp"

namespace talvora {

struct StateInfo {
  NameHash shortHash, fullHash;
  float normalizedTime = 0;  // 1 at the end of the first pass, and on from there, looping or not
  float length = 0;          // seconds of one pass at speed 1
  bool loop = false;

  // By short name or full path ("Base Layer.Idle").
  bool is(NameHash name) const { return name == fullHash || name == shortHash; }
};

// Plays a controller's states. It is a clock of the game: it runs alike with and without anything to be seen.
// Parameters and play() act at the next animator step. Deactivating the object resets state and parameters;
// switching off the component only pauses.
class Animator final : public Component {
 public:
  float speed = 1;  // 0 freezes. A float parameter "Speed" scales as well.

  void setController(ControllerPtr controller);
  const Controller* controller() const { return controller_.get(); }
  bool isInitialized() const { return controller_ && started_; }

  // A parameter that the controller doesn't have is left alone, and reads as 0.
  void setFloat(NameHash parameter, float value) { set(parameter, value); }
  void setInteger(NameHash parameter, int value) { set(parameter, static_cast<float>(value)); }
  void setBool(NameHash parameter, bool value) { set(parameter, value ? 1.0f : 0.0f); }
  void setTrigger(NameHash parameter) { set(parameter, 1); }
  void resetTrigger(NameHash parameter) { set(parameter, 0); }
  float getFloat(NameHash parameter) const { return value(parameter); }
  int getInteger(NameHash parameter) const { return static_cast<int>(value(parameter)); }
  bool getBool(NameHash parameter) const { return value(parameter) != 0; }
  bool hasParameter(NameHash parameter, ParameterKind kind) const;

  // Starts a state by short name or full path. An unknown one is logged.
  void play(NameHash state, float normalizedTime = 0);
  bool hasState(NameHash state) const { return controller_ && controller_->stateIndex(state) >= 0; }

  // During a transition the state that is being left, until the transition has ended.
  StateInfo currentState() const { return info(current_); }
  StateInfo nextState() const { return info(next_); }
  bool isInTransition() const;

  // The first behaviour of a type, in the order of the states. It lives as long as the controller is set.
  template <class T>
  T* behaviour() const {
    for (const Attached& attached : behaviours_) {
      if (T* found = dynamic_cast<T*>(attached.behaviour.get())) return found;
    }
    return nullptr;
  }
  template <class T>
  std::vector<T*> behaviours() const {
    std::vector<T*> found;
    for (const Attached& attached : behaviours_) {
      if (T* matching = dynamic_cast<T*>(attached.behaviour.get())) found.push_back(matching);
    }
    return found;
  }

  void onAttached() override;
  void onEnabled() override;
  void onDisabled() override;
  static void Describe(TypeInfo<Animator>& type);

 private:
  friend class AnimatorSystem;

  struct Playing {
    int state = -1;
    float time = 0;         // seconds of the clip, growing past its length
    bool entering = false;  // events at exactly `time` are still to come
  };
  struct Attached {
    int state;
    std::unique_ptr<StateBehaviour> behaviour;
  };
  struct Binding;

  void set(NameHash parameter, float value);
  float value(NameHash parameter) const;
  StateInfo info(const Playing& playing) const;
  void rebuild();
  void reset() const;
  void resetIfDeactivated() const;
  void step(float seconds);
  void advance(Playing& playing, float seconds);
  bool take(const Transition& transition, float previousTime);
  void enter(Playing& slot, int state, float time);
  void leave(const Playing& playing);
  template <class Call>
  void tell(int state, Call call);
  void applyCurves(const Playing& playing, float weight);

  ControllerPtr controller_;
  std::vector<Attached> behaviours_, retired_;
  std::vector<Binding> bindings_;
  int speedParameter_ = -1;

  // Reading an animator whose object was deactivated since finds it reset, hence mutable.
  mutable std::vector<float> values_;
  mutable Playing current_, next_;
  mutable int wanted_ = -1;
  mutable float wantedTime_ = 0;
  mutable float blendTime_ = 0, blendLength_ = 0;
  mutable bool started_ = false;
  mutable std::uint32_t deactivations_ = 0;
  int slot_ = -1;
};

// Steps all active animators; a part of the frame.
void stepAnimators(World& world, float seconds);

}  // namespace talvora
