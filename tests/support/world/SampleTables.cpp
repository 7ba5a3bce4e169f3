/*
 * Loads one sample world on first use and feeds its tables, then its layouts, into the
 * `MasterData` singleton.
 */
#include "tests/support/world/SampleTables.hpp"

#include "client/masterdata/MasterData.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "tests/support/TestPaths.hpp"

namespace talvora {

const SampleWorld& sampleWorld() {
  // Later calls reuse this object; if loading throws, the next call tries again.
  static const SampleWorld world = SampleWorld::load(TestPaths::World());
  return world;
}

void loadSampleTables() {
  MasterData& data = MasterData::Instance();
  data.Load([](std::string_view name) { return sampleWorld().table(name); });
  for (const int id : sampleWorld().layoutIds()) data.SetMapObjectCompositionData(*sampleWorld().layout(id));
}

}  // namespace talvora
