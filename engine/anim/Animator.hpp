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
  float normalizedTime = 0;  // 1 at the clip's end; keeps growing, even if the clip loops
  float length = 0;          // seconds at speed 1
  bool loop = false;

  // Compares with the short name ("Idle") or the full path ("Base Layer.Idle").
  bool is(NameHash name) const { return name == fullHash || name == shortHash; }
};

// Plays the states of a controller. Also runs without a visible model, because game logic depends on the timing.
// Parameters and play() take effect in the next step. Deactivating the object resets the state and the parameters;
// disabling the component only pauses it.
class Animator final : public Component {
 public:
  Animator();
  ~Animator() override;

  float speed = 1;  // 0 pauses; multiplied by the controller's float parameter "Speed", if it has one

  void setController(ControllerPtr controller) { controller_ = std::move(controller); }
  const Controller* controller() const { return controller_.get(); }
  bool isInitialized();  // true after the first step since the object was activated

  // If the controller doesn't have the parameter, the setters do nothing and the getters return 0.
  void setFloat(NameHash parameter, float value) { set(parameter, value); }
  void setInteger(NameHash parameter, int value) { set(parameter, static_cast<float>(value)); }
  void setBool(NameHash parameter, bool value) { set(parameter, value ? 1.0f : 0.0f); }
  void setTrigger(NameHash parameter) { set(parameter, 1); }
  float getFloat(NameHash parameter) { return get(parameter); }
  int getInteger(NameHash parameter) { return static_cast<int>(get(parameter)); }
  bool getBool(NameHash parameter) { return get(parameter) != 0; }
  bool hasParameter(NameHash parameter, ParameterKind kind) const;

  // Starts a state by its short name or full path. Logs a warning if it doesn't exist.
  void play(NameHash state, float normalizedTime = 0);
  bool hasState(NameHash state) const { return controller_ && controller_->stateIndex(state) >= 0; }

  // During a transition, currentState() is the old state and nextState() the new one.
  StateInfo currentState();
  StateInfo nextState();
  bool isInTransition();

  // Returns the first state behaviour of type T, or null. The pointer is valid until the controller changes.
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
    double time = 0;        // seconds since the state began, not reset by loops
    double before = 0;      // the time in the previous step
    bool entering = false;  // true until the state's first step, which also sends events at exactly its starting time
  };
  struct Attached {
    int state;
    std::unique_ptr<StateBehaviour> behaviour;
  };

  void prepare();
  void setUpController();
  void reset();
  void set(NameHash parameter, float value);
  float get(NameHash parameter);
  StateInfo info(const Playing& playing) const;

  void step(float seconds);
  bool isInterrupted() const;
  void advance(Playing& playing, double seconds);
  bool stepBehaviours(Playing now);
  void startTransition();
  bool tryTransition(const Transition& transition);
  void enterState(Playing& slot, int state, double time);
  void exitState(Playing playing);
  void applyCurves(const Playing& playing, float weight);

  ControllerPtr controller_;
  ControllerPtr prepared_;  // the controller for which the members below are set up
  std::vector<Attached> behaviours_;
  // The previous controller's behaviours. Kept until the next step, because one of them may be running.
  std::vector<Attached> retired_;
  std::vector<CurveBinding> bindings_;
  std::vector<float> values_;
  int speedParameter_ = -1;

  Playing current_, next_;
  float blendTime_ = 0, blendLength_ = 0;  // seconds
  int requestedState_ = 0;                 // set by play(); -1 if there is nothing to start
  float requestedTime_ = 0;                // normalised
  bool started_ = false;
  std::uint32_t deactivations_ = 0;
};

// Steps all active animators. Called once per frame.
void stepAnimators(World& world, float seconds);

}  // namespace talvora
