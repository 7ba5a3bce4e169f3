#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

// A world beside that of the running game, for code that reaches managers through Instance() but must not share them:
// the local game server has design tables of its own. It is the current one for a thread as long as that uses it.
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
