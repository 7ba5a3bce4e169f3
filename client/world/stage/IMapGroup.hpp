#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/Object.hpp"

namespace talvora {

// A group of monsters as the map sees it: object.get<IMapGroup>(). Its monsters are its children.
class IMapGroup {
 public:
  // The component that the map adds to the group objects of a layout.
  static constexpr const char* TypeName = "MonsterGroup";
  static constexpr const char* RangeMarkName = "MonsterGroupRangeMark";  // a child

  virtual ~IMapGroup() = default;

  virtual Object& GetGroupObject() const = 0;
  // As the scene has set them, or as they were bound.
  virtual std::int32_t GetMasterId() const = 0;
  virtual std::int64_t GetUniqueId() const = 0;
  // Of the circle that its range mark draws on the ground.
  virtual float GetRangeRadius() const = 0;
  // Returns the point on that circle in the direction of `point`.
  virtual Vec3 RimTowards(Vec3 point) const = 0;

  // Sets it up from its record; with way points it patrols. Its monsters stand, each with its UniqueId.
  virtual void Bind(std::int32_t masterId, std::int64_t uniqueId, std::vector<Vec3> wayPoints) = 0;
  // A group that its scene has placed sets itself and its monsters up from their own fields.
  virtual void Adopt() = 0;
  // The server's answers have changed its record, which isn't idle.
  virtual void Refresh() = 0;
  virtual void SetPause(bool isPaused) = 0;

  // Makes it the target of the battle, and shows the battle display for it.
  virtual void ShowBattle() = 0;

  // A dungeon begins with these, in this order.
  // Hides all monsters but the dungeon's boss, with their gauges. Returns the boss, if there is one.
  virtual Object* BeginBossIntro() = 0;
  virtual void ShowBossName(bool isShown) = 0;
  // The boss goes idle, the others show again, the gauges are aligned, the battle is reported unless it runs already,
  // and its clock starts. ShowBattle follows.
  virtual void StartDungeonFight() = 0;
};

}  // namespace talvora
