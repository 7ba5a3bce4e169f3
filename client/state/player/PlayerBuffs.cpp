/*
 * Groups the player's buffs by type and then by id, and adds up the values of those that are
 * active. SetBuff replaces the whole set, while AddBuff adds or renews one. Inactive buffs aren't
 * removed, so the sums test IsActive each time they are asked for and need no update when a buff
 * ends.
 */
#include "client/state/player/PlayerBuffs.hpp"

#include <algorithm>

#include "client/masterdata/tables/SkillTables.hpp"
#include "client/protocol/messages/records/Battles.hpp"

namespace talvora {
namespace {

// The value is a pointer to a column of the buff table, so both getters share this loop. Two
// active buffs of 10 and 20 give 30.
std::int32_t SumBuffValues(const auto& buffs, BuffType type, auto value) {
  const auto ofType = buffs.find(type);
  if (ofType == buffs.end()) return 0;
  std::int32_t sum = 0;
  for (const auto& [id, buff] : ofType->second) {
    const auto row = buff.IsActive() ? SkillRows().GetBuff(id) : nullptr;
    if (row) sum += (*row).*value;
  }
  return sum;
}

}  // namespace

void PlayerBuffs::SetBuff(const std::vector<Proto_Buff>& buffs) {
  buffs_.clear();
  // A negative time is raised to 0 before it becomes unsigned.
  for (const Proto_Buff& buff : buffs) AddBuff(buff.BuffId, std::max(buff.Time, 0));
}

void PlayerBuffs::AddBuff(std::int32_t id, std::uint64_t finishTime) {
  const auto row = SkillRows().GetBuff(id);
  // A repeated id replaces the earlier entry and its finish time, so it isn't counted twice. Ids
  // without a table row are ignored.
  if (row) buffs_[row->Type].insert_or_assign(id, Buff(id, row->Type, finishTime));
}

bool PlayerBuffs::HasBuff(std::int32_t id) const {
  return std::any_of(buffs_.begin(), buffs_.end(), [id](const auto& type) { return type.second.contains(id); });
}

bool PlayerBuffs::HasBuff(BuffType type) const {
  const auto buffs = buffs_.find(type);
  return buffs != buffs_.end() && std::any_of(buffs->second.begin(), buffs->second.end(),
                                              [](const auto& buff) { return buff.second.IsActive(); });
}

// The result points into buffs_, so don't keep it across SetBuff, which clears the map.
const PlayerBuffs::Buff* PlayerBuffs::GetBuff(std::int32_t id) const {
  for (const auto& [type, buffs] : buffs_) {
    const auto buff = buffs.find(id);
    if (buff != buffs.end() && buff->second.IsActive()) return &buff->second;
  }
  return nullptr;
}

std::int32_t PlayerBuffs::GetBuffValue01(BuffType type) const {
  return SumBuffValues(buffs_, type, &SkillTables::Buff::Value01);
}
std::int32_t PlayerBuffs::GetBuffValue02(BuffType type) const {
  return SumBuffValues(buffs_, type, &SkillTables::Buff::Value02);
}

std::uint64_t PlayerBuffs::GetBuffCartSpeedFinishTime() const {
  const auto buffs = buffs_.find(BuffType::CartSpeed);
  if (buffs == buffs_.end()) return 0;
  for (const auto& [id, buff] : buffs->second)
    if (buff.IsActive()) return buff.GetFinishTime();
  return 0;
}

}  // namespace talvora
