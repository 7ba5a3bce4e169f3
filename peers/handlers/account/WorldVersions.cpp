/*
 * Computes a checksum for each table and map layout of a world, and from these one for all tables
 * and one for all maps.
 */
#include "peers/handlers/account/WorldVersions.hpp"

#include "client/masterdata/checksum/Checksum.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "pipeline/world/SampleWorld.hpp"

namespace talvora {

WorldVersions::WorldVersions(const SampleWorld& world) {
  for (const std::string& name : world.tableNames()) {
    const XDR::IMessage& table = *world.table(name);
    Tables[table.GetID()] = ComputeChecksum(table);
  }
  for (const int map : world.layoutIds()) Maps[map] = ComputeChecksum(*world.layout(map));
  // Has to come after the loops, which fill both maps.
  TablesChecksum = ComputeVersionChecksum(Tables);
  MapsChecksum = ComputeVersionChecksum(Maps);
}

}  // namespace talvora
