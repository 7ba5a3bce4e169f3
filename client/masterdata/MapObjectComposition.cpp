#include "client/masterdata/MapObjectComposition.hpp"

#include <algorithm>

#include "client/masterdata/ColumnText.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"

namespace talvora {

MapObjectComposition::MapObjectComposition(Master_Map layout)
    : layout_(std::make_unique<const Master_Map>(std::move(layout))), id_(layout_->Index) {
  for (const Master_MapObject& object : layout_->Objects) {
    if (Index(object) && !objects_.Add(object.ID, &object)) throw MasterDataError("contains an object twice");
  }
}

MapObjectComposition::~MapObjectComposition() = default;

const std::string& MapObjectComposition::GetVersion() const { return layout_->Version; }
const std::string& MapObjectComposition::GetName() const { return layout_->MapName; }
const std::string& MapObjectComposition::GetResourceName() const { return layout_->AssetPath; }

bool MapObjectComposition::Index(const Master_MapObject& object) {
  constexpr std::int32_t FirstResource = 2, LastResource = 7, Monster = 100, MonsterGroup = 102, QuestNpc = 200;
  if (object.TypeNo >= FirstResource && object.TypeNo <= LastResource) {
    AddResource(object.ID, MapResourceSort{object.ResourceId});
    return true;
  }
  switch (object.TypeNo) {
    case Monster:
      AddMonster(object.ParentUniqueID, object.ID, object.MasterId);
      return true;
    case MonsterGroup:
      monsterGroups_.Add(object.ID, object.MasterId);
      return true;
    case QuestNpc:
      if (!npcs_.Add(object.MasterId, object.ID)) throw MasterDataError("contains a quest character twice");
      return true;
    default:
      return false;
  }
}

void MapObjectComposition::AddResource(std::int64_t uniqueId, MapResourceSort sort) {
  resourcesBySort_[sort].Add(uniqueId);
  resourceSorts_.Add(uniqueId, sort);
}

void MapObjectComposition::AddMonster(std::int64_t groupUniqueId, std::int64_t uniqueId, std::int32_t id) {
  std::vector<std::int64_t>& group = monstersByGroup_[groupUniqueId];
  if (std::ranges::find(group, uniqueId) != group.end()) return;
  group.push_back(uniqueId);
  if (groupsByMonster_.Add(uniqueId, groupUniqueId)) monstersById_[id].push_back(uniqueId);
}

std::int32_t MapObjectComposition::GetMonsterGroupId(std::int64_t uniqueId) const {
  const auto* id = monsterGroups_.Find(uniqueId);
  return id ? *id : -1;
}

std::int64_t MapObjectComposition::GetMonsterGroupUniqueId(std::int64_t monsterUniqueId) const {
  const auto* id = groupsByMonster_.Find(monsterUniqueId);
  return id ? *id : -1;
}

std::int64_t MapObjectComposition::GetNpcUniqueId(std::int32_t id) const {
  const auto* uniqueId = npcs_.Find(id);
  return uniqueId ? *uniqueId : -1;
}

Vec3 MapObjectComposition::GetMapObjectPosition(std::int64_t uniqueId) const {
  const Master_MapObject* object = objects_.Get(uniqueId);
  return object ? ParseOffset(object->Position, ',') : Vec3(0);
}

}  // namespace talvora
