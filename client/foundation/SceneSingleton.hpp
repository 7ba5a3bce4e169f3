#pragma once

#include <stdexcept>
#include <string>

#include "engine/scene/World.hpp"

namespace talvora {

// A component of which the running game has one, reachable from everywhere:
//   class CartManager : public SceneSingleton<CartManager> { ... };
// A manager that overrides onCreated calls that of the base first; one that overrides onDestroyed calls it last.
template <class T>
class SceneSingleton : public Component {
 public:
  // Finds the component in the loaded scenes, or creates it on an object that survives scene loads. Throws after the
  // component was destroyed, until Initialize allows a new one.
  static T& Instance() {
    if (T* instance = InstanceOrNone()) return *instance;
    throw std::logic_error(TypeTable::add<T>().name + " was destroyed");
  }

  // The same for callers that may run while the game ends, or after a scene change.
  static T* InstanceOrNone() {
    World& world = World::current();
    Slot& slot = world.service<Slot>();
    if (slot.destroyed) return nullptr;
    if (slot.instance) return slot.instance.get();
    slot.instance = world.findFirst<T>();
    if (slot.instance) return slot.instance.get();
    return &world.create(TypeTable::add<T>().name).template add<T>();
  }

  // The one that is there now; it never makes one. For what belongs to a scene, such as a map's manager.
  static T* Existing() { return World::current().service<Slot>().instance.get(); }

  // Allows a new instance after a scene change has destroyed the last one.
  static void Initialize() { World::current().service<Slot>().destroyed = false; }

  void onCreated() override {
    if (world().template findAll<T>().size() > 1) {
      object().destroy();
      return;
    }
    Slot& slot = world().template service<Slot>();
    if (slot.instance) return;
    slot.instance = static_cast<T*>(this);
    if (!object().parent()) world().keepAcrossScenes(object());
  }

  void onDestroyed() override {
    if (!world().template findFirst<T>()) world().template service<Slot>().destroyed = true;
  }

 private:
  struct Slot {
    Ref<T> instance;
    bool destroyed = false;
  };
};

}  // namespace talvora
