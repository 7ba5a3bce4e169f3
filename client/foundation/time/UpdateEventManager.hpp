#pragma once

#include "client/foundation/SceneSingleton.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// Calls registered functions in every frame, for objects that aren't components. A function that is added twice runs
// only once. A running function may add or remove functions, which takes effect with the next update.
//
// Init and Free remove all functions, so managers that survive a restart of the game must register again.
class UpdateEventManager : public SceneSingleton<UpdateEventManager> {
 public:
  static constexpr float OneSecond = 1;

  void Init();
  void Free() { Init(); }

  void AddUpdate(const Action<>& onUpdate) { onUpdate_.Add(onUpdate); }
  void SubstractUpdate(const Action<>& onUpdate) { onUpdate_.Remove(onUpdate); }
  void AddLateUpdate(const Action<>& onLateUpdate) { onLateUpdate_.Add(onLateUpdate); }
  void SubstractLateUpdate(const Action<>& onLateUpdate) { onLateUpdate_.Remove(onLateUpdate); }
  // Adds a function that runs once per second of game time.
  void AddUpdateSecond(const Action<>& onUpdateSecond) { onUpdateSecond_.Add(onUpdateSecond); }
  void SubstractUpdateSecond(const Action<>& onUpdateSecond) { onUpdateSecond_.Remove(onUpdateSecond); }

  // `time` is in seconds of game time.
  RoutineHandle ExecuteAfterTime(Action<> action, float time);
  static Routine RoutineExecuteAfterTime(Action<> action, float time);

  void onUpdate() override;
  void onLateUpdate() override { onLateUpdate_(); }

 private:
  Signal<> onUpdate_, onLateUpdate_, onUpdateSecond_;
  float second_ = 0;  // seconds until the next call of onUpdateSecond_
};

}  // namespace talvora
