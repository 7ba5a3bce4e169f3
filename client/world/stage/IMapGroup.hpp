#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/Object.hpp"

namespace talvora {

// The map's interface to a group of monsters: object.get<IMapGroup>(). The monsters are child objects.
class IMapGroup {
 public:
  // Name of the component that the map adds to a layout's group objects.
  static constexpr const char* TypeName = "MonsterGroup";
  static constexpr const char* RangeMarkName = "MonsterGroupRangeMark";  // name of a child object

  virtual ~IMapGroup() = default;

  virtual Object& GetGroupObject() const = 0;
  // Set by the scene or by Bind().
  virtual std::int32_t GetMasterId() const = 0;
  virtual std::int64_t GetUniqueId() const = 0;
  // The radius of the circle that the range mark draws on the ground.
  virtual float GetRangeRadius() const = 0;
  // Returns the point on that circle in the direction of `point`.
  virtual Vec3 GetEdgePoint(Vec3 point) const = 0;

  // Sets the group up from its record. The group patrols if it has way points. Its monsters must exist, each with a
  // UniqueId.
  virtual void Bind(std::int32_t masterId, std::int64_t uniqueId, std::vector<Vec3> wayPoints) = 0;
  // Sets up a group that is part of the scene, from its own fields.
  virtual void InitFromScene() = 0;
  // Call after the server's answers have changed the group's record.
  virtual void Refresh() = 0;
  virtual void SetPause(bool isPaused) = 0;

  // Makes the group the target of the battle, and shows the battle screen.
  virtual void ShowBattle() = 0;

  // For dungeons. Call the following functions in this order.
  // Hides all monsters and gauges except the dungeon's boss. Returns the boss, or null.
  virtual Object* BeginBossIntro() = 0;
  virtual void ShowBossName(bool isShown) = 0;
  // Shows all monsters and their gauges, and starts the battle and its time limit. Call ShowBattle() next.
  virtual void StartDungeonFight() = 0;
};

}  // namespace talvora
