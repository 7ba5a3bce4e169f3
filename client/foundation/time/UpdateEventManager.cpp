/*
 * Passes the engine's frame updates on to registered functions, and counts game time down to call
 * another set about once per second.
 */
#include "client/foundation/time/UpdateEventManager.hpp"

namespace talvora {

void UpdateEventManager::Init() {
  onUpdate_.Clear();
  onLateUpdate_.Clear();
  onUpdateSecond_.Clear();
  second_ = OneSecond;
}

void UpdateEventManager::onUpdate() {
  onUpdate_();
  second_ -= world().time().delta;
  if (second_ > 0) return;
  // The overshoot is dropped, so a frame of 2.5 seconds causes one call and not two.
  second_ = OneSecond;
  onUpdateSecond_();
}

RoutineHandle UpdateEventManager::ExecuteAfterTime(Action<> action, float time) {
  return start(*this, RoutineExecuteAfterTime(std::move(action), time));
}

Routine UpdateEventManager::RoutineExecuteAfterTime(Action<> action, float time) {
  co_await forSeconds(time);
  action();
}

}  // namespace talvora
