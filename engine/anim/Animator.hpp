#pragma once

#include <memory>
#include <vector>

#include "engine/anim/Controller.hpp"
#include "engine/anim/StateBehaviour.hpp"
#include "engine/scene/Component.hpp"
#include "engine/scene/TypeTable.hpp"

namespace talvora {

class CurveBinding;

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
  Animator();
  ~Animator() override;

  float speed = 1;  // 0 freezes. A float parameter "Speed" scales as well.

  void setController(ControllerPtr controller) { controller_ = std::move(controller); }
  const Controller* controller() const { return controller_.get(); }
  bool isInitialized();  // has stepped since its object was activated

  // A parameter that the controller doesn't have is left alone, and reads as 0.
  void setFloat(NameHash parameter, float value) { set(parameter, value); }
  void setInteger(NameHash parameter, int value) { set(parameter, static_cast<float>(value)); }
  void setBool(NameHash parameter, bool value) { set(parameter, value ? 1.0f : 0.0f); }
  void setTrigger(NameHash parameter) { set(parameter, 1); }
  float getFloat(NameHash parameter) { return get(parameter); }
  int getInteger(NameHash parameter) { return static_cast<int>(get(parameter)); }
  bool getBool(NameHash parameter) { return get(parameter) != 0; }
  bool hasParameter(NameHash parameter, ParameterKind kind) const;

  // Starts a state by short name or full path. An unknown one is logged.
  void play(NameHash state, float normalizedTime = 0);
  bool hasState(NameHash state) const { return controller_ && controller_->stateIndex(state) >= 0; }

  // During a transition the current state is the one that is being left.
  StateInfo currentState();
  StateInfo nextState();
  bool isInTransition();

  // The first behaviour of a type, in the order of the states. It lives until another controller is set.
  template <class T>
  T* behaviour() {
    const std::vector<T*> found = behaviours<T>();
    return found.empty() ? nullptr : found.front();
  }
  template <class T>
  std::vector<T*> behaviours() {
    prepare();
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
  friend void stepAnimators(World& world, float seconds);

  struct Playing {
    int state = -1;
    double time = 0;        // seconds of the clip, growing past its length
    double before = 0;      // the time at the last step
    bool entering = false;  // events at exactly `time` are still to come
  };
  struct Attached {
    int state;
    std::unique_ptr<StateBehaviour> behaviour;
  };

  void prepare();
  void takeController();
  void reset();
  void set(NameHash parameter, float value);
  float get(NameHash parameter);
  StateInfo info(const Playing& playing) const;

  void step(float seconds);
  bool interrupted() const;
  void advance(Playing& playing, double seconds);
  bool stepBehaviours(Playing now);
  void startTransition();
  bool take(const Transition& transition);
  void enter(Playing& slot, int state, double time);
  void leave(Playing playing);
  void applyCurves(const Playing& playing, float weight);

  ControllerPtr controller_;
  ControllerPtr prepared_;  // the controller that all below belongs to
  std::vector<Attached> behaviours_;
  std::vector<Attached> retired_;  // of the former controller; one of them may be running
  std::vector<CurveBinding> bindings_;
  std::vector<float> values_;
  int speedParameter_ = -1;

  Playing current_, next_;
  float blendTime_ = 0, blendLength_ = 0;  // seconds
  int wantedState_ = 0;                    // -1 while nothing is to be played
  float wantedTime_ = 0;                   // normalised
  bool started_ = false;
  std::uint32_t deactivations_ = 0;
};

// Steps all active animators; a part of the frame.
void stepAnimators(World& world, float seconds);

}  // namespace talvora
