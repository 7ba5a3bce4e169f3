#pragma once

#include "client/masterdata/MasterData.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "pipeline/world/SampleWorld.hpp"
#include "tests/support/Places.hpp"

namespace talvora {

// The tests of any module may use these: name pipeline/world among the module's TEST_USES.
inline const SampleWorld& sampleWorld() {
  static const SampleWorld world = SampleWorld::load(Places::World());
  return world;
}

// Fills the running game's tables and layouts from the sample world, as a start-up against its server would.
inline MasterData& loadSampleTables() {
  MasterData& data = MasterData::Instance();
  data.Load([](std::string_view name) { return sampleWorld().table(name); });
  for (const int id : sampleWorld().layoutIds()) data.SetMapObjectCompositionData(*sampleWorld().layout(id));
  return data;
}

}  // namespace talvora
