/*
 * Gives state tests a running game at a fixed time, with the sample tables loaded and a village
 * handed over through SetBuildingData. The order in the constructor matters: the tables must be
 * loaded before their rows are walked to build the village. Tests then move time with pass() and
 * read outgoing requests with reported().
 */
#pragma once

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/protocol/messages/records/Village.hpp"
#include "client/protocol/transport/LazyRequestFileManager.hpp"
#include "client/state/GameData.hpp"
#include "client/state/village/BuildingState.hpp"
#include "tests/client/foundation/TestGame.hpp"
#include "tests/support/world/SampleTables.hpp"

namespace talvora {

// A player of the sample world who has just entered the game, with one building of each type.
class StateTest : public TestGame {
 protected:
  static constexpr std::int32_t Start = 1'700'000'000;

  StateTest() {
    clock->time = WallClock::Time(std::chrono::seconds(Start));
    begin();
    loadSampleTables();
    GameData::Instance().Init();
    std::vector<Proto_Building> buildings;
    for (const auto& [id, row] : BuildingRows().BuildingDatas()) {
      if (row->IsDeco() || Buildings().GetOwnBuilding(row->Type)) continue;
      Proto_Building building;
      // The list's size before the push gives the ids 1, 2, 3 and so on.
      building.UID = static_cast<std::uint16_t>(buildings.size() + 1);
      building.BuildingId = static_cast<std::uint16_t>(id);
      building.Level = 1;
      building.SlotCount = 3;
      buildings.push_back(building);
    }
    Buildings().SetBuildingData(buildings);
  }

  void pass(std::int64_t seconds) {
    // The whole step is taken in a single frame, however many seconds it covers.
    clock->time += std::chrono::seconds(seconds);
    frames(1);
  }

  // Returns the requests of this type that were reported since the last call.
  template <class Request>
  std::vector<Request> reported() {
    std::vector<Request> found;
    auto& files = LazyRequestFileManager::Instance();
    const auto name = files.MakeSendingFile();
    if (!name) return found;
    for (const MessagePtr& message : files.ReadSendingFile(*name))
      if (const auto* request = XDR::As<Request>(*message)) found.push_back(*request);
    // The file goes with all its messages, so requests of other types are lost to later calls.
    files.DeleteSendingFile(*name);
    return found;
  }
};

}  // namespace talvora
