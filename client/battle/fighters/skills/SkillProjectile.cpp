/*
 * Flies pooled projectiles from launch to hit. Spawn() takes an object from the pool, Init() gives
 * it its row, group, fighters and chain, and onUpdate() then moves it by the row's move type. A
 * hit goes through Strike() to the actor or, for the driver's skill, to the group. Finish()
 * launches the successor before Destroy() clears the state, because the successor is built from
 * that state. A null `row_` means that the projectile isn't in flight, so onUpdate() does nothing
 * before Init() and after Destroy().
 */
#include "client/battle/fighters/skills/SkillProjectile.hpp"

#include <algorithm>
#include <glm/geometric.hpp>
#include <numbers>

#include "client/battle/fighters/FighterGroup.hpp"
#include "client/battle/fighters/skills/HitShapes.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "engine/visual/renderers/Trail.hpp"

namespace talvora {
namespace {

using MoveType = SkillTables::SkillProjectile::MoveType;
using NextTarget = SkillTables::SkillProjectile::NextTargetSelectType;

constexpr float ArcPeak = 0.3f;  // relative to the distance at launch

// Tells whether a projectile that stays in place belongs at its target. With another range type,
// or an unknown hit id, it stays where it was spawned.
bool HitsAtTarget(const SkillTables::SkillProjectile& row) {
  using enum SkillTables::SkillHit::RangeType;
  const auto hit = SkillRows().GetSkillHit(row.GetSkillHitId());
  return hit &&
         (hit->GetRangeType() == Target || hit->GetRangeType() == TargetCircleShape || hit->GetRangeType() == Ground);
}

Fighter* NullIfDead(Fighter* fighter) { return fighter && !fighter->IsDead() ? fighter : nullptr; }

}  // namespace

SkillProjectile* SkillProjectile::Spawn(const SkillTables::SkillProjectile& row, std::int32_t level, Vec3 position,
                                        const Quat& rotation) {
  // Levels count from 1 and effect names from 0, so level 1 reads name 0.
  Object* effect = SpawnSkillEffect(row.GetEffectName(level - 1));
  if (!effect) return nullptr;
  effect->setPosition(position);
  effect->setRotation(rotation);
  return effect->get<SkillProjectile>();
}

void SkillProjectile::onCreated() {
  player_.CollectParts(object());
  // Keeps the original duration of each trail, because ResetTrails() overwrites it with 0 and must
  // be able to restore it.
  for (Trail* trail : object().getAllInChildren<Trail>(true)) trails_.push_back({trail, trail->time});
}

void SkillProjectile::onEnabled() {
  player_.Play();
  if (!trails_.empty()) start(*this, ResetTrails());
}

// Hides the trails in the first frame, or they would stretch from the pooled object's previous position.
Routine SkillProjectile::ResetTrails() {
  for (const TrailTime& each : trails_) each.Trail->time = 0;
  co_await endOfFrame();
  for (const TrailTime& each : trails_) each.Trail->time = each.Time;
}

void SkillProjectile::Init(std::int32_t skillProjectileId, FighterGroup& monsterGroup, Fighter* actor, Fighter* target,
                           Chain chain, std::int32_t skillId, Vec3 offset) {
  row_ = SkillRows().GetSkillProjectile(skillProjectileId);
  skill_ = SkillRows().GetSkill(skillId);
  // `group_` is still null here, so Destroy() skips the removal from the group and just returns
  // the object to the pool.
  if (!row_ || !skill_) return Destroy();
  isPaused_ = false;
  group_ = monsterGroup;
  monsterGroup.AddSkillProjectile(*this);
  // Remembered separately because `actor_` can also become null during the flight. onUpdate() ends
  // the projectile in that case, but must let the driver's projectiles go on.
  isDrivers_ = !actor;
  actor_ = actor;
  target_ = target;
  chain_ = std::move(chain);

  arcHeight_ = 0;
  launchDistance_ = target ? glm::distance(object().position(), GetAimPoint(*target)) : 0;
  // A projectile without a speed hits at its current position.
  endPosition_ = object().position() + DirectionOf(Yaw()) * (row_->GetSpeed() > 0 ? row_->GetDistance() : 0);
  if (row_->GetMoveType() == MoveType::Fixed) {
    if (target && HitsAtTarget(*row_)) object().setPosition(target->object().position() + offset);
    start(*this, ApplyFixedProjectileHit());
  }
}

void SkillProjectile::Destroy() {
  player_.Clear();
  // A waiting ApplyFixedProjectileHit() would otherwise wake up and read the cleared `row_`.
  stopRoutines(*this);
  if (group_) group_->RemoveSkillProjectile(*this);
  row_ = nullptr;
  skill_ = nullptr;
  group_ = nullptr;
  actor_ = target_ = nullptr;
  chain_ = nullptr;
  pierced_.clear();
  ReturnToPool(object());
}

void SkillProjectile::onUpdate() {
  if (!row_) return;
  // Checked before the pause, so that a paused projectile is also removed when its group or actor
  // is gone.
  if (!group_ || (!isDrivers_ && !actor_.Get())) return Destroy();
  if (isPaused_) return;
  switch (row_->GetMoveType()) {
    case MoveType::Fixed:
      // The hit itself comes from ApplyFixedProjectileHit(). This only waits for the effect to
      // play out.
      if (player_.IsFinished()) Finish();
      break;
    case MoveType::Straight:
    case MoveType::Curved:
      FlyToTarget();
      break;
    case MoveType::Piercing:
      Pierce();
      break;
    default:
      break;
  }
}

Routine SkillProjectile::ApplyFixedProjectileHit() {
  co_await forSeconds(row_->GetHitApplyTime());
  Strike(Yaw(), target_.Get());
}

void SkillProjectile::FlyToTarget() {
  Fighter* target = target_.Get();
  // Calls Destroy() instead of Finish(): without a target there is no hit, and the chain ends.
  if (!target) return Destroy();
  const Vec3 aim = GetAimPoint(*target);
  // Takes off the height added in the last frame, so that the movement and the arrival test work
  // on the straight line. The new height is added after the move.
  object().setPosition(object().position() - Up * arcHeight_);
  if (MoveTowards(aim)) {
    Strike(0, target);
    return Finish();
  }
  if (row_->GetMoveType() == MoveType::Curved) {
    arcHeight_ = ArcHeight(glm::distance(object().position(), aim));
    object().setPosition(object().position() + Up * arcHeight_);
  }
}

void SkillProjectile::Pierce() {
  // Moves first and finishes last, so that fighters at the final position are still hit. Without a
  // speed, the projectile arrives in its first frame and strikes everything within its radius
  // once.
  const bool hasArrived = MoveTowards(endPosition_);
  GatherCandidates(skill_->GetTargetType(), GetSides(), candidates_);
  for (Fighter* candidate : candidates_) {
    const float distance = glm::distance(object().position(), candidate->object().position());
    if (distance > row_->GetRadius() + candidate->GetRadius()) continue;
    // A fighter can stay within the radius for several frames, but is struck only once.
    if (std::ranges::find(pierced_, candidate, &Ref<Fighter>::get) != pierced_.end()) continue;
    pierced_.push_back(candidate);
    Strike(Yaw(), candidate);
  }
  if (hasArrived) Finish();
}

// Moves the projectile for one frame. Returns true if it has arrived; without a speed, it arrives immediately.
bool SkillProjectile::MoveTowards(Vec3 goal) {
  const Vec3 way = goal - object().position();
  const float distance = glm::length(way), step = row_->GetSpeed() * world().time().delta;
  // At speed 10 and a frame of 0.02 seconds, the step is 0.2, and a goal 0.15 away is reached
  // exactly instead of being overshot. A distance of 0 also counts as arrival, which keeps the
  // division below from dividing by 0.
  const bool arrives = distance <= step || row_->GetSpeed() <= 0;
  object().setPosition(arrives ? goal : object().position() + way * (step / distance));
  return arrives;
}

Vec3 SkillProjectile::GetAimPoint(const Fighter& target) const {
  return target.object().position() + Up * (target.GetHeight() / 2);
}

// The arc is half a sine wave. Returns 0 while the target is further away than at launch.
float SkillProjectile::ArcHeight(float remainingDistance) const {
  // Also covers a launch distance of 0, by which the next line couldn't divide.
  if (remainingDistance >= launchDistance_) return 0;
  // For a launch distance of 10, the height is 10 * 0.3 * sin(pi / 2) = 3 when 5 remain, and falls
  // back to 0 at the goal.
  return launchDistance_ * ArcPeak * std::sin(std::numbers::pi_v<float> * (1 - remainingDistance / launchDistance_));
}

float SkillProjectile::Yaw() const { return yawOf(object().forward()); }

Sides SkillProjectile::GetSides() const {
  Fighter* actor = actor_.Get();
  if (actor) return {actor->GetAllyList(), actor->GetEnemyList(), actor};
  return {group_->GetUnitList(), group_->GetMonsterList()};
}

void SkillProjectile::Strike(float degree, Fighter* target) {
  if (Fighter* actor = actor_.Get())
    actor->ActionHit(skill_->GetId(), row_->GetSkillHitId(), degree, target, object().position());
  else if (isDrivers_ && group_)
    group_->UnitSkillActionHit(skill_->GetId(), row_->GetSkillHitId(), object().position(), target);
}

void SkillProjectile::Finish() {
  FireNextProjectile();
  Destroy();
}

// Launches the next projectile of the chain. Skips projectiles that find no target.
void SkillProjectile::FireNextProjectile() {
  Fighter* actor = actor_.Get();
  // The driver's projectiles have no actor, so they never launch a successor.
  if (!actor || !target_.Get()) return;
  IdList tried;  // detects chains that form a loop
  // If row 1 leads to row 2 and row 2 back to row 1, and neither finds a target, `tried` becomes
  // [1, 2] and the loop stops when it meets row 1 again.
  for (auto link = row_; link->GetNextProjectileId() != 0 && std::ranges::count(tried, link->GetId()) == 0;) {
    tried.push_back(link->GetId());
    const auto next = SkillRows().GetSkillProjectile(link->GetNextProjectileId());
    if (!next) return;
    if (Fighter* target = ChooseNextTarget(*link)) {
      // Later links exclude the fighters in this list or step back through it.
      // SelectPreviousTarget has just removed its entry, and adding it again would undo that step.
      if (link->GetNextTargetSelectType() != NextTarget::SelectPreviousTarget) chain_->push_back(target);
      if (SkillProjectile* successor = Spawn(*next, actor->GetLevel(), object().position(), object().rotation()))
        successor->Init(next->GetId(), *group_, actor, target, chain_, skill_->GetId(), Vec3(0));
      return;
    }
    link = next;
  }
}

Fighter* SkillProjectile::ChooseNextTarget(const SkillTables::SkillProjectile& link) {
  switch (link.GetNextTargetSelectType()) {
    case NextTarget::SelectActor:
      return NullIfDead(actor_.Get());
    case NextTarget::SelectClosestTargetExceptPreviousTarget:
      return FindClosestNewTarget(link.GetNextTargetRange());
    case NextTarget::SelectPreviousTarget: {
      if (chain_->empty()) return nullptr;
      const FighterRef previous = chain_->back();
      chain_->pop_back();
      return NullIfDead(previous.Get());
    }
    default:
      return nullptr;
  }
}

Fighter* SkillProjectile::FindClosestNewTarget(float range) {
  using TargetType = SkillTables::Skill::TargetType;
  const TargetType type = skill_->GetTargetType();
  if (type == TargetType::Self) return actor_.Get();
  Sides sides = GetSides();
  if (type == TargetType::AllDeadAlly) sides.Self = nullptr;  // or GatherCandidates() would leave out the actor
  GatherCandidates(type, sides, candidates_);

  // Relies on FireNextProjectile() having checked that the target still exists.
  const Vec3 from = target_.Get()->object().position();
  const auto distance = [from](const Fighter* one) { return glm::distance(from, one->object().position()); };
  // If the current target is itself a candidate, its distance is 0, so only its entry in `chain_`
  // keeps it from being chosen again.
  std::erase_if(candidates_, [&](const Fighter* one) {
    return distance(one) > range || std::ranges::count(*chain_, one, &FighterRef::Get) > 0;
  });
  return candidates_.empty() ? nullptr : std::ranges::min(candidates_, {}, distance);
}

}  // namespace talvora
