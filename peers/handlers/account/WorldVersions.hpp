#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace talvora {

class SampleWorld;

// Checksums that tell whether client and server have the same tables and map layouts.
struct WorldVersions {
  WorldVersions() = default;
  explicit WorldVersions(const SampleWorld& world);

  std::map<std::int32_t, std::string> Tables;  // by the table's message id
  std::map<std::int32_t, std::string> Maps;    // by map id
  std::string TablesChecksum, MapsChecksum;    // of all tables, and of all maps
};

}  // namespace talvora
