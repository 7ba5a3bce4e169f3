#pragma once

#include <map>
#include <stdexcept>
#include <string_view>

#include "client/world/layout/ObjectInfo.hpp"

namespace talvora {

// Thrown if a layout is invalid. The map can't be built then.
class LayoutError : public std::runtime_error {
  using std::runtime_error::runtime_error;
};

// The layout of a map or dungeon: its templates and placed objects. Both are found by their index, and an invalid index
// throws a LayoutError.
class MapInfo {
 public:
  std::int32_t Index = 0;  // the map's id
  std::string MapName;
  std::string WorldName;  // the folder in which the layout is saved
  std::string Version;
  std::string AssetPath;

  // Objects without an id get one from their position, except for a few types. If an id occurs twice, it refers to the
  // first object.
  void AddObject(ObjectInfo object);
  const std::vector<ObjectInfo>& GetObjects() const { return objects_; }
  const ObjectInfo& GetObjectInfo(std::int32_t position) const;
  const ObjectInfo* GetObjectInfoOfId(std::int64_t uniqueId) const;
  void ReplaceObjectInfo(ObjectInfo object);  // at the object's own index
  // Leaves an empty entry, so that the other objects keep their indices.
  void RemoveObjectInfo(std::int32_t position);

  // Ignores templates without a path, and duplicates.
  void AddTemplateInfo(TemplateInfo info);
  const std::vector<TemplateInfo>& GetTemplates() const { return templates_; }
  const TemplateInfo& GetTemplateInfo(std::int32_t position) const;
  TemplateInfo GetTemplateInfo(std::string_view path) const;   // empty if not found
  std::int32_t GetTemplateIndex(std::string_view name) const;  // -1 if not found
  void ReplaceTemplateInfo(TemplateInfo info);                 // at the template's own index

  // Returns the asset folder of the map's own templates of a type, such as "World/.../Prefab/MAP_TREE/".
  std::string GetTemplateFolder(MapObjectType type) const;

  // Throws if an index is invalid, or an object is its own ancestor.
  void Check() const;
  void Clear();

  // Joins the first five digits of each coordinate, without signs. Different positions can give the same id.
  static std::string CreateUniqueId(Vec3 position);

 private:
  std::vector<ObjectInfo> objects_;
  std::vector<TemplateInfo> templates_;
  std::map<std::int64_t, std::int32_t> indexById_;
};

// Throws a LayoutError if the text isn't a valid 64-bit number.
std::int64_t ParseUniqueId(std::string_view digits);

// Converts a path in the project into an asset name.
std::string AssetNameOf(std::string_view path);

}  // namespace talvora
