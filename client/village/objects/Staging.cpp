/*
 * Turns moments of an animation into futures that routines can await, and manages a single
 * floating message. Each wait looks up its hook or sender on the animator and leaves the future's
 * resolver there, to be called when the moment comes.
 */
#include "client/village/objects/Staging.hpp"

#include "client/fx/animevents/StateBehaviours.hpp"
#include "client/village/map/Overlays.hpp"
#include "client/village/objects/StateHook.hpp"

namespace talvora::Village {

Future<> WaitForExit(Animator* animator, std::string_view hookName) {
  StateHook* hook = StateHook::Find(animator, hookName);
  if (!hook) return Future<>::of({});
  Future<> moment;
  hook->OnExit(moment.resolver());
  return moment;
}

Future<> WaitForTime(Animator* animator, std::string_view hookName, float normalizedTime) {
  StateHook* hook = StateHook::Find(animator, hookName);
  if (!hook) return Future<>::of({});
  Future<> moment;
  hook->OnTimePassed(normalizedTime, moment.resolver());
  return moment;
}

Future<> WaitForStateEnd(Animator* animator) {
  auto* sender = animator ? animator->behaviour<AnimatorStateSender>() : nullptr;
  if (!sender) return Future<>::of({});
  Future<> moment;
  sender->OnStateEnd.push_back(moment.resolver());
  return moment;
}

void FloatingText::Show(std::string_view message, Object& over, Vec3 shift) {
  // The message floats 10 units above the requested shift: (0, 2, 0) becomes (0, 12, 0).
  if (!text_) text_ = Overlays::CreateText(message, over, shift + Vec3(0, 10, 0));
}

void FloatingText::Destroy() {
  // Empties the member before destroying the object, so a second call finds nothing to destroy.
  if (const Ref<Object> text = std::exchange(text_, {})) text->destroy();
}

}  // namespace talvora::Village
