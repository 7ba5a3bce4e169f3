#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/world/layout/MapObjectType.hpp"
#include "engine/base/Math.hpp"

namespace talvora {

class NavObstacle;
class Object;

// Names of objects that mean something to the game.
namespace LayoutNames {

inline constexpr const char* Root = "Map";
inline constexpr const char* Waypoint = "Waypoint";  // below a group; it holds the markers of its patrol
inline constexpr const char* Marker = "Sphere";      // its position is one of the world

}  // namespace LayoutNames

struct TemplateInfo {
  std::int32_t Index = 0;
  std::string Name;
  std::string Path;
  MapObjectType Type = MapObjectType::NONE;
  bool operator==(const TemplateInfo&) const = default;
};

struct LightMapInfo {
  std::int32_t Id = 0;  // the place of its renderer among those of the object
  std::string ObjectName;
  std::int32_t LightMapIndex = 0;
  Vec4 TilingOffset{0};
};

// What a cloud keeps closed.
struct BushObstacleInfo {
  std::int32_t Shape = 0;  // a NavObstacleShape
  Vec3 Center{0}, Size{0};
  bool Carve = false;
  // Only of one that carves.
  float MoveThreshold = 0, TimeToStationary = 0;
  bool CarveOnlyStationary = false;
};

// One placed object of a layout.
struct ObjectInfo {
  static constexpr std::int32_t EmptyObject = -1, NoObject = -2;  // in the place of a template's index

  std::int32_t Index = 0;
  std::int64_t UniqueId = 0;  // 0 for none
  std::int32_t ResourceId = 0;
  std::string Name;
  MapObjectType Type = MapObjectType::NONE;
  std::int32_t TemplateIndex = EmptyObject;
  std::int32_t ParentIndex = -1;
  std::int32_t ChildCount = 0;
  Vec3 Position{0};  // below the parent
  Quat Rotation{1, 0, 0, 0};
  Vec3 Scale{1};
  bool ActiveSelf = false;
  float ColliderRadius = 0;       // 0 leaves the template's
  std::string EventActionTarget;  // "null" stands for a target without a name
  std::vector<LightMapInfo> LightMapInfos;

  std::int32_t MasterId = 0;        // of a group, a monster, a character or a cloud
  std::int64_t ParentUniqueId = 0;  // of a monster: its group
  std::vector<Vec3> Waypoints;      // of a group that patrols
  std::int32_t UniqueIndex = 0;     // two warps with the same one lead to each other
  bool WarpActivate = false;
  Vec3 FishingPoint{0};
  std::optional<BushObstacleInfo> BushObstacle;

  bool IsUsedByServer() const;
  void AddLightMapInfo(LightMapInfo info);  // the first of an id stays
  const LightMapInfo* GetLightMapInfo(std::int32_t id) const;

  // Between the record and an object of a scene.
  void SetTransform(const Object& object);
  void AddLightMapInfos(const Object& object);
  void AddBushObstacleInfo(const NavObstacle& obstacle);
  void ApplyLightMaps(Object& object) const;
  void ApplyBushObstacle(NavObstacle& obstacle) const;
};

}  // namespace talvora
