#pragma once

#include "engine/nav/NavMesh.hpp"
#include "engine/scene/Component.hpp"
#include "engine/scene/TypeTable.hpp"

namespace talvora {

enum class NavObstacleShape { Capsule = 0, Box = 1 };

// An obstacle that agents avoid. If `carving` is set, it cuts a hole in the navigation mesh in the next navigation
// step. Otherwise, it pushes agents aside.
class NavObstacle final : public Component {
 public:
  NavObstacleShape shape = NavObstacleShape::Capsule;
  Vec3 centre{0};
  Vec3 size{1, 2, 1};  // for a capsule, x is the width and y the height
  bool carving = false;
  float carvingMoveThreshold = 0.1f;     // minimum movement that updates the hole
  bool carveOnlyStationary = false;      // removes the hole while the obstacle moves
  float carvingTimeToStationary = 0.5f;  // seconds without movement before the hole is cut again

  void onEnabled() override;
  void onDisabled() override;
  static void Describe(TypeInfo<NavObstacle>& type);

 private:
  friend class Navigation;

  NavCarving currentCarving() const;
  bool detectChange();
  void step(NavMesh& mesh, float seconds);
  void removeHole(NavMesh& mesh);

  std::optional<int> hole_;
  NavCarving carved_;
  // The obstacle's values in the last step, to detect changes.
  std::uint32_t placement_ = 0;
  Vec3 knownCentre_{0}, knownSize_{0};
  float restTime_ = 0;  // seconds since the last change
};

}  // namespace talvora
