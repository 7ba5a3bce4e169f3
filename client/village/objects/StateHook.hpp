#pragma once

#include <string>
#include <vector>

#include "engine/anim/StateBehaviour.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// Lets an object act at a moment of one of its animator's states. The model names the hook, the object gives it the
// action before it plays the state:
//   state move_down 1.4
//     + StateHook name down
//   if (StateHook* hook = StateHook::Of(animator, "down")) hook->Past(1, {this, &BuildingParkingLot::OnSunk});
// An animator that is deactivated leaves no state, so what must happen in any case needs Flush in onDisabled.
class StateHook : public StateBehaviour {
 public:
  enum class Repeat { Once, Kept };  // a kept action runs once for each entry into the state

  static StateHook* Of(Animator* animator, std::string_view name);  // null without an animator or such a hook

  void OnEnter(Action<> action, Repeat repeat = Repeat::Once);
  void Past(float normalizedTime, Action<> action, Repeat repeat = Repeat::Once);
  void OnExit(Action<> action, Repeat repeat = Repeat::Once);
  void Flush();  // runs now what is to run once and hasn't
  void Clear() { entries_.clear(); }

  void onStateEnter(Animator& animator, const StateInfo& state) override;
  void onStateStep(Animator& animator, const StateInfo& state) override;
  void onStateExit(Animator& animator, const StateInfo& state) override;
  void configure(std::string_view setting, const Value& value) override;

 private:
  enum class Moment { Enter, Past, Exit };
  struct Entry {
    Moment When;
    float Time;
    Action<> Act;
    Repeat Repeats;
    bool HasRun = false;  // since the state was entered
  };

  template <class IsDue>
  void Run(IsDue isDue);

  std::string name_;
  std::vector<Entry> entries_;
};

}  // namespace talvora
