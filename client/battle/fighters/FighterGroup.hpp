#pragma once

#include <cstdint>
#include <vector>

#include "client/battle/fighters/MapObjectBattleCharacter.hpp"
#include "client/masterdata/tables/SkillTables.hpp"

namespace talvora {

class SkillProjectile;

// Base class of MonsterGroup. Manages the monsters and birds of a fight, and casts the driver's skill.
class FighterGroup : public Component {
 public:
  enum class Mode : std::int32_t {
    Normal = 0,     // the player isn't watching; a fight may be running
    Battle = 1,     // the player is watching the fight
    Disappear = 2,  // after a victory, until the monsters reappear
    Max = 3,
    Min = 0,
  };

  std::int32_t Id = 0;  // id in the table of monster groups
  std::int64_t UniqueId = 0;
  bool IsPatrol = false;
  std::vector<Vec3> WayPoints;
  // Hit points lost minus hit points healed since the last report to the server.
  std::int32_t TotalMonsterHpChange = 0, TotalUnitHpChange = 0;

  // Dead monsters stay in the list. Choosing a target can reorder both lists.
  FighterList& GetMonsterList() { return monsters_; }
  FighterList& GetUnitList() { return units_; }
  const FighterList& GetMonsterList() const { return monsters_; }
  const FighterList& GetUnitList() const { return units_; }
  std::int32_t GetAliveMonsterCount() const;
  std::int32_t GetUnitCount() const { return static_cast<std::int32_t>(units_.size()); }
  void AddUnit(Fighter& unit) { units_.push_back(unit); }
  void RemoveUnit(Fighter& unit) { std::erase(units_, &unit); }

  void AddSkillProjectile(SkillProjectile& projectile);
  void RemoveSkillProjectile(SkillProjectile& projectile);
  // True while a projectile or the driver's skill can still hit.
  bool IsHitPending() const;
  // Also pauses the projectiles.
  void PauseFighters(bool pause);

  // Casts the driver skill of a kind of bird. Several casts can run at the same time.
  void ApplyUnitSkill(std::int32_t unitId, std::int32_t unitSkillId, Vec3 unitSkillGroundTargetPosition);
  // `touched` is the fighter that a piercing projectile has just hit.
  void UnitSkillActionHit(std::int32_t skillId, std::int32_t skillHitId, Vec3 groundTargetPosition,
                          Fighter* touched = nullptr);
  void UnitSkillActionFireProjectile(std::int32_t skillId, std::int32_t skillProjectileId, Vec3 groundTargetPosition);

  virtual Mode GetMode() const = 0;
  virtual bool IsInDungeon() const = 0;
  virtual float GetNormalizedRemainTime() const = 0;  // remaining fraction of a dungeon's time limit, from 1 to 0
  virtual void MonsterDie(Fighter& monster) = 0;
  virtual void MonsterRevive(Fighter& monster) = 0;
  virtual void UnitDie(Fighter& unit) = 0;  // removes the bird from the list
  virtual void AddVerifySkill(std::int32_t id, bool isMonster, std::int32_t skillHitId, std::int32_t damage) = 0;
  virtual void ShakeCamera(float duration, float magnitude) = 0;

 private:
  Routine UnitSkillAction(RowPtr<SkillTables::Skill> skill);

  FighterList monsters_, units_;
  std::vector<Ref<SkillProjectile>> projectiles_;
  // Set when the driver of the player's cart uses its skill.
  std::int32_t unitId_ = 0;
  Vec3 unitSkillGroundTargetPosition_{0};
  RoutineHandle cast_;
};

}  // namespace talvora
