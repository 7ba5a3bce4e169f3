#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace talvora {

class SampleWorld;

// How client and server find out whether they have the same tables and map layouts.
struct WorldVersions {
  WorldVersions() = default;
  explicit WorldVersions(const SampleWorld& world);

  std::map<std::int32_t, std::string> Tables;  // by the identifier of the list record
  std::map<std::int32_t, std::string> Maps;    // by map
  std::string TablesChecksum, MapsChecksum;    // of all together
};

}  // namespace talvora
