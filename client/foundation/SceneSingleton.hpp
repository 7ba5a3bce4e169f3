#pragma once

#include <stdexcept>
#include <string>

#include "engine/scene/World.hpp"

namespace talvora {

// Base class of components that exist once in the running game:
//   class CartManager : public SceneSingleton<CartManager> { ... };
// If you override onCreated, call the base class's version first. If you override onDestroyed, call it last.
template <class T>
class SceneSingleton : public Component {
 public:
  // Finds the component in the loaded scenes, or creates it on an object that survives scene loads. Once the component
  // has been destroyed, throws until Initialize is called.
  static T& Instance() {
    if (T* instance = InstanceOrNull()) return *instance;
    throw std::logic_error(TypeTable::add<T>().name + " was destroyed");
  }

  // Like Instance, but returns null instead of throwing. Use it in code that may run during exit or after a scene
  // change.
  static T* InstanceOrNull() {
    World& world = World::current();
    Slot& slot = world.service<Slot>();
    if (slot.destroyed) return nullptr;
    if (slot.instance) return slot.instance.get();
    slot.instance = world.findFirst<T>();
    if (slot.instance) return slot.instance.get();
    return &world.create(TypeTable::add<T>().name).template add<T>();
  }

  // Returns the instance, or null if there is none. Unlike Instance, never creates one.
  static T* FindInstance() { return World::current().service<Slot>().instance.get(); }

  // Allows a new instance after a scene change has destroyed the previous one.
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
