#pragma once

#include "engine/nav/NavMesh.hpp"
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

  NavCarving wantedCarving() const;
  bool changed();
  void step(NavMesh& mesh, float seconds);
  void fill(NavMesh& mesh);

  std::optional<int> hole_;
  NavCarving carved_;
  // As they were when last looked at.
  std::uint32_t placement_ = 0;
  Vec3 knownCentre_{0}, knownSize_{0};
  float restTime_ = 0;  // seconds since the last change
};

}  // namespace talvora
