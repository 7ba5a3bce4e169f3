/*
 * Finds clouds of the current map by id and passes focusing, highlighting and clearing on to them.
 * Each call searches the scene again, so no pointers are kept that could outlive a map.
 */
#include "client/world/scene/MapBushes.hpp"

#include "client/world/objects/WorldBush.hpp"
#include "client/world/stage/MapCameraControlManager.hpp"
#include "client/world/stage/MapNames.hpp"

namespace talvora::MapBushes {
namespace {

WorldBush* Find(std::int32_t bushId) {
  for (WorldBush* bush : All())
    if (bush->Id == bushId) return bush;
  return nullptr;
}

}  // namespace

std::vector<WorldBush*> All() {
  const Object* holder = World::current().find(MapPaths::Bushes);
  // Inactive objects are included, because a cleared cloud is an inactive one. A scene without the
  // holder gives an empty list.
  return holder ? holder->getAllInChildren<WorldBush>(true) : std::vector<WorldBush*>();
}

void FocusBush(std::int32_t bushId) {
  using Control = MapCameraControlManager;
  if (const WorldBush* bush = Find(bushId))
    Control::Instance().SetTarget(Control::Target::FreeMove, nullptr, bush->object().position());
}

void HighlightBush(std::int32_t bushId) {
  if (WorldBush* bush = Find(bushId)) bush->Highlight();
}

void NormalizeBush(std::int32_t bushId) {
  if (WorldBush* bush = Find(bushId)) bush->Normalize();
}

void ClearBush(std::int32_t bushId) {
  if (WorldBush* bush = Find(bushId)) bush->ClearSmooth();
}

}  // namespace talvora::MapBushes
