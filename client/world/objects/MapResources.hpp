#pragma once

#include <unordered_map>
#include <vector>

#include "client/foundation/Singleton.hpp"
#include "client/world/objects/MapObjectResource.hpp"

namespace talvora {

// The resources of the map that is shown. Each enters itself in its Init, and leaves when it is destroyed.
class MapResources : public Singleton<MapResources> {
 public:
  const std::vector<MapObjectResource*>& All() const { return resources_; }  // in the order in which they came
  MapObjectResource* Find(std::int64_t uniqueId) const;                      // null for none

  void Add(MapObjectResource& resource);  // the first of an id stays
  void Remove(const MapObjectResource& resource);
  void Clear();

  // The icons that are shown at these places take on what their records say now.
  void RefreshIcons(const std::vector<std::int64_t>& uniqueIds) const;

 private:
  std::vector<MapObjectResource*> resources_;
  std::unordered_map<std::int64_t, MapObjectResource*> byId_;
};

}  // namespace talvora
