// Chooses and performs the fighters' skills.
#include <set>

#include "client/battle/fighters/FighterGroup.hpp"
#include "client/battle/fighters/skills/Casting.hpp"
#include "client/battle/fighters/skills/HitShapes.hpp"
#include "client/battle/fighters/skills/SkillProjectile.hpp"
#include "client/masterdata/tables/SkillTables.hpp"

namespace talvora {
namespace {

using RangeType = SkillTables::SkillHit::RangeType;

// `degree` is the direction of the shape in the world, not relative to the fighter. Only the fan
// and the rectangle use it. A range type without a shape accepts every candidate.
bool IsInShape(const SkillTables::SkillHit& hit, Vec3 origin, float degree, const Fighter& candidate) {
  const Vec3 offset = candidate.object().position() - origin;
  const float radius = candidate.GetRadius();
  switch (hit.GetRangeType()) {
    case RangeType::ActorFanShape:
      return IsInFan(offset, radius, degree, hit.GetRangeDegree(), hit.GetRangeRadius());
    case RangeType::ActorRectShape:
      return IsInRectangle(offset, radius, degree, hit.GetRangeDegree(), hit.GetRangeRadius());
    case RangeType::TargetCircleShape:
    case RangeType::Ground:
      return IsInCircle(offset, radius, hit.GetRangeRadius());
    default:
      return true;
  }
}

void ApplyEffectToActor(const SkillTables::SkillHit& hit, Fighter& actor) {
  using Type = SkillTables::SkillHit::DamageHealType;
  // The amount depends on the actor's strength, not on the damage dealt. With a strength of 200
  // and an amount of 10, the actor loses or regains 20 hit points.
  const std::int32_t amount = PercentOf(actor.GetStr(), hit.GetReflectDamageHealAmount());
  if (hit.GetReflectDamageHealType() == Type::Damage) actor.TakeDamage(amount);
  if (hit.GetReflectDamageHealType() == Type::Heal) actor.TakeHeal(amount, false);
}

}  // namespace

// Draws skills at random until one has a target. The odds come from a row that depends on the
// remaining time and on the fighter's hit points, both in percent.
Fighter::SkillChoice MapObjectBattleCharacter::SelectSkill() {
  const std::int32_t skillCount = GetSkillCount();
  if (skillCount < 1) return {};
  // With half of a dungeon's time left, the rate is 50. Outside dungeons it stays at 100.
  const auto timeRate =
      group_->IsInDungeon() ? static_cast<std::int32_t>(group_->GetNormalizedRemainTime() * 100) : 100;
  const std::int32_t hpRate = GetHpPercent();
  // Look up the row again only when one of the percentages has changed, or when the last lookup
  // found nothing.
  if (!skillRate_ || timeRate != timeRate_ || hpRate != hpRate_) {
    timeRate_ = timeRate;
    hpRate_ = hpRate;
    skillRate_ = SkillRows().GetSkillRate(GetSkillRateId(), timeRate, hpRate);
  }
  if (!skillRate_) return {};

  std::int32_t index = -1;
  for (std::set<std::int32_t> excluded; std::ssize(excluded) < skillCount;) {
    index = skillRate_->GetRandomSkillIndex(excluded);
    if (index >= skillCount) break;  // no skill was chosen
    if (auto skill = SkillRows().GetSkill(GetSkillId(index))) {
      // FindTarget() returns null for skills that target the fighter itself, so handle them here.
      Fighter* target = skill->GetTargetType() == Skill::TargetType::Self ? this : FindTarget(*skill);
      if (target) return {std::move(skill), target, index};
    }
    // Exclude a skill that has no target and draw again. If the draw returns an index that is
    // already excluded, give up, because the loop would otherwise never end.
    if (!excluded.insert(index).second) break;
  }
  // The choice has an index but no target, which ChooseAction() takes as a reason not to act.
  return {.Index = index};
}

Fighter* MapObjectBattleCharacter::FindTarget(const Skill& skill) {
  using enum Skill::TargetType;
  const Skill::TargetType type = skill.GetTargetType();
  if (type == Self) return nullptr;
  // `candidates_` is a buffer shared with ActionHit(), so its content only lasts until the next
  // search or hit.
  GatherCandidates(type, {GetAllyList(), GetEnemyList(), this}, candidates_);
  // A dungeon boss doesn't walk, so it only attacks enemies within reach.
  if (GetTier() == Tier::DungeonBossMonster && (type == AllAliveEnemy || type == AllDeadEnemy)) {
    // The enemy's radius is passed separately. A boss with a radius of 2 and a skill range of 5
    // uses a circle of 7 around itself, plus the enemy's size.
    std::erase_if(candidates_, [&](const Fighter* enemy) {
      return !IsInCircle(enemy->object().position() - object().position(), enemy->GetRadius(),
                         GetRadius() + skill.GetRange());
    });
  }
  if (candidates_.empty()) return nullptr;
  const auto rule = SkillRows().GetSkillTarget(skill.GetSkillTargetId());
  // Without a target rule, take the first candidate.
  return rule ? PickTarget(*rule, *this, GetAllyList(), candidates_) : candidates_.front();
}

void MapObjectBattleCharacter::StartAction() {
  // The routine belongs to this fighter, so StopEverything() can end it.
  if (skill_ && target_.Get()) start(*this, Action(skill_, target_));
}

// Completes the skill on this target, even if the fighter chooses another target in the meantime. Only the fighter's
// death interrupts the skill.
Routine MapObjectBattleCharacter::Action(RowPtr<Skill> skill, FighterRef target) {
  PlaySkillSound(skill->GetCastingSound());
  // Time already spent on the casting effect. It is handed to PlaySkillSteps() along with the
  // steps.
  float flowTime = 0;
  // Levels start at 1 but the effect names at 0, so level 1 reads entry 0.
  if (const std::string& effect = skill->GetCastingEffectName(GetLevel() - 1); !effect.empty()) {
    flowTime = skill->GetCastingEffectTime();
    if (flowTime > 0) co_await forSeconds(flowTime);
    ShowSkillEffect(effect, GetLink(skill->GetCastingEffectLink()), skill->GetCastingEffectLinkOffset());
  }

  // The target is resolved again at each step and is null if that fighter has been destroyed or
  // redeployed since the cast.
  const auto play = [&](std::int32_t step) {
    const std::int32_t id = skill->GetHitOrProjectileId(step);
    const float degree = skill->GetHitOrProjectileDegree(step);
    const Vec3 offset = skill->GetHitOrProjectileOffset(step);
    // A projectile takes the angle relative to the fighter, because ActionFireProjectile() adds
    // the fighter's rotation itself.
    if (!skill->IsHit(step)) return ActionFireProjectile(skill->GetId(), id, degree, offset, target.Get());
    // Read the direction at each step, because the fighter keeps turning towards its target.
    // Facing 90 degrees with a step angle of 45, the hit points to 135.
    const float yaw = yawOf(object().forward());
    ActionHit(skill->GetId(), id, yaw + degree, target.Get(), object().position() + fromEuler({0, yaw, 0}) * offset);
  };
  co_await PlaySkillSteps(skill, flowTime, play);
}

void MapObjectBattleCharacter::ActionHit(std::int32_t skillId, std::int32_t skillHitId, float degree, Fighter* target,
                                         Vec3 groundTargetPosition) {
  const auto skill = SkillRows().GetSkill(skillId);
  const auto hit = SkillRows().GetSkillHit(skillHitId);
  if (skillHitId == 0 || !skill || !hit || !group_) return;
  PlayHitFeedback(*hit, *group_);

  const RangeType range = hit->GetRangeType();
  // These ranges need the target's position or the target itself. The others can go on without it.
  if (!target && (range == RangeType::Target || range == RangeType::TargetCircleShape)) return;
  if (range == RangeType::Target) {
    // The chosen target is struck wherever it is now, without another check of the distance.
    candidates_.assign(1, target);
  } else {
    // Gather the fighters at the moment of the hit, so that those who have moved since the cast
    // are judged by their current position.
    GatherCandidates(skill->GetTargetType(), {GetAllyList(), GetEnemyList(), this}, candidates_);
    if (candidates_.empty()) return;
    const Vec3 origin = range == RangeType::Ground              ? groundTargetPosition
                        : range == RangeType::TargetCircleShape ? target->object().position()
                                                                : object().position();
    std::erase_if(candidates_, [&](const Fighter* one) { return !IsInShape(*hit, origin, degree, *one); });
  }
  for (Fighter* struck : candidates_)
    ApplyHit(*skill, *hit, {GetId(), isMonster(), GetStr(), GetLevel(), range != RangeType::Target}, *group_, *struck);
  // This also happens if the shape caught nobody, but not after the early returns above. It comes
  // last because the damage can kill the actor.
  ApplyEffectToActor(*hit, *this);
}

void MapObjectBattleCharacter::ActionFireProjectile(std::int32_t skillId, std::int32_t skillProjectileId, float degree,
                                                    Vec3 offset, Fighter* target) {
  const auto row = SkillRows().GetSkillProjectile(skillProjectileId);
  if (!row || !group_) return;
  // The offset is turned with the fighter, and `degree` is added to the fighter's own rotation.
  SkillProjectile* projectile = SkillProjectile::Spawn(*row, GetLevel(), object().toWorld(offset),
                                                       object().rotation() * fromEuler({0, degree, 0}));
  if (!projectile) return;
  auto chain = std::make_shared<std::vector<FighterRef>>();
  // Without a target, the chain starts empty.
  if (target) chain->push_back(target);
  projectile->Init(skillProjectileId, *group_, this, target, std::move(chain), skillId, offset);
  PlaySkillSound(row->GetFireSound());
}

}  // namespace talvora
