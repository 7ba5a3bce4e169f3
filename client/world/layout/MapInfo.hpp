#pragma once

#include <map>
#include <stdexcept>
#include <string_view>

#include "client/world/layout/ObjectInfo.hpp"

namespace talvora {

// Thrown if a map can't be built because its layout is invalid.
class LayoutError : public std::runtime_error {
  using std::runtime_error::runtime_error;
};

// The layout of a map or dungeon: its templates and its objects, which are accessed by index. An invalid index throws a
// LayoutError.
class MapInfo {
 public:
  std::int32_t Index = 0;  // the map's id
  std::string MapName;
  std::string WorldName;  // folder for saving the layout
  std::string Version;
  std::string AssetPath;

  // Creates a unique id from the object's position if it has none and its type needs one. If two objects have the same
  // id, the id refers to the first.
  void AddObject(ObjectInfo object);
  const std::vector<ObjectInfo>& GetObjects() const { return objects_; }
  const ObjectInfo& GetObjectInfo(std::int32_t position) const;
  const ObjectInfo* GetObjectInfoOfId(std::int64_t uniqueId) const;
  void ReplaceObjectInfo(ObjectInfo object);  // replaces the object that has the same index
  // Leaves an empty entry, so that the indices of the other objects don't change.
  void RemoveObjectInfo(std::int32_t position);

  // Ignores duplicates, and templates without a path.
  void AddTemplateInfo(TemplateInfo info);
  const std::vector<TemplateInfo>& GetTemplates() const { return templates_; }
  const TemplateInfo& GetTemplateInfo(std::int32_t position) const;
  TemplateInfo GetTemplateInfo(std::string_view path) const;   // empty if not found
  std::int32_t GetTemplateIndex(std::string_view name) const;  // -1 if not found
  void ReplaceTemplateInfo(TemplateInfo info);                 // replaces the template that has the same index

  // Returns the asset folder for the map's templates of a type, such as "World/.../Prefab/MAP_TREE/".
  std::string GetTemplateFolder(MapObjectType type) const;

  // Throws a LayoutError if an index is invalid or an object is its own ancestor.
  void Check() const;
  void Clear();

  // Joins the first five digits of each coordinate, without signs. Different positions can therefore have the same id.
  static std::string CreateUniqueId(Vec3 position);

 private:
  std::vector<ObjectInfo> objects_;
  std::vector<TemplateInfo> templates_;
  std::map<std::int64_t, std::int32_t> indexById_;
};

// Throws a LayoutError if the text isn't a valid 64-bit number.
std::int64_t ParseUniqueId(std::string_view digits);

// Converts a file's path in the project into the name of its asset.
std::string AssetNameOf(std::string_view path);

}  // namespace talvora
