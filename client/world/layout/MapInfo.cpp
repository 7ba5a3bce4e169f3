/*
 * Holds a map's objects and templates in lists and finds objects by unique id through indexById_.
 * Links between objects are positions in the list, so entries are replaced or blanked but never
 * removed one by one. AddObject doesn't verify positions; Check does so once everything has been
 * added. Lookups by position throw a LayoutError if it is out of range, while searches by id, path
 * or name return a null, default or -1 result.
 */
#include "client/world/layout/MapInfo.hpp"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "engine/base/ParseNumber.hpp"

namespace talvora {
namespace {

constexpr std::size_t DigitsOfCoordinate = 5;

template <class List>
auto& EntryAt(List& list, std::int32_t position) {
  // Negative positions are caught before the cast, which would turn them into huge numbers.
  if (position < 0 || position >= std::ssize(list))
    throw LayoutError("has the invalid index " + std::to_string(position));
  return list[static_cast<std::size_t>(position)];
}

// Objects of the listed types keep the id 0 and so can't be found by id.
bool GetsGeneratedId(MapObjectType type) {
  using enum MapObjectType;
  constexpr MapObjectType Nameless[]{
      NONE, MAP_TERRAIN, MAP_BUSH_PARTICLE, MAP_BUSH_OBSTACLE, BATTLE_WAYPOINT, BATTLE_RANGEMARK, BATTLE_PRISON};
  return std::ranges::find(Nameless, type) == std::end(Nameless);
}

}  // namespace

void MapInfo::AddObject(ObjectInfo object) {
  if (object.UniqueId == 0 && GetsGeneratedId(object.Type))
    object.UniqueId = ParseUniqueId(std::to_string(Index) + CreateUniqueId(object.Position));
  if (object.UniqueId != 0) {
    // If an id occurs twice, the first object keeps it. The second is still added to the list.
    indexById_.try_emplace(object.UniqueId, object.Index);
    if (IsResource(object.Type)) object.ResourceId = ResourceSortOf(object.Type);
  }
  objects_.push_back(std::move(object));
}

const ObjectInfo& MapInfo::GetObjectInfo(std::int32_t position) const { return EntryAt(objects_, position); }

const ObjectInfo* MapInfo::GetObjectInfoOfId(std::int64_t uniqueId) const {
  const auto found = indexById_.find(uniqueId);
  return found == indexById_.end() ? nullptr : &GetObjectInfo(found->second);
}

// Leaves indexById_ unchanged, so the new object should have the same id as the old one.
void MapInfo::ReplaceObjectInfo(ObjectInfo object) {
  ObjectInfo& entry = EntryAt(objects_, object.Index);
  entry = std::move(object);
}

// Puts an empty object in the place, so that later objects keep their positions and the links to
// them stay right.
void MapInfo::RemoveObjectInfo(std::int32_t position) {
  std::erase_if(indexById_, [position](const auto& entry) { return entry.second == position; });
  ObjectInfo empty;
  empty.Index = position;
  empty.TemplateIndex = ObjectInfo::NoObject;
  ReplaceObjectInfo(std::move(empty));
}

void MapInfo::AddTemplateInfo(TemplateInfo info) {
  // Templates without a path and exact duplicates are dropped silently.
  if (!info.Path.empty() && std::ranges::find(templates_, info) == templates_.end())
    templates_.push_back(std::move(info));
}

const TemplateInfo& MapInfo::GetTemplateInfo(std::int32_t position) const { return EntryAt(templates_, position); }

// Returns a copy, so that an unknown path can give a default TemplateInfo.
TemplateInfo MapInfo::GetTemplateInfo(std::string_view path) const {
  const auto found = std::ranges::find(templates_, path, &TemplateInfo::Path);
  return found == templates_.end() ? TemplateInfo() : *found;
}

std::int32_t MapInfo::GetTemplateIndex(std::string_view name) const {
  const auto found = std::ranges::find(templates_, name, &TemplateInfo::Name);
  return found == templates_.end() ? -1 : found->Index;
}

void MapInfo::ReplaceTemplateInfo(TemplateInfo info) {
  TemplateInfo& entry = EntryAt(templates_, info.Index);
  entry = std::move(info);
}

std::string MapInfo::GetTemplateFolder(MapObjectType type) const {
  return AssetNameOf(AssetPath) + "/Prefab/" + NameOf(type) + "/";
}

// Confirms that each Index equals its position, that template links exist and that parent chains
// end. If objects 3 and 4 are each other's parent, the count of ancestors exceeds the number of
// objects and the loop throws instead of running forever.
void MapInfo::Check() const {
  for (std::int32_t position = 0; const ObjectInfo& object : objects_) {
    if (object.Index != position++) throw LayoutError("has a wrong index for " + object.Name);
    if (object.TemplateIndex != ObjectInfo::EmptyObject && object.TemplateIndex != ObjectInfo::NoObject)
      GetTemplateInfo(object.TemplateIndex);
    std::size_t ancestors = 0;
    for (std::int32_t parent = object.ParentIndex; parent >= 0; parent = GetObjectInfo(parent).ParentIndex)
      if (++ancestors > objects_.size()) throw LayoutError("makes " + object.Name + " its own ancestor");
  }
}

void MapInfo::Clear() {
  objects_.clear();
  templates_.clear();
  indexById_.clear();
}

std::string MapInfo::CreateUniqueId(Vec3 position) {
  std::string code;
  for (const float coordinate : {position.x, position.y, position.z}) {
    char digits[48];
    std::snprintf(digits, sizeof digits, "%05.0f", std::round(std::abs(coordinate) * 10000));
    code.append(digits, DigitsOfCoordinate);
  }
  return code;
}

std::int64_t ParseUniqueId(std::string_view digits) {
  if (const auto id = parseNumber<std::int64_t>(digits)) return *id;
  throw LayoutError("has the invalid id " + std::string(digits));
}

// "Assets/ResourcesForBundle/World/A.prefab" becomes "World/A". Without the root folder, only the
// part from the first dot on is removed.
std::string AssetNameOf(std::string_view path) {
  constexpr std::string_view Root = "ResourcesForBundle/";
  if (const std::size_t root = path.find(Root); root != std::string_view::npos) path.remove_prefix(root + Root.size());
  return std::string(path.substr(0, path.find('.')));
}

}  // namespace talvora
