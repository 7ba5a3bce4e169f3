#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/Object.hpp"

namespace talvora {

// The map's interface to a monster group. Call object.get<IMapGroup>() to get it. The monsters are child objects.
class IMapGroup {
 public:
  // Name of the component that the map adds to the layout's monster groups.
  static constexpr const char* TypeName = "MonsterGroup";
  static constexpr const char* RangeMarkName = "MonsterGroupRangeMark";  // name of a child object

  virtual ~IMapGroup() = default;

  virtual Object& GetGroupObject() const = 0;
  // Return the ids that were set by the scene or by InitFromLayout().
  virtual std::int32_t GetMasterId() const = 0;
  virtual std::int64_t GetUniqueId() const = 0;
  // Returns the radius of the circle that marks the group's range on the ground.
  virtual float GetRangeRadius() const = 0;
  // Returns the point on the edge of the group's range in the direction of `point`.
  virtual Vec3 GetEdgePoint(Vec3 point) const = 0;

  // Initialises a group from a layout. The group patrols if there are way points. Its monsters must already exist, and
  // each needs a UniqueId.
  virtual void InitFromLayout(std::int32_t masterId, std::int64_t uniqueId, std::vector<Vec3> wayPoints) = 0;
  // Initialises a group that is part of the scene. Call this after the server has sent the group's level.
  virtual void InitFromScene() = 0;
  // Call this after the server's answer has changed the group's record.
  virtual void Refresh() = 0;
  virtual void SetPause(bool isPaused) = 0;

  // Makes this group the target of the fight, and shows the battle screen.
  virtual void ShowBattle() = 0;

  // For dungeons: hides all monsters and gauges except for the boss. Returns the boss, or null if there is none.
  virtual Object* PrepareBossIntro() = 0;
  virtual void ShowBossName(bool isShown) = 0;
  // For dungeons: shows all monsters and their gauges, and starts the fight and its time limit. Call ShowBattle() next.
  virtual void StartDungeonFight() = 0;
};

}  // namespace talvora
