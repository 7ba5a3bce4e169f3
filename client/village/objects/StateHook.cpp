#include "client/village/objects/StateHook.hpp"

#include "engine/anim/Animator.hpp"

namespace talvora {

STATE_BEHAVIOUR(StateHook);

StateHook* StateHook::Of(Animator* animator, std::string_view name) {
  if (!animator) return nullptr;
  for (StateHook* hook : animator->behaviours<StateHook>())
    if (hook->name_ == name) return hook;
  return nullptr;
}

void StateHook::configure(std::string_view setting, const Value& value) {
  if (setting == "name") name_ = value.asText();
}

void StateHook::OnEnter(Action<> action, Repeat repeat) {
  entries_.push_back({Moment::Enter, 0, std::move(action), repeat});
}
void StateHook::Past(float normalizedTime, Action<> action, Repeat repeat) {
  entries_.push_back({Moment::Past, normalizedTime, std::move(action), repeat});
}
void StateHook::OnExit(Action<> action, Repeat repeat) {
  entries_.push_back({Moment::Exit, 0, std::move(action), repeat});
}

// The list is in order before any action runs: one may give the hook its next.
template <class IsDue>
void StateHook::Run(IsDue isDue) {
  std::vector<Action<>> due;
  for (Entry& entry : entries_) {
    if (entry.HasRun || !isDue(entry)) continue;
    entry.HasRun = true;
    due.push_back(entry.Act);
  }
  std::erase_if(entries_, [](const Entry& entry) { return entry.HasRun && entry.Repeats == Repeat::Once; });
  for (const Action<>& action : due) guarded("state hook", action);
}

void StateHook::Flush() {
  Run([](const Entry& entry) { return entry.Repeats == Repeat::Once; });
}

void StateHook::onStateEnter(Animator&, const StateInfo&) {
  for (Entry& entry : entries_) entry.HasRun = false;
  Run([](const Entry& entry) { return entry.When == Moment::Enter; });
}

void StateHook::onStateStep(Animator&, const StateInfo& state) {
  Run([&](const Entry& entry) { return entry.When == Moment::Past && state.normalizedTime >= entry.Time; });
}

// The step in which a state is left may also be the one in which it passes a point.
void StateHook::onStateExit(Animator& animator, const StateInfo& state) {
  onStateStep(animator, state);
  Run([](const Entry& entry) { return entry.When == Moment::Exit; });
}

}  // namespace talvora
