// Helpers for routines that play animations. Change the game's state before playing the animation, or an interruption
// would lose the change.
#pragma once

#include <string_view>

#include "engine/anim/Animator.hpp"
#include "engine/flow/Future.hpp"

namespace talvora::Village {

// Wait until the animator leaves the state that has the StateHook `hookName`, or reaches a time in that state. Complete
// immediately if there is no such hook.
Future<> WaitForExit(Animator* animator, std::string_view hookName);
Future<> WaitForTime(Animator* animator, std::string_view hookName, float normalizedTime);
Future<> WaitForStateEnd(Animator* animator);  // waits until the state with an AnimatorStateSender ends

// A message above an object. Show() does nothing while an earlier message is still visible.
class FloatingText {
 public:
  void Show(std::string_view message, Object& over, Vec3 shift = Vec3(0));
  void Destroy();

 private:
  Ref<Object> text_;
};

}  // namespace talvora::Village
