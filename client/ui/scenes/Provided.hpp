#pragma once

#include <stdexcept>
#include <string>

#include "engine/scene/World.hpp"

namespace talvora {

// An interface to a component in a higher-level folder, available as long as the component exists:
//   void VillageMap::onCreated() { IVillage::SetProvider(*this); }
//   if (IVillage* village = IVillage::Current()) village->ReturnFocus({});
template <class Interface>
class Provided {
 public:
  // Null if there is no provider. For example, there is no village on the world map.
  static Interface* Current() {
    const Slot& slot = World::current().service<Slot>();
    return slot.provider.alive() ? slot.offered : nullptr;
  }
  // Throws if there is no provider. If that can happen, use Current() instead.
  static Interface& Required() {
    if (Interface* offered = Current()) return *offered;
    throw std::logic_error(std::string("there is no provider for ") + Interface::Name);
  }
  // Replaces an earlier provider.
  template <class Provider>
  static void SetProvider(Provider& provider) {
    World::current().service<Slot>() = {provider.handle(), &provider};
  }

 protected:
  ~Provided() = default;

 private:
  struct Slot {
    Handle provider;
    Interface* offered = nullptr;
  };
};

}  // namespace talvora
