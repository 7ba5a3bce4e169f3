#include "client/fx/behaviours/UpdateShadowMaterial.hpp"

#include <glm/matrix.hpp>

#include "engine/app/App.hpp"
#include "engine/assets/Assets.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/visual/Light.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"

namespace talvora {

Light* UpdateShadowMaterial::LightObject() {
  if (const Object* sun = light_ ? nullptr : world().find("Directional light")) light_ = sun->get<Light>();
  return light_.get();
}

void UpdateShadowMaterial::SetFloorNormal(Vec3 normal) {
  floorNormal_ = normal;
  isFloorSet_ = true;
}

void UpdateShadowMaterial::SetFloorPoint(Vec3 point) {
  floorPoint_ = point;
  isFloorSet_ = true;
}

std::optional<Mat4> UpdateShadowMaterial::ShadowMatrix(const Light& light, Vec3 floorPoint, Vec3 floorNormal) {
  if (light.kind == LightKind::Area) return std::nullopt;
  // Treat a directional light as a point at infinity (w = 0), so that one formula handles both kinds of light.
  const Vec4 source =
      light.kind == LightKind::Point ? Vec4(light.object().position(), 1) : Vec4(-light.object().forward(), 0);
  const Vec4 plane(floorNormal, -glm::dot(floorPoint, floorNormal));
  return Mat4(glm::dot(plane, source)) - glm::outerProduct(source, plane);
}

void UpdateShadowMaterial::onStart() {
  std::erase_if(TargetRenderers, [](const Ref<MeshRenderer>& renderer) { return !renderer; });
  if (TargetRenderers.empty()) return;
  AddShadowMaterialToList();
  UpdateShadowMatrix();
}

void UpdateShadowMaterial::onLateUpdate() {
  if (!LightObject()) return destroy();
  if (AutoUpdateFloor || !floor_) FindFloor();
  if (isFloorSet_) UpdateShadowMatrix();
  if (!AutoUpdateFloor && floor_) destroy();
}

Vec3 UpdateShadowMaterial::LightDirection() {
  const Light* light = LightObject();
  if (!light) return -Up;
  if (light->kind == LightKind::Directional) return light->object().forward();
  const Vec3 away = object().position() - light->object().position();
  return away == Vec3(0) ? -Up : glm::normalize(away);
}

// If the ray hits nothing, the shadow stays where it is.
void UpdateShadowMaterial::FindFloor() {
  const Ray ray{object().position() + Up * ShadowBias, LightDirection()};
  const auto hit = world().service<Physics>().raycast(ray, Physics::Unlimited, LayerMaskFloor);
  if (!hit) return;
  floor_ = hit->collider->object();
  SetFloorNormal(hit->normal);
  SetFloorPoint(hit->point);
}

void UpdateShadowMaterial::AddShadowMaterialToList() {
  if (!LightObject()) return;
  const auto shadow = App::current().assets().resource<Material>("Profiling/ShadowPlane/PlaneShadow");
  if (!shadow) return;
  bool isAdded = false;
  for (const Ref<MeshRenderer>& renderer : TargetRenderers) {
    std::vector<MaterialPtr>& materials = renderer->materials;
    // An empty list means the default material. Add it explicitly, as null, so that the model keeps it.
    if (materials.empty()) materials.emplace_back();
    if (materials.front() && materials.front()->shader == shadow->shader) continue;
    materials.insert(materials.begin(), std::make_shared<Material>(*shadow));
    isAdded = true;
  }
  if (isAdded) AddShadowPart();
}

// Inserts a mesh part for the shadow. It must be the first part, because the shadow's material is also the first, and
// each part uses the material with the same index.
void UpdateShadowMaterial::AddShadowPart() {
  auto* own = object().get<MeshRenderer>();
  if (!own || !own->mesh || own->mesh->parts().size() < 2) return;
  std::vector<Mesh::Part> parts = own->mesh->parts();
  Mesh::Part shadow = parts.front();
  for (std::size_t i = 1; IncludeAllSubMeshes && i < parts.size(); ++i)
    shadow.insert(shadow.begin(), parts[i].begin(), parts[i].end());
  parts.insert(parts.begin(), std::move(shadow));
  const auto mesh = std::make_shared<Mesh>(*own->mesh);
  mesh->setParts(std::move(parts));
  own->mesh = mesh;
}

void UpdateShadowMaterial::UpdateShadowMatrix() {
  Light* light = LightObject();
  if (!light) return;
  light->shadows = false;
  shadowMatrix_ = ShadowMatrix(*light, floorPoint_, floorNormal_).value_or(shadowMatrix_);
  for (const Ref<MeshRenderer>& renderer : TargetRenderers) {
    if (!renderer || renderer->materials.empty() || !renderer->materials.front()) continue;
    renderer->materials.front()->matrices["worldToShadow"] = shadowMatrix_;
  }
}

}  // namespace talvora
