#pragma once

#include "client/foundation/SceneSingleton.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// Lets objects that are no components take part in the frame. A callback added twice runs once; one that a running
// callback adds or removes counts from the next round on.
//
// Init and Free drop all callbacks: managers that outlive a restart of the game register again.
class UpdateEventManager : public SceneSingleton<UpdateEventManager> {
 public:
  static constexpr float OneSecond = 1;

  void Init();
  void Free() { Init(); }

  void AddUpdate(const Action<>& onUpdate) { onUpdate_.Add(onUpdate); }
  void SubstractUpdate(const Action<>& onUpdate) { onUpdate_.Remove(onUpdate); }
  void AddLateUpdate(const Action<>& onLateUpdate) { onLateUpdate_.Add(onLateUpdate); }
  void SubstractLateUpdate(const Action<>& onLateUpdate) { onLateUpdate_.Remove(onLateUpdate); }
  // Once in each second of game time, in the first frame after it is full.
  void AddUpdateSecond(const Action<>& onUpdateSecond) { onUpdateSecond_.Add(onUpdateSecond); }
  void SubstractUpdateSecond(const Action<>& onUpdateSecond) { onUpdateSecond_.Remove(onUpdateSecond); }

  // After `time` seconds of game time.
  RoutineHandle ExecuteAfterTime(Action<> action, float time);
  static Routine RoutineExecuteAfterTime(Action<> action, float time);

  void onUpdate() override;
  void onLateUpdate() override { onLateUpdate_(); }

 private:
  Signal<> onUpdate_, onLateUpdate_, onUpdateSecond_;
  float second_ = 0;  // until the next round of the once-a-second callbacks
};

}  // namespace talvora
