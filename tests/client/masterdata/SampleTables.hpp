#pragma once

#include "client/masterdata/MasterData.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "content/world/SampleWorld.hpp"

namespace talvora {

// The tests of any module may use these: name content/world among the module's TEST_USES.
inline std::filesystem::path sampleWorldFolder() {
  std::filesystem::path folder = TALVORA_TEST_DATA;
  while (!exists(folder / "content/world/schema.txt") && folder.has_relative_path()) folder = folder.parent_path();
  return folder / "content/world";
}

inline const SampleWorld& sampleWorld() {
  static const SampleWorld world = SampleWorld::load(sampleWorldFolder());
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
