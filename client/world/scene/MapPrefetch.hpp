#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "client/masterdata/RowKinds.hpp"

namespace talvora {

// Fills the object pools behind the loading screen, so that nothing has to be loaded during play.
class MapPrefetch {
 public:
  using Resources = std::map<std::string, int>;  // number of copies by path

  // Returns the resources that the current cart and map need.
  static Resources GetResourcesForCurrentMap();

  // Adds the model of a resource. LoadMapResources() then loads all added models.
  void AddMapResourceAsset(MapResourceSort sort, std::string path) { models_[sort].push_back(std::move(path)); }
  void LoadMapResources() const;

  // These return an empty string if the row doesn't exist in the tables.
  static std::string CartPath(std::int32_t cartMasterId);
  static std::string DriverModelName(std::int32_t unitId, std::int32_t level);
  static std::string DriverModelName();  // uses the driver of the current cart

 private:
  std::map<MapResourceSort, std::vector<std::string>> models_;
};

}  // namespace talvora
