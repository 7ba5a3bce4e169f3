/*
 * Starts a routine on a shared Scheduler component, which is looked up in the world, or created on
 * an object kept across scenes.
 */
#include "client/foundation/Scheduler.hpp"

#include "engine/scene/World.hpp"

namespace talvora {

RoutineHandle Scheduler::startRoutine(Routine method) {
  World& world = World::current();
  auto* scheduler = world.findFirst<Scheduler>();
  if (!scheduler) {
    Object& object = world.create("Scheduler");
    world.keepAcrossScenes(object);
    scheduler = &object.add<Scheduler>();
  }
  return start(*scheduler, std::move(method));
}

}  // namespace talvora
