#pragma once

#include <string>
#include <vector>

#include "engine/anim/StateBehaviour.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// Calls an action once, at a given moment of an animator state. Add the action before playing the state. The model's
// animator defines the hook's name:
//   state move_down 1.4
//     + StateHook name down
// If the animator is deactivated before that moment, the action waits until the state is played again.
class StateHook : public StateBehaviour {
 public:
  static StateHook* Find(Animator* animator, std::string_view name);  // null if there is no such hook

  void OnTimePassed(float normalizedTime, Action<> action) {
    entries_.push_back({Moment::TimePassed, normalizedTime, action});
  }
  void OnExit(Action<> action) { entries_.push_back({Moment::Exit, 0, action}); }
  void Clear() { entries_.clear(); }

  void onStateStep(Animator& animator, const StateInfo& state) override;
  void onStateExit(Animator& animator, const StateInfo& state) override;
  void configure(std::string_view setting, const Value& value) override;

 private:
  enum class Moment { TimePassed, Exit };
  struct Entry {
    Moment When;
    float Time;
    Action<> Act;
  };

  template <class IsDue>
  void Run(IsDue isDue);

  std::string name_;
  std::vector<Entry> entries_;
};

}  // namespace talvora
