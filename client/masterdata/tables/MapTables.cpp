/*
 * Loads the maps, the resources found on them and the layouts of their objects, and answers
 * questions about a map by its id. Maps and layouts are each kept twice, in a map for lookup by id
 * and in a list, and both must receive the same entries. Maps and resources arrive as whole
 * tables, whereas layouts are added one by one. Conflicting scenes or layouts end the load with a
 * MasterDataError.
 */
#include "client/masterdata/tables/MapTables.hpp"

#include "client/masterdata/TableRows.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "client/protocol/messages/masterdata/Tutorials.hpp"

namespace talvora {

MapResourceRow::MapResourceRow(const Master_MapResourceObject& row)
    : mapId_(row.MapId),
      sort_{row.MapObjectResourceId},
      name_(row.MapObjectResourceName),
      itemGroupId_{row.ItemGroupId},
      gatherSecondsTimeLevel1_(row.MapObjectGatherTime_Normal_Level01),
      gatherSecondsTime_(row.MapObjectGatherTime_Normal),
      regenSecondsTime_(row.MapObjectRegenTime),
      gatherItemId_(row.ItemId_Normal),
      gatherItemCount_(row.ItemGatherVol_Normal),
      gatherExp_(row.RewardExp),
      randomBoxId_(row.RandomBoxId) {}

MapRow::MapRow(const Master_WorldMap& row)
    : Worker01(row.Worker01),
      Worker02(row.Worker02),
      Worker03(row.Worker03),
      Worker04(row.Worker04),
      Worker05(row.Worker05),
      Worker06(row.Worker06),
      Worker01_RewardId(row.Worker01_RewardId),
      Worker02_RewardId(row.Worker02_RewardId),
      Worker03_RewardId(row.Worker03_RewardId),
      Worker04_RewardId(row.Worker04_RewardId),
      Worker05_RewardId(row.Worker05_RewardId),
      Worker06_RewardId(row.Worker06_RewardId),
      ItemDropRatio(row.ItemDropRatio),
      DropItemId(row.DropItemId),
      BattleCount(row.BattleCount),
      Autoplay_BirdConsume(row.Autoplay_BirdsConsume),
      Autoplay_BirdLevelFactor(row.Autoplay_BirdsLevelFactor),
      BattleRewardCount(row.BattleRewardCount),
      Complete_Active(row.Complete_Active > 0),
      id_(row.MapId),
      isActive_(row.MapActive == 1),
      sort_{row.MapType},
      openLevel_(row.MapOpenLevel),
      cameraScrollLimitDepthLeft_(row.ScrollLimitLeft),
      cameraScrollLimitDepthRight_(row.ScrollLimitRight),
      cameraScrollLimitDepthTop_(row.ScrollLimitTop),
      cameraScrollLimitDepthBottom_(row.ScrollLimitBottom),
      randomBoxCount_(row.RandomBoxMax),
      randomBoxRegenSecondsTime_(row.RandomBoxRegenTime),
      name_(row.MapName),
      worldName_(row.MapWorldName),
      resourceName_(row.MapResourceName) {
  // A 0 marks an unused slot and is left out, so the columns 3, 0, 5, 0 give a list of two
  // resources, 3 and 5.
  for (const std::int32_t resource :
       {row.ResourceAvailable1, row.ResourceAvailable2, row.ResourceAvailable3, row.ResourceAvailable4}) {
    if (resource != 0) availableResources_.push_back(MapResourceSort{resource});
  }
}

void MapTables::InitMaps() {
  maps_.Clear();
  mapList_.clear();
  worldNamesByScene_.Clear();
  compositions_.Clear();
  compositionList_.clear();
  mapObjectResources_.Clear();
}

void MapTables::SetMapData(const Master_WorldMaps& table) {
  maps_.Clear();
  mapList_.clear();
  for (const Master_WorldMap& row : table.Data) {
    const auto map = AddRow<Rows::First>(maps_, row.MapId, row);
    // AddRow can return null instead of a row. Such rows must stay out of mapList_ too, or it
    // would differ from maps_.
    if (!map) continue;
    // The scene name is the key here, so two maps that share a scene are rejected even if their
    // ids differ.
    if (!worldNamesByScene_.Add(map->GetResourceName(), map->GetWorldName())) {
      throw MasterDataError("has two maps with the scene " + map->GetResourceName());
    }
    mapList_.push_back(map);
  }
}

void MapTables::SetMapObjectResourceData(const Master_MapResourceObjects& table) {
  mapObjectResources_.Clear();
  for (const Master_MapResourceObject& row : table.Data) {
    // The key combines map and resource, because the same resource can occur on several maps with
    // its own times and yields.
    AddRow<Rows::Unique>(mapObjectResources_, {row.MapId, MapResourceSort{row.MapObjectResourceId}}, row);
  }
}

void MapTables::SetMapObjectCompositionData(Master_Map layout) {
  // Has to be read before the next line moves the layout away.
  const std::int32_t id = layout.Index;
  const auto composition = std::make_shared<const MapObjectComposition>(std::move(layout));
  // Throws before the list is touched, so a duplicate layout ends up in neither container.
  if (!compositions_.Add(id, composition)) throw MasterDataError("has two layouts for the same map");
  compositionList_.push_back(composition);
}

// An unknown map gives an empty string.
std::string MapTables::GetWorldName(std::int32_t id) const {
  const auto map = GetMap(id);
  return map ? map->GetWorldName() : std::string();
}

// Finds the first map of the sort Town and remembers its id, so later calls skip the search. A
// stored value of 0 or less means that nothing is remembered yet. If maps are loaded but none is a
// town, the usual id 1 is remembered.
std::int32_t MapTables::GetMapMyVillageId() const {
  if (myVillageId_ > 0) return myVillageId_;
  constexpr std::int32_t UsualId = 1;
  if (mapList_.empty()) return UsualId;  // not cached, because the maps aren't loaded yet
  const auto town = FindFirstRow(mapList_, [](const MapRow& map) { return map.GetSort() == MapRow::Sort::Town; });
  return myVillageId_ = town ? town->GetId() : UsualId;
}

std::string MapTables::GetMapVersion(std::int32_t id) const {
  const auto composition = GetMapObjectComposition(id);
  return composition ? composition->GetVersion() : std::string();
}

}  // namespace talvora
