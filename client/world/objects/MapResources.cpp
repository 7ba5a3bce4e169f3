/*
 * Keeps the map's resources in a list, for their order, and in a map by id, for lookup; Add,
 * Remove and Clear change both together, so they hold the same resources.
 */
#include "client/world/objects/MapResources.hpp"

namespace talvora {

MapObjectResource* MapResources::Find(std::int64_t uniqueId) const {
  const auto found = byId_.find(uniqueId);
  return found == byId_.end() ? nullptr : found->second;
}

void MapResources::Add(MapObjectResource& resource) {
  if (byId_.emplace(resource.UniqueId, &resource).second) resources_.push_back(&resource);
}

void MapResources::Remove(const MapObjectResource& resource) {
  // A resource whose id was already taken was never added, and must not remove the one that holds
  // the id.
  if (Find(resource.UniqueId) != &resource) return;
  byId_.erase(resource.UniqueId);
  std::erase(resources_, &resource);
}

void MapResources::Clear() {
  resources_.clear();
  byId_.clear();
}

void MapResources::RefreshIcons(const std::vector<std::int64_t>& uniqueIds) const {
  for (const std::int64_t id : uniqueIds)
    if (MapObjectResource* resource = Find(id); resource && resource->IsShowMapIcon()) resource->ShowMapIcon(true);
}

}  // namespace talvora
