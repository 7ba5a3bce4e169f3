#pragma once

#include "engine/base/Math.hpp"
#include "engine/scene/Component.hpp"
#include "engine/scene/TypeTable.hpp"

namespace talvora {

enum class NavObstacleShape { Capsule = 0, Box = 1 };

// Something that agents walk round. One that carves cuts a hole into the navigation mesh, which shows one frame
// later; the others only push agents aside.
class NavObstacle final : public Component {
 public:
  NavObstacleShape shape = NavObstacleShape::Capsule;
  Vec3 centre{0};
  Vec3 size{1, 2, 1};  // a capsule is size.x wide and size.y high
  bool carving = false;
  float carvingMoveThreshold = 0.1f;     // moves beyond this distance are carved anew
  bool carveOnlyStationary = false;      // no hole while it moves
  float carvingTimeToStationary = 0.5f;  // seconds

  void onEnabled() override;
  void onDisabled() override;
  static void Describe(TypeInfo<NavObstacle>& type);

 private:
  friend class Navigation;
  int carved_ = -1;
  Mat4 carvedPlacement_{1};
  Vec3 lastPosition_{0};
  float restTime_ = 0;
  int slot_ = -1;
};

}  // namespace talvora
