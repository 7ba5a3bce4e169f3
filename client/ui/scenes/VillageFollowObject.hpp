#pragma once

#include "engine/scene/Object.hpp"

namespace talvora {

class Camera;

// Keeps an overlay at the position of an object in the scene. The overlay is either on the screen, or in the world and
// facing the camera.
class VillageFollowObject : public Component {
 public:
  void SetFollowObject(Object* objectFollow, Vec3 offset, bool isWorldSpace = false);
  void UpdateFollowPosition();

  void onLateUpdate() override { UpdateFollowPosition(); }

 private:
  void FollowPosition(const Camera& camera, Vec3 offset);
  void ClampToScreen();

  // Minimum distances from the edges of the screen, in pixels: x is for the left and right edge, y for the top, z for
  // the bottom. Keeps the overlay from being covered by the main display.
  Vec3 Margin{0};
  Ref<Object> objectFollow_;
  Vec3 offsetFollow_{0};  // in world units
  bool isWorldSpace_ = false;

  DESCRIBE(FIELDS(Margin))
};

}  // namespace talvora
