#pragma once

#include <memory>
#include <vector>

#include "client/battle/fighters/skills/Targeting.hpp"
#include "client/masterdata/tables/SkillTables.hpp"

namespace talvora {

class Trail;

// The root component of a pooled effect that causes a hit. It stays in place, follows its target straight or in an arc,
// or pierces everything in its way. After the hit, it may launch the next projectile of a chain.
class SkillProjectile : public Component {
 public:
  // The previous targets of a chain of projectiles. All projectiles of the chain share this list.
  using Chain = std::shared_ptr<std::vector<FighterRef>>;

  // Returns a projectile from the pool, with the effect for `level`. Call Init next.
  static SkillProjectile* Spawn(const SkillTables::SkillProjectile& row, std::int32_t level, Vec3 position,
                                const Quat& rotation);
  // `actor` is null for the driver's skill. `offset` is the position relative to the target, for projectiles that stay
  // in place.
  void Init(std::int32_t skillProjectileId, FighterGroup& monsterGroup, Fighter* actor, Fighter* target, Chain chain,
            std::int32_t skillId, Vec3 offset);
  void Pause(bool pause) { isPaused_ = pause; }
  void Destroy();

  void onCreated() override;
  void onEnabled() override;
  void onUpdate() override;

 private:
  struct TrailTime {
    Ref<talvora::Trail> Trail;
    float Time;
  };

  Routine ResetTrails();
  Routine ApplyFixedProjectileHit();
  void FlyToTarget();
  void Pierce();
  bool MoveTowards(Vec3 goal);
  Vec3 GetAimPoint(const Fighter& target) const;
  float ArcHeight(float remainingDistance) const;
  float Yaw() const;
  Sides GetSides() const;
  void Strike(float degree, Fighter* target);
  void Finish();
  void FireNextProjectile();
  Fighter* ChooseNextTarget(const SkillTables::SkillProjectile& link);
  Fighter* FindClosestNewTarget(float range);

  EffectPlayer player_;
  std::vector<TrailTime> trails_;

  RowPtr<SkillTables::SkillProjectile> row_;  // null while in the pool
  RowPtr<SkillTables::Skill> skill_;
  Ref<FighterGroup> group_;
  bool isDrivers_ = false;
  FighterRef actor_, target_;
  Chain chain_;
  bool isPaused_ = false;

  float launchDistance_ = 0;
  float arcHeight_ = 0;  // current height above the straight line
  Vec3 endPosition_{0};  // destination of a piercing projectile
  FighterList pierced_;
  Candidates candidates_;  // reused buffer

  DESCRIBE()
};

}  // namespace talvora
