// Helpers for animations in routines. Change the game's state before playing the animation, so that an interrupted
// animation loses nothing.
#pragma once

#include <string_view>

#include "engine/anim/Animator.hpp"
#include "engine/flow/Future.hpp"

namespace talvora::Village {

// These wait for a moment in a StateHook's animator state. They complete immediately if the model has no such hook.
Future<> WaitForExit(Animator* animator, std::string_view hookName);
Future<> WaitForTime(Animator* animator, std::string_view hookName, float normalizedTime);
Future<> WaitForStateEnd(Animator* animator);  // waits for the state with the AnimatorStateSender

// A text above an object. Only one text is shown at a time.
class FloatingText {
 public:
  void Show(std::string_view message, Object& over, Vec3 shift = Vec3(0));
  void Destroy();

 private:
  Ref<Object> text_;
};

}  // namespace talvora::Village
