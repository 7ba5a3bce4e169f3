#pragma once

#include <unordered_map>
#include <vector>

#include "client/foundation/Singleton.hpp"
#include "client/world/objects/MapObjectResource.hpp"

namespace talvora {

// All resources of the current map. Resources add themselves in Init, and remove themselves when destroyed.
class MapResources : public Singleton<MapResources> {
 public:
  const std::vector<MapObjectResource*>& All() const { return resources_; }  // in the order in which they were added
  MapObjectResource* Find(std::int64_t uniqueId) const;                      // null if not found

  void Add(MapObjectResource& resource);  // ignores an id that already exists
  void Remove(const MapObjectResource& resource);
  void Clear();

  // Updates the visible icons of these resources from their records.
  void RefreshIcons(const std::vector<std::int64_t>& uniqueIds) const;

 private:
  std::vector<MapObjectResource*> resources_;
  std::unordered_map<std::int64_t, MapObjectResource*> byId_;
};

}  // namespace talvora
