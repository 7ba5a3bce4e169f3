/*
 * Gives the game's code read access to map data that arrives as Master_ messages. MapRow and
 * MapResourceRow are each built from one message row, and MapTables keeps such rows, together with
 * the map layouts, in lookups for its getters. Loading goes through the three Set methods; reading
 * goes by map id, by scene name or, for resources, by map id and resource kind together. Readers
 * get the tables from MapRows(), whose const reference leaves them only the const getters.
 */
#pragma once

#include "client/masterdata/MapObjectComposition.hpp"
#include "client/masterdata/RowKinds.hpp"

namespace talvora {

// Forward declarations are enough here, even for Master_Map, which is passed by value, because a
// function declaration may name an incomplete type. Code that calls or defines
// SetMapObjectCompositionData needs the full type.
struct Master_Map;
struct Master_MapResourceObject;
struct Master_MapResourceObjects;
struct Master_WorldMap;
struct Master_WorldMaps;

// A kind of resource on a map.
class MapResourceRow {
 public:
  explicit MapResourceRow(const Master_MapResourceObject& row);

  std::int32_t GetMapId() const { return mapId_; }
  MapResourceSort GetSort() const { return sort_; }
  // LocalisedText runs on each call, so name_ holds its input, not the text to show.
  std::string GetName() const { return LocalisedText(name_); }
  ItemGroupKind GetItemGroupId() const { return itemGroupId_; }
  std::int32_t GetGatherSecondsTimeLevel1() const { return gatherSecondsTimeLevel1_; }
  std::int32_t GetGatherSecondsTime() const { return gatherSecondsTime_; }
  std::int32_t GetRegenSecondsTime() const { return regenSecondsTime_; }
  std::int32_t GetGatherItemId() const { return gatherItemId_; }
  std::int32_t GetGatherItemCount() const { return gatherItemCount_; }
  std::int32_t GetGatherExp() const { return gatherExp_; }
  std::int32_t GetRandomBoxId() const { return randomBoxId_; }

 private:
  std::int32_t mapId_;
  MapResourceSort sort_;
  std::string name_;
  ItemGroupKind itemGroupId_;
  Masked<std::int32_t> gatherSecondsTimeLevel1_;
  Masked<std::int32_t> gatherSecondsTime_;
  Masked<std::int32_t> regenSecondsTime_;
  Masked<std::int32_t> gatherItemId_;
  Masked<std::int32_t> gatherItemCount_;
  Masked<std::int32_t> gatherExp_;
  Masked<std::int32_t> randomBoxId_;
};

class MapRow {
 public:
  // Min equals Town and Max is one past Exploration, so a loop from Min up to but not including
  // Max visits 0 and 1. Min and Town can't both be cases of one switch, as both are 0.
  enum class Sort : std::int32_t { Town = 0, Exploration = 1, Max = 2, Min = 0 };

  explicit MapRow(const Master_WorldMap& row);

  Masked<std::int32_t> Worker01;
  Masked<std::int32_t> Worker02;
  Masked<std::int32_t> Worker03;
  Masked<std::int32_t> Worker04;
  Masked<std::int32_t> Worker05;
  Masked<std::int32_t> Worker06;
  Masked<std::int32_t> Worker01_RewardId;
  Masked<std::int32_t> Worker02_RewardId;
  Masked<std::int32_t> Worker03_RewardId;
  Masked<std::int32_t> Worker04_RewardId;
  Masked<std::int32_t> Worker05_RewardId;
  Masked<std::int32_t> Worker06_RewardId;
  float ItemDropRatio;
  Masked<std::int32_t> DropItemId;
  Masked<std::int32_t> BattleCount;
  Masked<std::int32_t> Autoplay_BirdConsume;
  Masked<std::int32_t> Autoplay_BirdLevelFactor;
  Masked<std::int32_t> BattleRewardCount;
  bool Complete_Active;

  std::int32_t GetId() const { return id_; }
  bool IsActive() const { return isActive_; }
  Sort GetSort() const { return sort_; }
  std::int32_t GetOpenLevel() const { return openLevel_; }
  std::int32_t GetAvailableResourceCount() const { return static_cast<std::int32_t>(availableResources_.size()); }
  // The index must be from 0 to GetAvailableResourceCount() - 1. With three resources, 0 to 2
  // work; 3 makes at() throw std::out_of_range, and so does -1, which turns into a huge unsigned
  // index.
  MapResourceSort GetAvailableResource(std::int32_t index) const { return availableResources_.at(index); }
  float GetCameraScrollLimitDepthLeft() const { return cameraScrollLimitDepthLeft_; }
  float GetCameraScrollLimitDepthRight() const { return cameraScrollLimitDepthRight_; }
  float GetCameraScrollLimitDepthTop() const { return cameraScrollLimitDepthTop_; }
  float GetCameraScrollLimitDepthBottom() const { return cameraScrollLimitDepthBottom_; }
  std::int32_t GetRandomBoxCount() const { return randomBoxCount_; }
  std::int32_t GetRandomBoxRegenSecondsTime() const { return randomBoxRegenSecondsTime_; }
  std::string GetName() const { return LocalisedText(name_); }
  // Returns a reference into the row, so it must not be used after the row is gone. GetName
  // returns a new string instead.
  const std::string& GetWorldName() const { return worldName_; }
  const std::string& GetResourceName() const { return resourceName_; }

 private:
  Masked<std::int32_t> id_;
  bool isActive_;
  Sort sort_;
  Masked<std::int32_t> openLevel_;
  std::vector<MapResourceSort> availableResources_;
  float cameraScrollLimitDepthLeft_;
  float cameraScrollLimitDepthRight_;
  float cameraScrollLimitDepthTop_;
  float cameraScrollLimitDepthBottom_;
  Masked<std::int32_t> randomBoxCount_;
  Masked<std::int32_t> randomBoxRegenSecondsTime_;
  std::string name_;
  std::string worldName_;
  std::string resourceName_;
};

// The maps of the home village and of the cart trips, their resources, and their layouts.
class MapTables {
 public:
  void SetMapData(const Master_WorldMaps& table);
  void SetMapObjectResourceData(const Master_MapResourceObjects& table);
  // Adds the layout of a map or dungeon, and takes ownership of its objects.
  void SetMapObjectCompositionData(Master_Map layout);

  RowPtr<MapRow> GetMap(std::int32_t id) const { return maps_.Get(id); }
  std::int32_t GetMapCount() const { return static_cast<std::int32_t>(maps_.Size()); }
  const RowList<MapRow>& GetMapList() const { return mapList_; }
  // Empty if there is no such map.
  std::string GetWorldName(const std::string& sceneName) const { return worldNamesByScene_.Get(sceneName); }
  std::string GetWorldName(std::int32_t id) const;
  std::int32_t GetMapMyVillageId() const;
  RowPtr<MapObjectComposition> GetMapObjectComposition(std::int32_t id) const { return compositions_.Get(id); }
  const RowList<MapObjectComposition>& GetMapObjectCompositionList() const { return compositionList_; }
  std::string GetMapVersion(std::int32_t id) const;
  RowPtr<MapResourceRow> GetMapObjectResource(std::int32_t mapId, MapResourceSort sort) const {
    // The braces build the pair that is the map's key, map id first. Both parts must match, so the
    // same resource kind on two maps means two separate rows.
    return mapObjectResources_.Get({mapId, sort});
  }

 protected:
  void InitMaps();

 private:
  OrderedMap<std::int32_t, RowPtr<MapRow>> maps_;
  RowList<MapRow> mapList_;
  OrderedMap<std::string, std::string> worldNamesByScene_;
  // Being mutable, this can be written even by const methods, so a const MapTables is not by
  // itself a promise that its state stays unchanged between threads.
  mutable std::int32_t myVillageId_ = 0;
  OrderedMap<std::int32_t, RowPtr<MapObjectComposition>> compositions_;
  RowList<MapObjectComposition> compositionList_;
  OrderedMap<std::pair<std::int32_t, MapResourceSort>, RowPtr<MapResourceRow>> mapObjectResources_;
};

const MapTables& MapRows();

}  // namespace talvora
