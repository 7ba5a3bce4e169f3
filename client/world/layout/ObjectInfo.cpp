/*
 * Copies transforms, light maps and cloud obstacles between scene objects and their layout
 * entries. Light maps have no reference to their renderer, only its position in the list of the
 * object's renderers. Reading and applying must therefore walk through the same renderers in the
 * same order. Obstacle values for carving are copied only if carving is on.
 */
#include "client/world/layout/ObjectInfo.hpp"

#include <algorithm>

#include "client/world/layout/LightMapBinding.hpp"
#include "engine/nav/NavObstacle.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"

namespace talvora {

bool ObjectInfo::IsUsedByServer() const {
  using enum MapObjectType;
  return UniqueId != 0 && Type != MAP_DECO && Type != MAP_OBSTACLE && Type != MAP_START_POINT;
}

void ObjectInfo::AddLightMapInfo(LightMapInfo info) {
  if (!GetLightMapInfo(info.Id)) LightMapInfos.push_back(std::move(info));
}

// The pointer refers to an element of LightMapInfos, so it can become invalid when another entry
// is added.
const LightMapInfo* ObjectInfo::GetLightMapInfo(std::int32_t id) const {
  const auto found = std::ranges::find(LightMapInfos, id, &LightMapInfo::Id);
  return found == LightMapInfos.end() ? nullptr : &*found;
}

void ObjectInfo::SetTransform(const Object& object) {
  Position = object.localPosition();
  Rotation = object.localRotation();
  Scale = object.localScale();
}

void ObjectInfo::AddLightMapInfos(const Object& object) {
  for (std::int32_t id = 0; const MeshRenderer* renderer : object.getAllInChildren<MeshRenderer>(true)) {
    if (const auto* binding = renderer->object().get<LightMapBinding>())
      AddLightMapInfo({id, renderer->object().name, binding->LightMapIndex, binding->TilingOffset});
    // Renderers without a binding are counted too, because ApplyLightMaps counts them all. If only
    // the second of three renderers has a binding, its id is 1.
    ++id;
  }
}

void ObjectInfo::ApplyLightMaps(Object& object) const {
  if (LightMapInfos.empty()) return;
  for (std::int32_t id = 0; const MeshRenderer* renderer : object.getAllInChildren<MeshRenderer>(true)) {
    const LightMapInfo* info = GetLightMapInfo(id++);
    if (!info) continue;
    auto& binding = renderer->object().getOrAdd<LightMapBinding>();
    binding.LightMapIndex = info->LightMapIndex;
    binding.TilingOffset = info->TilingOffset;
  }
}

void ObjectInfo::AddBushObstacleInfo(const NavObstacle& obstacle) {
  // Replaces any earlier value as a whole, so without carving the last three fields fall back to
  // their defaults.
  BushObstacle = {static_cast<std::int32_t>(obstacle.shape), obstacle.centre, obstacle.size, obstacle.carving};
  if (!obstacle.carving) return;
  BushObstacle->MoveThreshold = obstacle.carvingMoveThreshold;
  BushObstacle->TimeToStationary = obstacle.carvingTimeToStationary;
  BushObstacle->CarveOnlyStationary = obstacle.carveOnlyStationary;
}

void ObjectInfo::ApplyBushObstacle(NavObstacle& obstacle) const {
  if (!BushObstacle) return;
  obstacle.shape = NavObstacleShape{BushObstacle->Shape};
  obstacle.centre = BushObstacle->Center;
  obstacle.size = BushObstacle->Size;
  obstacle.carving = BushObstacle->Carve;
  // Without carving, the obstacle keeps the thresholds that it already has.
  if (!obstacle.carving) return;
  obstacle.carvingMoveThreshold = BushObstacle->MoveThreshold;
  obstacle.carvingTimeToStationary = BushObstacle->TimeToStationary;
  obstacle.carveOnlyStationary = false;  // so that clouds also block the way while they move
}

}  // namespace talvora
