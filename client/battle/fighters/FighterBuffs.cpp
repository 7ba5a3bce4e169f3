// The part of MapObjectBattleCharacter that handles buffs and debuffs.
#include <algorithm>

#include "client/battle/fighters/MapObjectBattleCharacter.hpp"
#include "client/battle/fighters/skills/Casting.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "engine/app/App.hpp"

namespace talvora {
namespace {

// The fraction of a millisecond is cut off, so 0.0015 seconds becomes 1 ms.
std::chrono::milliseconds ToMilliseconds(float seconds) {
  return std::chrono::milliseconds(static_cast<std::int64_t>(seconds * 1000));
}

Fighter::BuffSort BuffSortOf(const Fighter::BuffDebuff& entry) { return entry.Row->GetSort(); }

}  // namespace

// The pointer leads into the vector, so don't keep it across a call that adds or removes a buff.
const Fighter::BuffDebuff* MapObjectBattleCharacter::GetBuffDebuff(BuffSort sort) const {
  const auto found = std::ranges::find(buffDebuffs_, sort, BuffSortOf);
  return found == buffDebuffs_.end() ? nullptr : &*found;
}

void MapObjectBattleCharacter::AddBuffDebuff(std::int32_t buffDebuffId, std::int32_t str) {
  const auto row = SkillRows().GetSkillBuffDebuff(buffDebuffId);
  // A roll equal to the rate fails. A rate of 30 lets rolls from 0 to 29 through, and a rate of 0
  // never succeeds.
  if (!row || App::current().random().range(std::int64_t{0}, std::int64_t{100}) >= row->GetSuccessRate()) return;
  const BuffSort sort = row->GetSort();
  if (CheckResistance(sort)) return ResistBuffDebuff(sort);
  // Without renewal, the running entry keeps its old finish time and strength.
  if (GetBuffDebuff(sort) && !row->IsRenewal()) return;
  // This must come before ApplyImmediateEffect(), because removing an old Frozen entry sets the
  // speed rate back to 1 and would cancel the new slowdown.
  RemoveBuffDebuff(sort);

  const DateTime now = Timer::GetUtcDateTime();
  Object* effect = ShowSkillEffect(row->GetEffectName(), GetLink(row->GetEffectLink()), row->GetEffectLinkOffset());
  // Add the entry before its immediate effect. If the first poison damage kills the fighter, the
  // cleanup on death then finds this entry too.
  buffDebuffs_.push_back({row, now, now + ToMilliseconds(row->GetDuration()), str, BorrowedEffect(effect)});
  ApplyImmediateEffect(*row, str);
  PlaySkillSound(row->GetEffectSoundName());
}

void MapObjectBattleCharacter::ApplyImmediateEffect(const SkillTables::SkillBuffDebuff& row, std::int32_t str) {
  switch (row.GetSort()) {
    case BuffSort::Frozen:
      return SetSpeedRate(row.GetParameter() / 100);
    case BuffSort::PoisonOrBurn:
      return TakeDamage(PercentOf(str, row.GetParameter()));
    case BuffSort::Restriction:
      // A fighter in any other state keeps it, so a restriction doesn't break off an attack.
      if (state_ != State::Walk && state_ != State::Run) return;
      [[fallthrough]];
    case BuffSort::Stun:
      // Stop the cool time, because its end would move the stunned fighter or interrupt its next action.
      coolTime_.stop();
      isInAction_ = false;
      return SetState(State::Idle);
    default:
      return;
  }
}

void MapObjectBattleCharacter::RemoveBuffDebuff(BuffSort sort) {
  const auto found = std::ranges::find(buffDebuffs_, sort, BuffSortOf);
  if (found == buffDebuffs_.end()) return;
  found->Effect.End();
  buffDebuffs_.erase(found);

  if (sort == BuffSort::Frozen) SetSpeedRate(1);
  if (sort != BuffSort::Stun && sort != BuffSort::Restriction) return;
  // The fighter may be attacking, because a restriction only prevents it from walking. Don't interrupt the attack.
  const bool isStillHeld = GetBuffDebuff(BuffSort::Stun) || GetBuffDebuff(BuffSort::Restriction);
  // If a stun ends after 3 seconds and a restriction after 5, OnStunEnded() can run only at the
  // second removal.
  if (!IsDead() && !isInAction_ && !isStillHeld) OnStunEnded();
}

void MapObjectBattleCharacter::RemoveAllDebuff() {
  // After a removal the next entry moves into slot `i`, so the index only advances past entries
  // that stay.
  for (std::size_t i = 0; i < buffDebuffs_.size();) {
    if (buffDebuffs_[i].Row->isDebuff())
      RemoveBuffDebuff(BuffSortOf(buffDebuffs_[i]));
    else
      ++i;
  }
}

void MapObjectBattleCharacter::RemoveAllBuffDebuff() {
  while (!buffDebuffs_.empty()) RemoveBuffDebuff(BuffSortOf(buffDebuffs_.front()));
}

// Poison can kill the fighter. Its death clears `buffDebuffs_`, which ends the loop.
void MapObjectBattleCharacter::ProcessBuffDebuff() {
  for (std::size_t i = 0; i < buffDebuffs_.size();) {
    const DateTime now = Timer::GetUtcDateTime();
    BuffDebuff& entry = buffDebuffs_[i];
    // Expiry is checked before the tick. With a duration of 3 seconds and a delay of 1, the ticks
    // come at 1 and 2, and at 3 the entry is removed instead.
    if (now >= entry.FinishTime) {
      RemoveBuffDebuff(BuffSortOf(entry));
      continue;
    }
    // Advance before the damage below, because `entry` may no longer exist after it.
    ++i;
    // If several ticks were missed, apply one per frame.
    const DateTime nextTick = entry.AppliedTime + ToMilliseconds(entry.Row->GetApplyDelay());
    if (entry.Row->GetApplyDelay() == 0 || now < nextTick) continue;
    // Step by the exact delay instead of using `now`, so a late frame doesn't shift the later
    // ticks.
    entry.AppliedTime = nextTick;
    if (BuffSortOf(entry) == BuffSort::PoisonOrBurn) TakeDamage(PercentOf(entry.Str, entry.Row->GetParameter()));
  }
}

}  // namespace talvora
