#pragma once

#include "client/masterdata/MasterData.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "content/world/SampleWorld.hpp"

namespace talvora {

inline const SampleWorld& sampleWorld() {
  static const SampleWorld world =
      SampleWorld::load(std::filesystem::path(TALVORA_TEST_DATA).parent_path() / "../../../content/world");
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
