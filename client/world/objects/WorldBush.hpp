#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/flow/Routine.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

// A cloud over a part of the map that the player hasn't opened yet. Its children are the fog, which takes the taps, and
// the wall that keeps carts out: what lies within that is covered. One that is open deactivates itself when it starts.
class WorldBush : public Component {
 public:
  std::int32_t Id = 0;  // its row of the bushes

  // Those that are closed or still fade.
  static const std::vector<WorldBush*>& Standing();
  static bool IsOver(Vec3 point) { return Over(point) != nullptr; }
  // The point, or else the place towards the camera where no cloud hides it.
  static Vec3 Before(Vec3 point);

  float GetRadius() const;  // half its width, and half its depth

  void Highlight();  // it rises and glows
  void Normalize();
  void ClearSmooth();  // taps pass through at once; the way is free when it has faded
  void ClearImmediately() { object().setActive(false); }

  void onStart() override;
  void onEnabled() override;
  void onDisabled() override;

 private:
  static const WorldBush* Over(Vec3 point);
  void Float(float height, Colour tint);
  void Tint(Colour tint) const;
  Routine Fade();

  std::optional<Vec3> restingPosition_;  // none until it has started as a closed one
  mutable std::optional<float> radius_;  // none until somebody asks: the wall comes after it

  DESCRIBE(FIELDS(Id))
};

}  // namespace talvora
