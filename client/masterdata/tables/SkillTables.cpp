/*
 * Converts the battle skill and buff tables into rows and resolves the links between them. A skill
 * stores the ids of its hits and projectiles, not pointers, and looks them up through SkillRows()
 * when asked, so these tables can be loaded in any order. Each setter clears its own map first.
 * The file also holds the two selections that need logic: the rate row for the current state of a
 * battle, and the weighted draw of a skill from that row.
 */
#include "client/masterdata/tables/SkillTables.hpp"

#include <algorithm>

#include "client/masterdata/ColumnText.hpp"
#include "client/masterdata/TableRows.hpp"
#include "client/protocol/messages/masterdata/Buffs.hpp"
#include "client/protocol/messages/masterdata/Skills.hpp"
#include "engine/app/App.hpp"

namespace talvora {

SkillTables::SkillHit::SkillHit(const Master_SkillHit& row)
    : id_(row.SkillHitID),
      rangeType_{row.CheckType},
      rangeDegree_(row.CheckAngle),
      rangeRadius_(row.CheckRadius),
      damageHealType_{row.DamageHeal},
      damageHealAmount_(row.DamageHealAmount),
      moreDamageHealAmountRate_(row.MoreDmgHealAmount),
      reflectDamageHealType_{row.ReflectDamageHeal},
      reflectDamageHealAmount_(row.ReflectDamageHealAmount),
      buffId_(row.BuffDebuff),
      effectNames_(SplitText(row.HitEffect, ';')),
      effectLink_{row.HitEffectLink},
      effectLinkOffset_(ParseOffset(row.HitEffectLinkOffset)),
      hitSound_(row.HitSound),
      isCameraSwing_(row.CameraSwing != 0) {
  // The ids are copied one by one because the member stores them as Masked values, which is a
  // different element type from the parsed list.
  for (const std::int32_t unitId : ParseIds(row.MoreDmgHealTarget, ";")) moreDamageHealAmountUnitIds_.push_back(unitId);
}

// Searches the list from the start and compares the plain values. A hit that names no units gives
// false for every id.
bool SkillTables::SkillHit::IsMoreDamageHealAmountUnit(std::int32_t unitId) const {
  return std::ranges::any_of(moreDamageHealAmountUnitIds_, [&](std::int32_t id) { return id == unitId; });
}

SkillTables::SkillProjectile::SkillProjectile(const Master_SkillBullet& row)
    : id_(row.SkillBulletID),
      moveType_{row.MoveType},
      speed_(row.BulletSpeed),
      distance_(row.BulletDistance),
      radius_(row.BulletRadius),
      hitApplyTime_(row.HitApplyTime),
      skillHitId_(row.HitID),
      nextProjectileId_(row.NextBullet),
      nextTargetSelectType_{row.NextTargetSelect},
      nextTargetRange_(row.NextTargetRange),
      effectNames_(SplitText(row.BulletEffect, ';')),
      fireSound_(row.BulletSound) {}

SkillTables::Skill::Skill(const Master_SkillBase& row)
    : id_(row.SkillID),
      applyType_{row.ApplyType},
      targetType_{row.TargetType},
      skillTargetId_(row.TargettingID),
      range_(row.Range),
      coolTime_(row.CoolTime),
      castingEffectNames_(SplitText(row.CastingEffect, ';')),
      castingSound_(row.CastingSound),
      castingEffectTime_(row.CastingEffectTime),
      castingEffectLink_{row.CastingEffectLink},
      castingEffectLinkOffset_(ParseOffset(row.CastingEffectLinkOffset)),
      iconResourceName_(row.Icon) {
  // The five column groups are added in order, and unused ones leave no gap. If the switches are
  // 1, 0, 2, 0, 0, the projectile from the third group gets index 1, so an index isn't a column
  // number.
  AddHitOrProjectile(row.HitBulletSwitch1, row.HitBulletID1, row.HitBulletTime1, row.HitBulletOffset1,
                     row.HitBulletBaseAngle1);
  AddHitOrProjectile(row.HitBulletSwitch2, row.HitBulletID2, row.HitBulletTime2, row.HitBulletOffset2,
                     row.HitBulletBaseAngle2);
  AddHitOrProjectile(row.HitBulletSwitch3, row.HitBulletID3, row.HitBulletTime3, row.HitBulletOffset3,
                     row.HitBulletBaseAngle3);
  AddHitOrProjectile(row.HitBulletSwitch4, row.HitBulletID4, row.HitBulletTime4, row.HitBulletOffset4,
                     row.HitBulletBaseAngle4);
  AddHitOrProjectile(row.HitBulletSwitch5, row.HitBulletID5, row.HitBulletTime5, row.HitBulletOffset5,
                     row.HitBulletBaseAngle5);
}

void SkillTables::Skill::AddHitOrProjectile(std::int32_t kind, std::int32_t id, float delayTime,
                                            const std::string& offset, float degree) {
  constexpr std::int32_t Hit = 1, Projectile = 2;
  // Only these two kinds reach `steps_`, so one bool is enough to tell them apart from here on.
  if (kind == Hit || kind == Projectile) steps_.push_back({kind == Hit, id, delayTime, ParseOffset(offset), degree});
}

const SkillTables::Skill::Step& SkillTables::Skill::StepAt(std::int32_t index) const {
  // Static because the function returns a reference, which must stay valid after the call. Its
  // default values are what the accessors report for an index out of range.
  static const Step none;
  return index >= 0 && index < GetHitOrProjectileCount() ? steps_[index] : none;
}

RowPtr<SkillTables::SkillHit> SkillTables::Skill::GetSkillHit(std::int32_t index) const {
  const Step& step = StepAt(index);
  // A hit names its row directly. A projectile needs two lookups: first its own row, then the hit
  // id stored there. An index out of range yields the default step, which isn't a hit and so takes
  // the projectile path.
  if (step.IsHit) return SkillRows().GetSkillHit(step.Id);
  const auto projectile = SkillRows().GetSkillProjectile(step.Id);
  return projectile ? SkillRows().GetSkillHit(projectile->GetSkillHitId()) : nullptr;
}

// Some columns get a different name here: ApplyFactor becomes the parameter, Time the duration and
// ApplyRate the delay.
SkillTables::SkillBuffDebuff::SkillBuffDebuff(const Master_SkillBuffDebuff& row)
    : id_(row.BuffDebuffId),
      sort_{row.BuffDebuffType},
      successRate_(row.SuccessRate),
      parameter_(row.ApplyFactor),
      duration_(row.Time),
      applyDelay_(row.ApplyRate),
      effectName_(row.BuffDebuffEffect),
      effectLink_{row.BuffDebuffEffectLink},
      effectLinkOffset_(ParseOffset(row.BuffDebuffEffectLinkOffset)),
      effectSoundName_(row.BuffDebuffSound),
      isRenewal_(row.Renewal != 0) {}

// There are always five rates, also when some are 0, so a draw that selects nothing returns 5.
SkillTables::SkillRate::SkillRate(const Master_SkillRate& row)
    : rates_{row.Skill1, row.Skill2, row.Skill3, row.Skill4, row.Skill5} {}

// Draws a number and subtracts the rates in turn until it is used up. With rates 50, 30, 10, 0, 0
// and index 0 excluded, the total is 50. A draw of 35 leaves 5 after index 1 and -5 after index 2,
// so the result is 2. A draw of 45 still has 5 left at the end, so no skill is chosen.
std::int32_t SkillTables::SkillRate::GetRandomSkillIndex(const std::set<std::int32_t>& excludedSkillIndexes) const {
  float total = 100;
  // Excluded rates are taken off 100, not off the sum of the rates, so the share for drawing
  // nothing keeps its size relative to the remaining skills. An excluded index outside 0 to 4
  // makes GetSkillRate throw.
  for (const std::int32_t index : excludedSkillIndexes) total -= GetSkillRate(index);
  float drawn = App::current().random().range(0.0f, total);
  for (std::int32_t index = 0; index < GetSkillRateCount(); ++index) {
    if (excludedSkillIndexes.contains(index)) continue;
    drawn -= rates_[index];
    if (drawn <= 0) return index;
  }
  return GetSkillRateCount();
}

SkillTables::SkillTarget::SkillTarget(const Master_SkillTargetting& row) : id_(row.TargettingID) {
  const std::pair<std::int32_t, std::int32_t> rules[] = {
      {row.Target1, row.TargetParam1},   {row.Target2, row.TargetParam2},   {row.Target3, row.TargetParam3},
      {row.Target4, row.TargetParam4},   {row.Target5, row.TargetParam5},   {row.Target6, row.TargetParam6},
      {row.Target7, row.TargetParam7},   {row.Target8, row.TargetParam8},   {row.Target9, row.TargetParam9},
      {row.Target10, row.TargetParam10}, {row.Target11, row.TargetParam11}, {row.Target12, row.TargetParam12},
      {row.Target13, row.TargetParam13}, {row.Target14, row.TargetParam14}, {row.Target15, row.TargetParam15}};
  for (const auto& [condition, parameter] : rules) {
    // Condition 0 marks an unused pair and is dropped. The others keep their order, which is the
    // order of their indexes: conditions 2, 0, 4 become rule 0 with condition 2 and rule 1 with
    // condition 4.
    if (condition != 0) rules_.push_back({SkillTarget::Condition{condition}, parameter});
  }
}

// The two texts are stored as they come from the table and are localised each time they are read.
SkillTables::Buff::Buff(const Master_Buff& row)
    : Id(row.BuffId),
      Value01(row.Value01),
      Value02(row.Value02),
      Type{row.Type},
      IsMark(row.Icon != 0),
      ResourceName(row.IconName),
      descriptionNormal_(row.Text01),
      descriptionLessOneMinute_(row.Text02) {}

// Empties five of the seven maps. The target rules and the player's buffs stay until their own
// setters replace them.
void SkillTables::InitSkills() {
  skills_.Clear();
  skillBuffDebuffs_.Clear();
  skillHits_.Clear();
  skillProjectiles_.Clear();
  skillRates_.Clear();
}

void SkillTables::SetSkillData(const Master_SkillBases& table) {
  skills_.Clear();
  for (const Master_SkillBase& row : table.Data) AddRow<Rows::Unique>(skills_, row.SkillID, row);
}

void SkillTables::SetSkillBuffDebuffData(const Master_SkillBuffDebuffs& table) {
  skillBuffDebuffs_.Clear();
  for (const Master_SkillBuffDebuff& row : table.Data) AddRow<Rows::Unique>(skillBuffDebuffs_, row.BuffDebuffId, row);
}

void SkillTables::SetSkillHitData(const Master_SkillHits& table) {
  skillHits_.Clear();
  for (const Master_SkillHit& row : table.Data) AddRow<Rows::Unique>(skillHits_, row.SkillHitID, row);
}

void SkillTables::SetSkillProjectileData(const Master_SkillBullets& table) {
  skillProjectiles_.Clear();
  for (const Master_SkillBullet& row : table.Data) AddRow<Rows::Unique>(skillProjectiles_, row.SkillBulletID, row);
}

void SkillTables::SetSkillRateData(const Master_SkillRates& table) {
  skillRates_.Clear();
  for (const Master_SkillRate& row : table.Data) {
    // The lookup creates missing levels on the way, and a new entry starts as a null pointer. If
    // two rows have the same three keys, the first one is kept. A row is stored at once, so no
    // inner map stays empty, which GetSkillRate relies on.
    RowPtr<SkillRate>& rate = skillRates_[row.RateId][row.TimeMax][row.HPMax];
    if (!rate) rate = std::make_shared<const SkillRate>(row);
  }
}

void SkillTables::SetSkillTargetData(const Master_SkillTargettings& table) {
  skillTargets_.Clear();
  for (const Master_SkillTargetting& row : table.Data) AddRow<Rows::Unique>(skillTargets_, row.TargettingID, row);
}

void SkillTables::SetBuffData(const Master_Buffs& table) {
  buffs_.Clear();
  for (const Master_Buff& row : table.Data) AddRow<Rows::Unique>(buffs_, row.BuffId, row);
}

RowPtr<SkillTables::SkillRate> SkillTables::GetSkillRate(std::int32_t rateId, std::int32_t timeRate,
                                                         std::int32_t hpRate) const {
  // The keys of `ranges` are upper bounds. Values above the last bound belong to the last range.
  const auto upTo = [](const auto& ranges, std::int32_t value) -> const auto& {
    // Finds the first bound that isn't below the value. With bounds 30, 60 and 100, a value of 30
    // selects 30, 31 selects 60, and 120 falls back to 100. Stepping back from the end needs at
    // least one entry, which SetSkillRateData guarantees.
    const auto found = ranges.lower_bound(value);
    return found == ranges.end() ? std::prev(found)->second : found->second;
  };
  // Find doesn't add an entry for an unknown id, which operator[] would do. The result is then
  // null. For a known id, the time range is chosen first and the hit point range is searched only
  // inside it.
  const auto* rates = skillRates_.Find(rateId);
  return rates ? upTo(upTo(*rates, timeRate), hpRate) : nullptr;
}

void SkillTables::TestSkill() const { VisitRows(skills_, &Skill::GetCastingEffectCount); }
void SkillTables::TestSkillBuffDebuff() const { VisitRows(skillBuffDebuffs_, &SkillBuffDebuff::GetId); }
void SkillTables::TestSkillHit() const { VisitRows(skillHits_, &SkillHit::GetEffectNameCount); }
void SkillTables::TestSkillProjectile() const { VisitRows(skillProjectiles_, &SkillProjectile::GetEffectNameCount); }

void SkillTables::TestSkillRate() const {
  // The hit point maps are the innermost level, so two loops are needed to reach the rows.
  for (const auto& [id, byTime] : skillRates_)
    for (const auto& [time, byHp] : byTime) VisitRows(byHp, [](const SkillRate&) {});
}

}  // namespace talvora
