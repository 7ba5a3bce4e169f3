#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

class Light;
class MeshRenderer;

// Draws a cheap shadow by projecting the model onto the floor. Turns off the light's normal shadows for the whole
// scene.
class UpdateShadowMaterial : public Component {
 public:
  std::uint32_t LayerMaskFloor = 0;
  float ShadowBias = 1.5f;           // height above the model at which the ray to the floor starts
  bool AutoUpdateFloor = false;      // if false, the component removes itself when it has found a floor
  bool IncludeAllSubMeshes = false;  // if false, only the mesh's first part casts a shadow
  std::vector<Ref<MeshRenderer>> TargetRenderers;

  Object* Floor() const { return floor_.get(); }
  // Returns the light on the object named "Directional light". Null if there is none.
  Light* LightObject();
  Vec3 FloorNormal() const { return floorNormal_; }
  Vec3 FloorPoint() const { return floorPoint_; }
  void SetFloorNormal(Vec3 normal);
  void SetFloorPoint(Vec3 point);

  // Returns the matrix that projects a world position onto the floor's plane, along the light. Empty for area lights,
  // which cast no shadow.
  static std::optional<Mat4> ShadowMatrix(const Light& light, Vec3 floorPoint, Vec3 floorNormal);

  void onStart() override;
  void onLateUpdate() override;

 private:
  Vec3 LightDirection();
  void FindFloor();
  void AddShadowMaterialToList();
  void AddShadowPart();
  void UpdateShadowMatrix();

  Ref<Object> floor_;
  Ref<Light> light_;
  Mat4 shadowMatrix_{0};
  Vec3 floorNormal_{0}, floorPoint_{0};
  bool isFloorSet_ = false;

  DESCRIBE(FIELDS(LayerMaskFloor, ShadowBias, AutoUpdateFloor, IncludeAllSubMeshes), OPTIONAL_FIELDS(TargetRenderers))
};

}  // namespace talvora
