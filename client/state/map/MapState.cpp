/*
 * Tracks the current and previous map, the time when harvested resources will have regrown, and
 * the cart's position on each map. The regrowth time only moves forward, and each advance is also
 * written to the preferences, from which it is restored.
 */
#include "client/state/map/MapState.hpp"

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/protocol/messages/records/Maps.hpp"
#include "engine/app/App.hpp"
#include "engine/base/ParseNumber.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

constexpr const char* RegenTimeKey = "AllResourceRegenCompleteTime";
constexpr std::uint64_t PiggyResourcesStayFresh = 10;  // seconds

}  // namespace

using MapInfoManager = MapState::MapInfoManager;

// Setting the same id twice makes the previous map equal to the current one.
void MapInfoManager::SetCurrentMapId(std::int32_t mapId) {
  previousMapId_ = currentMapId_;
  currentMapId_ = mapId;
  isCurrentMapDungeon_ = DungeonRows().GetDungeon(mapId) != nullptr;
}

bool MapInfoManager::IsMapMyVillage() const { return currentMapId_ == MapRows().GetMapMyVillageId(); }

bool MapInfoManager::IsPreviousMapMyVillage() const { return previousMapId_ == MapRows().GetMapMyVillageId(); }

// With an update time of 100, the data is still fresh at 110 and old from 111.
bool MapInfoManager::IsMapPiggyResourceInfoOld() const {
  return Timer::GetUnixTime() > mapPiggyResourceInfoUpdateTime_ + PiggyResourcesStayFresh;
}

void MapInfoManager::InitAllResourceRegenCompleteTime() {
  // Missing or unparsable text counts as 0, which the setter ignores because the field starts at
  // 0.
  const std::string text = App::current().preferences().getText(RegenTimeKey).value_or("");
  SetAllResourceRegenCompleteTime(parseNumber<std::int64_t>(text).value_or(0));
}

void MapInfoManager::SetAllResourceRegenCompleteTime(std::int64_t time) {
  if (time <= allResourceRegenCompleteTime_) return;
  allResourceRegenCompleteTime_ = time;
  App::current().preferences().setText(RegenTimeKey, std::to_string(time));
}

void MapInfoManager::SetCartPositions(const Proto_Maps& positions) {
  // Maps that the message leaves out must return to the origin, so all positions are reset first.
  for (auto& [id, map] : maps_) map.SetCartPosition(Vec3{0});
  for (const Proto_Map& record : positions.Maps)
    GetMapInfo(record.MapId).SetCartPosition({record.X, record.Y, record.Z});
}

}  // namespace talvora
