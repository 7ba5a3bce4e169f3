/*
 * Casts the driver's skill on behalf of the whole group and keeps track of the projectiles in
 * flight. ApplyUnitSkill() stores the kind of bird and the ground point, then starts a routine
 * that plays the steps of the skill. Each step either strikes at once through UnitSkillActionHit()
 * or spawns a projectile that belongs to no fighter. The strength of a hit isn't passed along, but
 * looked up from the stored id when the hit happens.
 */
#include "client/battle/fighters/FighterGroup.hpp"

#include <algorithm>

#include "client/battle/fighters/skills/Casting.hpp"
#include "client/battle/fighters/skills/HitShapes.hpp"
#include "client/battle/fighters/skills/SkillProjectile.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/village/UnitState.hpp"

namespace talvora {
namespace {

// An unknown unit counts as level 1. If there is no upgrade row for the level, the strength is 0.
std::int32_t DriverSkillStrengthOf(std::int32_t unitId) {
  const auto* unit = Units().GetUnit(unitId);
  const auto level = static_cast<std::uint32_t>(unit ? unit->GetDriverSkillLevel() : 1);
  const auto row = UnitRows().GetUnitSkillUpgrade(unitId, level);
  return row ? static_cast<std::int32_t>(row->DriverSkillStr) : 0;
}

// With a Target range, a hit that comes directly from a skill step strikes nobody, because
// `touched` is null then. Range types that need an acting fighter, such as the fan, strike nobody
// either.
bool IsHitByDriverSkill(const SkillTables::SkillHit& hit, Vec3 ground, const Fighter* touched,
                        const Fighter& candidate) {
  switch (hit.GetRangeType()) {
    using enum SkillTables::SkillHit::RangeType;
    case BattleField:
      return true;
    case Ground:
      return IsInCircle(candidate.object().position() - ground, candidate.GetRadius(), hit.GetRangeRadius());
    case Target:
      return &candidate == touched;
    default:
      return false;
  }
}

}  // namespace

void FighterGroup::AddSkillProjectile(SkillProjectile& projectile) { projectiles_.push_back(projectile); }

void FighterGroup::RemoveSkillProjectile(SkillProjectile& projectile) { std::erase(projectiles_, &projectile); }

std::int32_t FighterGroup::GetAliveMonsterCount() const {
  const auto isAlive = [](const Ref<Fighter>& monster) { return monster && !monster->IsDead(); };
  return static_cast<std::int32_t>(std::ranges::count_if(monsters_, isAlive));
}

bool FighterGroup::IsHitPending() const {
  // Look at the references themselves, because the list may hold empty ones and its size would
  // then be misleading.
  return cast_.running() ||
         std::ranges::any_of(projectiles_, [](const Ref<SkillProjectile>& one) { return one.get() != nullptr; });
}

void FighterGroup::PauseFighters(bool pause) {
  const auto pauseAll = [pause](const auto& list) {
    for (const auto& one : list) {
      if (one) one->Pause(pause);
    }
  };
  pauseAll(units_);
  pauseAll(monsters_);
  pauseAll(projectiles_);
}

void FighterGroup::ApplyUnitSkill(std::int32_t unitId, std::int32_t unitSkillId, Vec3 unitSkillGroundTargetPosition) {
  // Store both values before the routine starts, because its steps read them.
  unitId_ = unitId;
  unitSkillGroundTargetPosition_ = unitSkillGroundTargetPosition;
  if (auto skill = SkillRows().GetSkill(unitSkillId)) cast_ = start(*this, UnitSkillAction(std::move(skill)));
}

// The routine takes the row by value, so the row stays alive in the routine while it waits between
// steps.
Routine FighterGroup::UnitSkillAction(RowPtr<SkillTables::Skill> skill) {
  using ApplyType = SkillTables::Skill::ApplyType;
  PlaySkillSound(skill->GetCastingSound());
  const ApplyType type = skill->GetApplyType();
  // For other apply types, the cast ends after its sound.
  if (type != ApplyType::Ground && type != ApplyType::NonTarget) co_return;

  const auto play = [&](std::int32_t step) {
    // A skill without a ground target is centred on the group's own position.
    const Vec3 centre = type == ApplyType::Ground ? unitSkillGroundTargetPosition_ : object().position();
    const Vec3 point = centre + skill->GetHitOrProjectileOffset(step);
    if (skill->IsHit(step))
      UnitSkillActionHit(skill->GetId(), skill->GetHitOrProjectileId(step), point);
    else
      UnitSkillActionFireProjectile(skill->GetId(), skill->GetHitOrProjectileId(step), point);
  };
  co_await PlaySkillSteps(skill, 0, play);
}

void FighterGroup::UnitSkillActionHit(std::int32_t skillId, std::int32_t skillHitId, Vec3 groundTargetPosition,
                                      Fighter* touched) {
  const auto skill = SkillRows().GetSkill(skillId);
  const auto hit = SkillRows().GetSkillHit(skillHitId);
  if (skillHitId == 0 || !skill || !hit) return;
  // The feedback plays once per hit, even if nobody is struck.
  PlayHitFeedback(*hit, *this);

  Candidates candidates;
  // Birds are passed as the allies and monsters as the enemies. The hits work on a separate list,
  // because a bird that dies is removed from `units_`.
  GatherCandidates(skill->GetTargetType(), {units_, monsters_}, candidates);
  const Striker driver{.Id = unitId_, .Str = DriverSkillStrengthOf(unitId_)};
  for (Fighter* candidate : candidates) {
    if (IsHitByDriverSkill(*hit, groundTargetPosition, touched, *candidate))
      ApplyHit(*skill, *hit, driver, *this, *candidate);
  }
}

void FighterGroup::UnitSkillActionFireProjectile(std::int32_t skillId, std::int32_t skillProjectileId,
                                                 Vec3 groundTargetPosition) {
  const auto row = SkillRows().GetSkillProjectile(skillProjectileId);
  SkillProjectile* projectile =
      row ? SkillProjectile::Spawn(*row, 1, groundTargetPosition, fromEuler(Vec3(0))) : nullptr;
  if (!projectile) return;
  // The null arguments mean that there is no shooter, no target and no chain of earlier targets.
  projectile->Init(skillProjectileId, *this, nullptr, nullptr, nullptr, skillId, Vec3(0));
  PlaySkillSound(row->GetFireSound());
}

}  // namespace talvora
