#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/world/layout/MapObjectType.hpp"
#include "engine/base/Math.hpp"

namespace talvora {

class NavObstacle;
class Object;

// Names of objects that have a special meaning.
namespace LayoutNames {

inline constexpr const char* Root = "Map";
inline constexpr const char* Waypoint = "Waypoint";  // parent of the markers for a group's patrol
inline constexpr const char* Marker = "Sphere";      // a point of a patrol, in world coordinates

}  // namespace LayoutNames

struct TemplateInfo {
  std::int32_t Index = 0;
  std::string Name;
  std::string Path;
  MapObjectType Type = MapObjectType::NONE;
  bool operator==(const TemplateInfo&) const = default;
};

struct LightMapInfo {
  std::int32_t Id = 0;  // index among the object's renderers
  std::string ObjectName;
  std::int32_t LightMapIndex = 0;
  Vec4 TilingOffset{0};
};

// The obstacle that keeps carts out of a cloud.
struct BushObstacleInfo {
  std::int32_t Shape = 0;  // a NavObstacleShape
  Vec3 Center{0}, Size{0};
  bool Carve = false;
  // Only used if Carve is true.
  float MoveThreshold = 0, TimeToStationary = 0;
  bool CarveOnlyStationary = false;
};

// An object in a map's layout. TemplateIndex and ParentIndex refer to the templates and objects of the MapInfo.
struct ObjectInfo {
  // Special values of TemplateIndex, for an object without a model and for a removed object.
  static constexpr std::int32_t EmptyObject = -1, NoObject = -2;

  std::int32_t Index = 0;
  std::int64_t UniqueId = 0;  // 0 if the object has none
  std::int32_t ResourceId = 0;
  std::string Name;
  MapObjectType Type = MapObjectType::NONE;
  std::int32_t TemplateIndex = EmptyObject;
  std::int32_t ParentIndex = -1;
  std::int32_t ChildCount = 0;
  Vec3 Position{0};  // relative to the parent
  Quat Rotation{1, 0, 0, 0};
  Vec3 Scale{1};
  bool ActiveSelf = false;
  float ColliderRadius = 0;       // 0 keeps the template's radius
  std::string EventActionTarget;  // name that scripts use for the object; empty for none, "null" for an empty name
  std::vector<LightMapInfo> LightMapInfos;

  std::int32_t MasterId = 0;        // id in the table of groups, monsters, characters or bushes
  std::int64_t ParentUniqueId = 0;  // id of a monster's group
  std::vector<Vec3> Waypoints;      // way points of a group's patrol
  std::int32_t UniqueIndex = 0;     // connects the two warps of a pair
  bool WarpActivate = false;
  Vec3 FishingPoint{0};
  std::optional<BushObstacleInfo> BushObstacle;

  bool IsUsedByServer() const;
  void AddLightMapInfo(LightMapInfo info);  // ignores an id that already exists
  const LightMapInfo* GetLightMapInfo(std::int32_t id) const;

  // The Set and Add functions read values from an object in the scene. The Apply functions write them back.
  void SetTransform(const Object& object);
  void AddLightMapInfos(const Object& object);
  void AddBushObstacleInfo(const NavObstacle& obstacle);
  void ApplyLightMaps(Object& object) const;
  void ApplyBushObstacle(NavObstacle& obstacle) const;
};

}  // namespace talvora
