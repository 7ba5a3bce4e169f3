#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

// A separate set of managers, for code that reaches them through Instance() but must not share those of the running
// game: the local game server has its own master tables. While a `Use` exists, this world is its thread's current one.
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
