/*
 * Runs routines on one Scheduler component, which startRoutine creates on first use and keeps
 * across scenes.
 */
#include "client/foundation/time/Scheduler.hpp"

#include "engine/scene/World.hpp"

namespace talvora {
namespace {

Routine RunAfter(float seconds, Action<> act) {
  if (seconds > 0)
    co_await forSeconds(seconds);
  else
    co_await nextFrame();
  act();
}

}  // namespace

RoutineHandle Scheduler::startRoutine(Routine method) {
  World& world = World::current();
  // Later calls find the kept object here instead of creating another.
  auto* scheduler = world.findFirst<Scheduler>();
  if (!scheduler) {
    Object& object = world.create("Scheduler");
    world.keepAcrossScenes(object);
    scheduler = &object.add<Scheduler>();
  }
  return start(*scheduler, std::move(method));
}

void Scheduler::CallWaitForOneFrame(Action<> act) { startRoutine(RunAfter(0, std::move(act))); }
void Scheduler::CallWaitForSeconds(float seconds, Action<> act) { startRoutine(RunAfter(seconds, std::move(act))); }

}  // namespace talvora
