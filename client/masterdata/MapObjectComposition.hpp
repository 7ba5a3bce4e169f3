#pragma once

#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/RowPtr.hpp"
#include "engine/base/Math.hpp"

namespace talvora {

struct Master_Map;
struct Master_MapObject;

// The layout of a map or dungeon: resources, monsters and quest characters, by the unique ids of their objects.
class MapObjectComposition {
 public:
  explicit MapObjectComposition(Master_Map layout);
  ~MapObjectComposition();
  MapObjectComposition(const MapObjectComposition&) = delete;

  std::int32_t GetId() const { return id_; }
  const std::string& GetVersion() const;
  const std::string& GetName() const;
  const std::string& GetResourceName() const;

  MapResourceSort GetResourceSort(std::int64_t uniqueId) const { return resourceSorts_.Get(uniqueId); }
  const OrderedSet<std::int64_t>& GetResourceUniqudIdHashSet(MapResourceSort sort) const {
    return resourcesBySort_.Get(sort);
  }

  // The next three functions return -1 if nothing is found.
  std::int32_t GetMonsterGroupId(std::int64_t uniqueId) const;
  std::int64_t GetMonsterGroupUniqueId(std::int64_t monsterUniqueId) const;
  std::int64_t GetNpcUniqueId(std::int32_t id) const;

  const OrderedMap<std::int64_t, std::int32_t>& GetMonsterGroupDictionary() const { return monsterGroups_; }
  const std::vector<std::int64_t>& GetMonsterGroupMonsterUniqueIdList(std::int64_t monsterGroupUniqueId) const {
    return monstersByGroup_.Get(monsterGroupUniqueId);
  }
  const std::vector<std::int64_t>& GetMonsterUniqueIdList(std::int32_t monsterId) const {
    return monstersById_.Get(monsterId);
  }

  const OrderedMap<std::int64_t, const Master_MapObject*>& GetMapObjectDictionary() const { return objects_; }
  // Returns the origin if there is no such object.
  Vec3 GetMapObjectPosition(std::int64_t uniqueId) const;

 private:
  // Adds the object to the lookup tables below. Returns false if the game doesn't use this kind of object.
  bool Index(const Master_MapObject& object);
  void AddResource(std::int64_t uniqueId, MapResourceSort sort);
  void AddMonster(std::int64_t groupUniqueId, std::int64_t uniqueId, std::int32_t id);

  std::unique_ptr<const Master_Map> layout_;
  Masked<std::int32_t> id_;
  OrderedMap<MapResourceSort, OrderedSet<std::int64_t>> resourcesBySort_;
  OrderedMap<std::int64_t, MapResourceSort> resourceSorts_;
  OrderedMap<std::int64_t, std::int32_t> monsterGroups_;
  OrderedMap<std::int64_t, std::vector<std::int64_t>> monstersByGroup_;
  OrderedMap<std::int64_t, std::int64_t> groupsByMonster_;
  OrderedMap<std::int32_t, std::vector<std::int64_t>> monstersById_;
  OrderedMap<std::int32_t, std::int64_t> npcs_;
  OrderedMap<std::int64_t, const Master_MapObject*> objects_;
};

}  // namespace talvora
