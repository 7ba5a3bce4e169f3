#pragma once

#include <map>
#include <stdexcept>
#include <string_view>

#include "client/world/layout/ObjectInfo.hpp"

namespace talvora {

// What is wrong with a layout, of which no map can then be built.
class LayoutError : public std::runtime_error {
  using std::runtime_error::runtime_error;
};

// The layout of a map or dungeon: its templates, and the objects that are placed. Both go by their position in their
// list; one outside it is a LayoutError.
class MapInfo {
 public:
  std::int32_t Index = 0;  // the id of the map
  std::string MapName;
  std::string WorldName;  // the folder into which it is saved
  std::string Version;
  std::string AssetPath;

  // Most kinds get an id from their position if they bring none. The first object of an id keeps it.
  void AddObject(ObjectInfo object);
  const std::vector<ObjectInfo>& GetObjects() const { return objects_; }
  const ObjectInfo& GetObjectInfo(std::int32_t position) const;
  const ObjectInfo* GetObjectInfoOfId(std::int64_t uniqueId) const;
  void ReplaceObjectInfo(ObjectInfo object);  // at its own index
  // Leaves an empty entry, so that all others keep their positions.
  void RemoveObjectInfo(std::int32_t position);

  // One without a path, or equal to one that is there, is left out.
  void AddTemplateInfo(TemplateInfo info);
  const std::vector<TemplateInfo>& GetTemplates() const { return templates_; }
  const TemplateInfo& GetTemplateInfo(std::int32_t position) const;
  TemplateInfo GetTemplateInfo(std::string_view path) const;   // an empty one for none
  std::int32_t GetTemplateIndex(std::string_view name) const;  // of the first of that name; -1 for none
  void ReplaceTemplateInfo(TemplateInfo info);                 // at its own index

  // Where the map's own templates of a kind lie, as the asset manager names it: "World/.../Prefab/MAP_TREE/".
  std::string GetTemplateFolder(MapObjectType type) const;

  // Throws unless every index leads somewhere, and no object is its own ancestor.
  void Check() const;
  void Clear();

  // Five digits of each coordinate, without its sign. Places that agree in them share their code.
  static std::string CreateUniqueId(Vec3 position);

 private:
  std::vector<ObjectInfo> objects_;
  std::vector<TemplateInfo> templates_;
  std::map<std::int64_t, std::int32_t> indexById_;
};

// The whole text as a number; throws a LayoutError for anything else, and for one that is too large.
std::int64_t ParseUniqueId(std::string_view digits);

// The name by which the asset manager knows what a layout names by its place in the project.
std::string AssetNameOf(std::string_view path);

}  // namespace talvora
