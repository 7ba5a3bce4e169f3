/*
 * Takes list rows from the instance pool, puts them under this object, and gives them back when
 * the list is cleared or hidden.
 */
#include "client/ui/community/guild/common/PooledRows.hpp"

#include <stdexcept>
#include <vector>

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "engine/scene/World.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

Object& PooledRows::AddObject() {
  Object* row = InstancePoolManager::Instance().PopOrInstantiateFromResources(RowPath, true);
  if (!row) throw std::logic_error("there is no row " + RowPath);
  row->setParent(&object(), false);
  // A reused row may still have the position and scale of its last place.
  row->setLocalPosition(Vec3(0));
  row->setLocalScale(Vec3(1));
  return *row;
}

void PooledRows::Clear() {
  const auto& children = object().children();
  // Loops over a copy, because returning a row may remove it from the children.
  for (Object* row : std::vector<Object*>(children.begin(), children.end())) ReturnToPool(*row);
}

void PooledRows::OnHidden() {
  if (world().isBeingDestroyed()) return;
  Clear();
  object().get<RectTransform>()->setAnchoredPosition(Vec2(0));  // scroll back to the first row
}

}  // namespace talvora
