#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "client/masterdata/RowKinds.hpp"

namespace talvora {

// What the pools are filled with behind the loading screen, so that nothing has to be loaded during play.
class MapPrefetch {
 public:
  using Resources = std::map<std::string, int>;  // copies by path

  // All that the cart in use and the map that stands will need.
  static Resources ForCurrentMap();

  // The models of resources in their states, which are made at once.
  void AddMapResourceAsset(MapResourceSort sort, std::string path) { models_[sort].push_back(std::move(path)); }
  void LoadMapResources() const;

  // By their rows; empty for a row that isn't there.
  static std::string CartPath(std::int32_t cartMasterId);
  static std::string DriverName(std::int32_t unitId, std::int32_t level);
  static std::string DriverName();  // of the cart in use

 private:
  std::map<MapResourceSort, std::vector<std::string>> models_;
};

}  // namespace talvora
