#pragma once

#include "engine/scene/Object.hpp"

namespace talvora {

class Camera;

// Keeps an overlay at an object of the scene: on the screen, or in the world with its face to the camera.
class VillageFollowObject : public Component {
 public:
  void SetFollowObject(Object* objectFollow, Vec3 offset, bool isWorldSpace = false);
  void UpdateFollowPosition();

  void onLateUpdate() override { UpdateFollowPosition(); }

 private:
  void StandAt(const Camera& camera, Vec3 offset);
  void KeepInSight();

  // Of the screen, in pixels: at its sides, above and below. An overlay that sets it never lies under the main display.
  Vec3 Margin{0};
  Ref<Object> objectFollow_;
  Vec3 offsetFollow_{0};  // in the world
  bool isWorldSpace_ = false;

  DESCRIBE(FIELDS(Margin))
};

}  // namespace talvora
