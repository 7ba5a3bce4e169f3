#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/flow/Routine.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

// A cloud that covers part of the map until the player clears it. It has two children: the fog, which receives taps,
// and the wall, which keeps carts out and defines the covered area. A cloud that was cleared earlier hides itself at
// the start.
class WorldBush : public Component {
 public:
  std::int32_t Id = 0;  // id in the table of bushes

  // Returns all clouds that are visible, including those that are fading.
  static const std::vector<WorldBush*>& GetUnclearedClouds();
  static bool IsCovered(Vec3 point) { return FindCloudAt(point) != nullptr; }
  // Returns `point` if no cloud covers it, or else the nearest uncovered point towards the camera.
  static Vec3 MoveInFrontOfClouds(Vec3 point);

  float GetRadius() const;  // half of the cloud's width and depth

  void Highlight();  // lifts the cloud and makes it glow
  void Normalize();
  void ClearSmooth();  // fades the cloud out, and then lets carts pass
  void ClearImmediately() { object().setActive(false); }

  void onStart() override;
  void onEnabled() override;
  void onDisabled() override;

 private:
  static const WorldBush* FindCloudAt(Vec3 point);
  void RaiseAndTint(float height, Colour tint);
  void Tint(Colour tint) const;
  Routine FadeOut();

  std::optional<Vec3> restingPosition_;  // empty until onStart, or if the cloud was cleared earlier
  mutable std::optional<float> radius_;  // cached on first use, because the wall is added after the cloud

  DESCRIBE(FIELDS(Id))
};

}  // namespace talvora
