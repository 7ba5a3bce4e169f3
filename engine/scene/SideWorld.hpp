#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

// A second set of managers. The local game server shares code with the client that finds the master tables through
// Instance(), but needs its own tables. While a `Use` exists, Instance() returns the SideWorld's managers on the thread
// that created the `Use`.
//
//   SideWorld world;
//   const SideWorld::Use use(world);
class SideWorld {
 public:
  SideWorld();

  class Use {
   public:
    explicit Use(SideWorld& world);
    ~Use();
    Use(const Use&) = delete;
    Use& operator=(const Use&) = delete;

   private:
    World* before_;
  };

 private:
  std::unique_ptr<World> world_;
};

}  // namespace talvora
