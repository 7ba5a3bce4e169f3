#pragma once

#include "engine/scene/Object.hpp"

namespace talvora {

class Camera;

// Keeps an overlay at the position of an object in the scene, either on the screen, or in the world and facing the
// camera.
class VillageFollowObject : public Component {
 public:
  void SetFollowObject(Object* objectFollow, Vec3 offset, bool isWorldSpace = false);
  void UpdateFollowPosition();

  void onLateUpdate() override { UpdateFollowPosition(); }

 private:
  void FollowPosition(const Camera& camera, Vec3 offset);
  void ClampToScreen();

  // Distances from the edges of the screen, in pixels: left and right, top, bottom. Set these to keep the overlay from
  // being covered by the main display.
  Vec3 Margin{0};
  Ref<Object> objectFollow_;
  Vec3 offsetFollow_{0};  // in world units
  bool isWorldSpace_ = false;

  DESCRIBE(FIELDS(Margin))
};

}  // namespace talvora
