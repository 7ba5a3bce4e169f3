// What the village's objects need to play a little scene in a routine. The action has changed the state before, so a
// scene that is cut short loses nothing.
#pragma once

#include <string_view>

#include "engine/anim/Animator.hpp"
#include "engine/flow/Future.hpp"

namespace talvora::Village {

// Each has come at once where the model lacks the hook.
Future<> WhenLeft(Animator* animator, std::string_view hookName);
Future<> WhenPast(Animator* animator, std::string_view hookName, float normalizedTime);
Future<> WhenStateEnds(Animator* animator);  // the state with the AnimatorStateSender

// A line over an object, of which there is one at a time.
class FloatingText {
 public:
  void Show(std::string_view message, Object& over, Vec3 shift = Vec3(0));
  void Destroy();

 private:
  Ref<Object> text_;
};

}  // namespace talvora::Village
