#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

class Light;
class MeshRenderer;

// A cheap shadow: the model is drawn once more, pressed flat onto the floor along the light. It switches the light's
// own shadows off, and so those of the whole scene.
class UpdateShadowMaterial : public Component {
 public:
  std::uint32_t LayerMaskFloor = 0;
  float ShadowBias = 1.5f;           // the ray to the floor starts so far above the model
  bool AutoUpdateFloor = false;      // otherwise the component goes once it has found a floor
  bool IncludeAllSubMeshes = false;  // otherwise only the mesh's first part has a shadow
  std::vector<Ref<MeshRenderer>> TargetRenderers;

  Object* Floor() const { return floor_.get(); }
  // That of the object "Directional light".
  Light* LightObject();
  Vec3 FloorNormal() const { return floorNormal_; }
  Vec3 FloorPoint() const { return floorPoint_; }
  void SetFloorNormal(Vec3 normal);
  void SetFloorPoint(Vec3 point);

  // Takes a place in the world to its shadow on that plane. None for a kind of light that throws none.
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
