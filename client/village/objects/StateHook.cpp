#include "client/village/objects/StateHook.hpp"

#include "engine/anim/Animator.hpp"

namespace talvora {

STATE_BEHAVIOUR(StateHook);

StateHook* StateHook::Find(Animator* animator, std::string_view name) {
  if (!animator) return nullptr;
  for (StateHook* hook : animator->behaviours<StateHook>())
    if (hook->name_ == name) return hook;
  return nullptr;
}

void StateHook::configure(std::string_view setting, const Value& value) {
  if (setting == "name") name_ = value.asText();
}

// Removes the due actions before calling them, because an action can add new ones.
template <class IsDue>
void StateHook::Run(IsDue isDue) {
  std::vector<Action<>> due;
  for (const Entry& entry : entries_)
    if (isDue(entry)) due.push_back(entry.Act);
  std::erase_if(entries_, isDue);
  for (const Action<>& action : due) runGuarded("state hook", action);
}

void StateHook::onStateStep(Animator&, const StateInfo& state) {
  Run([&](const Entry& entry) { return entry.When == Moment::TimePassed && state.normalizedTime >= entry.Time; });
}

// First calls the timed actions that are due, because some may have been added after the state's last step.
void StateHook::onStateExit(Animator& animator, const StateInfo& state) {
  onStateStep(animator, state);
  Run([](const Entry& entry) { return entry.When == Moment::Exit; });
}

}  // namespace talvora
