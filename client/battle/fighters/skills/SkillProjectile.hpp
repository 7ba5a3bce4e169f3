#pragma once

#include <memory>
#include <vector>

#include "client/battle/fighters/skills/Targeting.hpp"
#include "client/masterdata/tables/SkillTables.hpp"

namespace talvora {

class Trail;

// On the root of a pooled effect that carries a hit: it stays, flies straight or in an arc after its target, or
// pierces all in its way. Having hit, it may launch the next one of a chain.
class SkillProjectile : public Component {
 public:
  // Those whom a chain has aimed at so far. All of its projectiles share one.
  using Chain = std::shared_ptr<std::vector<FighterRef>>;

  // The effect of that row for an actor of that level, from the pool and in its place. Init comes next.
  static SkillProjectile* Take(const SkillTables::SkillProjectile& row, std::int32_t level, Vec3 position,
                               const Quat& rotation);
  // A projectile without an actor is the driver's. `offset` moves a fixed one away from its target.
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
  bool Approach(Vec3 goal);
  Vec3 AimAt(const Fighter& target) const;
  float ArcHeight(float remainingDistance) const;
  float Yaw() const;
  Sides GetSides() const;
  void Strike(float degree, Fighter* target);
  void Finish();
  void FireNextProjectile();
  Fighter* ChooseNextTarget(const SkillTables::SkillProjectile& link);
  Fighter* ClosestNewTarget(float range);

  EffectPlayer player_;
  std::vector<TrailTime> trails_;

  Record<SkillTables::SkillProjectile> row_;  // none while it lies in the pool
  Record<SkillTables::Skill> skill_;
  Ref<FighterGroup> group_;
  bool isDrivers_ = false;
  FighterRef actor_, target_;
  Chain chain_;
  bool isPaused_ = false;

  float launchDistance_ = 0;
  float arcHeight_ = 0;  // by which it lies above its straight way
  Vec3 endPosition_{0};  // of a piercing flight
  FighterList pierced_;
  Candidates candidates_;  // scratch

  DESCRIBE()
};

}  // namespace talvora
