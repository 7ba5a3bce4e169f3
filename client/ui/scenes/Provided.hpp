#pragma once

#include <stdexcept>
#include <string>

#include "engine/scene/World.hpp"

namespace talvora {

// An interface that a component of a room above implements, and offers for as long as it lives:
//   void VillageMap::onCreated() { IVillage::ProvideBy(*this); }
//   if (IVillage* village = IVillage::Current()) village->ReturnFocus({});
template <class Interface>
class Provided {
 public:
  // Null while nobody offers it: there is no village on the world map.
  static Interface* Current() {
    const Slot& slot = World::current().service<Slot>();
    return slot.provider.alive() ? slot.offered : nullptr;
  }
  // For a command that has to arrive. Throws where it would lead nowhere.
  static Interface& Required() {
    if (Interface* offered = Current()) return *offered;
    throw std::logic_error(std::string("nobody provides ") + Interface::Name);
  }
  // The latest one serves.
  template <class Provider>
  static void ProvideBy(Provider& provider) {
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
