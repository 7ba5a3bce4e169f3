/*
 * Carries out the timed steps of a skill and applies their hits. PlaySkillSteps decides when a
 * step is due, and ApplyHit turns the striker's strength into damage or healing by way of
 * PercentOf.
 */
#include "client/battle/fighters/skills/Casting.hpp"

#include "client/battle/fighters/FighterGroup.hpp"
#include "client/foundation/sound/SoundManager.hpp"

namespace talvora {

void PlaySkillSound(const std::string& name) {
  if (!name.empty()) SoundManager::Instance().PlayOnce(name);
}

// The parameters are taken by value because the coroutine outlives the call that starts it.
Routine PlaySkillSteps(RowPtr<SkillTables::Skill> skill, float flowTime, std::function<void(std::int32_t)> play) {
  for (std::int32_t step = 0; step < skill->GetHitOrProjectileCount(); ++step) {
    const float delay = skill->GetHitOrProjectileDelayTime(step);
    // Delays count from the start of the skill. With a flowTime of 0.2 and delays of 0.5 and 0.9,
    // the waits are 0.3 and 0.4.
    if (flowTime < delay) co_await forSeconds(delay - flowTime);
    flowTime = delay;
    play(step);
  }
}

void PlayHitFeedback(const SkillTables::SkillHit& hit, FighterGroup& group) {
  constexpr float ShakeSeconds = 0.3f, ShakeMagnitude = 5;
  PlaySkillSound(hit.GetHitSound());
  if (hit.IsCameraSwing()) group.ShakeCamera(ShakeSeconds, ShakeMagnitude);
}

void ApplyHit(const SkillTables::Skill& skill, const SkillTables::SkillHit& hit, const Striker& striker,
              FighterGroup& group, Fighter& target) {
  using Type = SkillTables::SkillHit::DamageHealType;
  const bool hasBonus = !target.isMonster() && hit.IsMoreDamageHealAmountUnit(target.GetId());
  // A strength of 200 with an amount of 150 and a bonus of 50 gives 400.
  const std::int32_t amount =
      PercentOf(striker.Str, hit.GetDamageHealAmount() + (hasBonus ? hit.GetMoreDamageHealAmountRate() : 0));
  if (striker.IsVerified) group.AddVerifySkill(striker.Id, striker.IsMonster, hit.GetId(), amount);

  if (hit.GetDamageHealType() == Type::Damage) target.TakeDamage(amount);
  if (hit.GetDamageHealType() == Type::Heal)
    target.TakeHeal(amount, skill.GetTargetType() == SkillTables::Skill::TargetType::AllDeadAlly);

  // Tested after the damage, because a fighter killed by this hit gets no buff. A negative id
  // removes debuffs instead, and 0 does neither.
  if (!target.IsDead() && hit.GetBuffId() > 0) target.AddBuffDebuff(hit.GetBuffId(), striker.Str);
  if (!target.IsDead() && hit.GetBuffId() < 0) target.RemoveAllDebuff();

  ShowSkillEffect(hit.GetEffectName(striker.Level - 1), target.GetLink(hit.GetEffectLink()), hit.GetEffectLinkOffset());
}

std::int32_t PercentOf(std::int32_t str, std::int32_t percent) {
  // The product needs 64 bits: 30,000,000 times 100 already exceeds the 32-bit range.
  return static_cast<std::int32_t>(std::int64_t{str} * percent / 100);
}

std::int32_t PercentOf(std::int32_t amount, float percent) {
  return static_cast<std::int32_t>(static_cast<double>(amount) * percent / 100);
}

}  // namespace talvora
