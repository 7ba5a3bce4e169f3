#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

// A separate set of managers. The local game server uses it to have its own master tables, because its code also
// accesses them through Instance(). While a `Use` exists, Instance() returns the managers of the SideWorld on that
// thread.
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
