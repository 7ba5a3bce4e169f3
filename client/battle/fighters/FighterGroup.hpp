#pragma once

#include <cstdint>
#include <vector>

#include "client/battle/fighters/MapObjectBattleCharacter.hpp"
#include "client/masterdata/tables/SkillTables.hpp"

namespace talvora {

class SkillProjectile;

// The base of a monster group, as those who fight in it know it: who is on the field, and whom to tell what became of
// them. It also casts the driver's skill, which has no fighter to act for it.
class FighterGroup : public Component {
 public:
  enum class Mode : std::int32_t {
    Normal = 0,     // the camp waits, or fights unseen
    Battle = 1,     // the player watches
    Disappear = 2,  // from a win until the camp has grown back
    Max = 3,
    Min = 0,
  };

  std::int32_t Id = 0;  // of its row
  std::int64_t UniqueId = 0;
  bool IsPatrol = false;
  std::vector<Vec3> WayPoints;
  // Hit points lost since the last report. Healing subtracts.
  std::int32_t TotalMonsterHpChange = 0, TotalUnitHpChange = 0;

  // The lists themselves. Dead monsters stay in theirs, and a target rule may reorder either.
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
  // Whether a shot or the driver's skill may still hit.
  bool IsStrikeUnderWay() const;
  // Every bird, monster and projectile.
  void PauseFighters(bool pause);

  // The skill of the driver that is a bird of kind `unitId`. Birds are its allies. Several casts may overlap.
  void ApplyUnitSkill(std::int32_t unitId, std::int32_t unitSkillId, Vec3 unitSkillGroundTargetPosition);
  // `touched` is whom a piercing shot has just passed.
  void UnitSkillActionHit(std::int32_t skillId, std::int32_t skillHitId, Vec3 groundTargetPosition,
                          Fighter* touched = nullptr);
  void UnitSkillActionFireProjectile(std::int32_t skillId, std::int32_t skillProjectileId, Vec3 groundTargetPosition);

  virtual Mode GetMode() const = 0;
  virtual bool IsInDungeon() const = 0;
  virtual float GetNormalizedRemainTime() const = 0;  // of a dungeon's fight, from 1 down to 0
  virtual void MonsterDie(Fighter& monster) = 0;
  virtual void MonsterRevive(Fighter& monster) = 0;
  virtual void UnitDie(Fighter& unit) = 0;  // takes it off the list
  virtual void AddVerifySkill(std::int32_t id, bool isMonster, std::int32_t skillHitId, std::int32_t damage) = 0;
  virtual void ShakeCamera(float duration, float magnitude) = 0;

 private:
  Routine UnitSkillAction(Record<SkillTables::Skill> skill);

  FighterList monsters_, units_;
  std::vector<Ref<SkillProjectile>> projectiles_;
  // Of the latest cast.
  std::int32_t unitId_ = 0;
  Vec3 unitSkillGroundTargetPosition_{0};
  RoutineHandle cast_;
};

}  // namespace talvora
