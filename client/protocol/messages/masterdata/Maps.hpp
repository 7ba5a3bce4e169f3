#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct Master_MapObjectPrefab final : XDR::Message<Master_MapObjectPrefab, 134434378> {
  std::int32_t Index{};
  std::string Name;
  std::int32_t TypeNo{};
  std::string TypeName;
  std::string PrefabPath;
  XDR_FIELDS(Index, Name, TypeNo, TypeName, PrefabPath)
};

struct Master_LightMapInfo final : XDR::Message<Master_LightMapInfo, 170417322> {
  std::int32_t LightMapInfoId{};
  std::string ObjectName;
  std::int32_t LightMapIndex{};
  std::string TilingOffset;
  XDR_FIELDS(LightMapInfoId, ObjectName, LightMapIndex, TilingOffset)
};

struct Master_MapObject final : XDR::Message<Master_MapObject, 102233290> {
  std::int32_t Index{};
  std::int64_t ID{};
  bool ServerUse{};
  std::int32_t ResourceId{};
  std::string Name;
  std::int32_t TypeNo{};
  std::int32_t PrefabIndex{};  // Master_MapObjectPrefab::Index
  std::string Position;
  std::string Rotation;  // Euler angles in degrees, as text
  std::string Scale;
  std::string FishingPoint;
  bool ActiveSelf{};
  std::int32_t PerentIndex{};  // Index of the parent object
  std::int64_t ParentUniqueID{};
  std::int32_t ChildCount{};
  float ColliderRadius{};
  std::int32_t MasterId{};
  std::int32_t MapIndex{};
  std::vector<Master_LightMapInfo> LightMapInfos;
  XDR_FIELDS(Index, ID, ServerUse, ResourceId, Name, TypeNo, PrefabIndex, Position, Rotation, Scale, FishingPoint,
             ActiveSelf, PerentIndex, ParentUniqueID, ChildCount, ColliderRadius, MasterId, MapIndex, LightMapInfos)
};

struct Master_Map final : XDR::Message<Master_Map, 65546362> {
  std::int32_t Index{};  // id of the world map or dungeon
  std::string MapName;
  std::int32_t ZoneCount{};
  std::string LightMap;
  std::string Version;
  std::string AssetPath;
  std::vector<Master_MapObjectPrefab> Prefabs;
  std::vector<Master_MapObject> Objects;
  XDR_FIELDS(Index, MapName, ZoneCount, LightMap, Version, AssetPath, Prefabs, Objects)
};

struct MapMasterDataResponse final : XDR::Message<MapMasterDataResponse, 164016890> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t MapIndex{};
  std::string Version;
  Master_Map Data;
  XDR_FIELDS(ResultCode, ErrorMessage, MapIndex, Version, Data)
};

struct MapMasterDataRequest final : XDR::Message<MapMasterDataRequest, 195719066> {
  using Response = MapMasterDataResponse;
  std::int32_t MapIndex{};
  std::string Version;
  XDR_FIELDS(MapIndex, Version)
};

struct Master_MapResourceObject final : XDR::Message<Master_MapResourceObject, 232572922> {
  std::int32_t MapId{};
  std::int32_t MapObjectResourceId{};
  std::string MapObjectResourceName;
  std::int32_t ItemGroupId{};
  std::int32_t MapObjectGatherTime_Normal_Level01{};
  std::int32_t MapObjectGatherTime_Normal{};
  std::int32_t MapObjectRegenTime{};  // seconds
  std::int32_t ItemId_Normal{};
  std::int32_t ItemGatherVol_Normal{};
  std::int32_t RandomBoxId{};
  std::int32_t RewardExp{};
  XDR_FIELDS(MapId, MapObjectResourceId, MapObjectResourceName, ItemGroupId, MapObjectGatherTime_Normal_Level01,
             MapObjectGatherTime_Normal, MapObjectRegenTime, ItemId_Normal, ItemGatherVol_Normal, RandomBoxId,
             RewardExp)
};

struct Master_MapResourceObjects final : XDR::Message<Master_MapResourceObjects, 131524010> {
  std::vector<Master_MapResourceObject> Data;
  XDR_FIELDS(Data)
};

struct ResourceMasterDataResponse final : XDR::Message<ResourceMasterDataResponse, 222373050> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_MapResourceObjects Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct ResourceMasterDataRequest final : XDR::Message<ResourceMasterDataRequest, 160251002> {
  using Response = ResourceMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

}  // namespace talvora
