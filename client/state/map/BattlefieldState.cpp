/*
 * Keeps the monster groups, monsters and birds of a map in three maps that share the group's
 * unique id as key. Strength and maximum hit points are looked up in the tables when a record is
 * created. A won battle passes through SetBattleResult or SetDungeonBattleResult, which fill the
 * group's reward list; GetSpoils turns that list into what the player gets, and
 * ReceiveBattleReward hands it out. Removing a group leaves its monsters and birds in the other
 * two maps, so they have to be removed separately.
 */
#include "client/state/map/BattlefieldState.hpp"

#include <algorithm>

#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/protocol/messages/records/Battles.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/Battle.hpp"
#include "client/state/rules/Gathering.hpp"
#include "client/state/village/UnitState.hpp"

namespace talvora {

using MapObjectMonster = BattlefieldState::MapObjectMonster;
using MapObjectMonsterGroup = BattlefieldState::MapObjectMonsterGroup;
using MapObjectUnit = BattlefieldState::MapObjectUnit;

MapObjectMonster::MapObjectMonster(std::int64_t uniqueId, std::int32_t id, std::int32_t level)
    : UniqueId(uniqueId), Id(id) {
  SetLevel(level);
}

// The row is looked up by `Id`, which must therefore be set first. An id that isn't in the tables
// gives 0 strength and 0 hit points.
void MapObjectMonster::SetLevel(std::int32_t level) {
  level_ = level;
  const auto row = MonsterRows().GetMonster(Id);
  Str = row ? MonsterStat(row->GetStr(), row->GetStrFactor(), level) : 0;
  MaxHp = row ? MonsterStat(row->GetHp(), row->GetHpFactor(), level) : 0;
  Hp = MaxHp;
}

RowPtr<MonsterTables::MonsterGroup> MapObjectMonsterGroup::MasterDataMonsterGroup() const {
  return MonsterRows().GetMonsterGroup(id_, level_);
}

// Overwrites the start time, so a time that comes from elsewhere has to be set after the state.
// Leaving Battle doesn't record a finish time: SetBattleFinishTime has to be called for that.
// DungeonRegen sets no time at all.
void MapObjectMonsterGroup::SetState(State state) {
  state_ = state;
  if (state == State::Regen) SetRegenStartTime(Timer::GetUnixTime());
  if (state == State::Battle) SetBattleStartTime(Timer::GetUnixTime());
}

std::uint64_t MapObjectMonsterGroup::GetBattleRegenTime() const {
  return battleStartTime_ + MonsterTables::MonsterGroup::BattleStateRegenSecondTime;
}

std::int32_t MapObjectMonsterGroup::GetBattleElapsedTime() const {
  if (state_ == State::Idle) return 0;
  const std::uint64_t end = state_ == State::Battle ? Timer::GetUnixTime() : std::uint64_t{battleFinishTime_};
  // The times are unsigned, so they are compared before subtracting. A start of 1000 and an end of
  // 1090 give 90; an end before the start gives 0 instead of wrapping around to a huge number.
  return end > battleStartTime_ ? static_cast<std::int32_t>(end - battleStartTime_) : 0;
}

// The finish time is fixed here from the group's current level, so a later SetLevel doesn't move
// it. Without a table row, regeneration ends at the moment it starts.
void MapObjectMonsterGroup::SetRegenStartTime(std::uint64_t time) {
  const auto row = MasterDataMonsterGroup();
  regenStartTime_ = time;
  regenFinishTime_ = time + (row ? row->GetRegenSecondsTime() : 0);
}

bool MapObjectMonsterGroup::SetBattleResult(std::int32_t stars, std::int32_t randomRate, std::int32_t randomGold) {
  const auto row = MasterDataMonsterGroup();
  // Both checks come before the first change, so that a failure leaves the earlier rank and
  // rewards intact.
  if (!row || !IsValidStarCount(stars)) return false;
  SetBattleResultRank(stars);
  // Drops the rewards of an earlier result; otherwise a second call would add to them.
  InitBattleReward();
  for (const Rewards::Reward& reward : BattleDrop(*row, stars, randomRate, randomGold))
    AddBattleReward(reward.RewardType, reward.RewardId, reward.RewardCount);
  return true;
}

// Works like SetBattleResult, but the list gets a single chest, or stays empty if AddBattleReward
// rejects it.
bool MapObjectMonsterGroup::SetDungeonBattleResult(std::int32_t stars) {
  const auto row = MasterDataMonsterGroup();
  if (!row || !IsValidStarCount(stars)) return false;
  SetBattleResultRank(stars);
  InitBattleReward();
  const Rewards::Reward chest = DungeonChest(*row, stars);
  AddBattleReward(chest.RewardType, chest.RewardId, chest.RewardCount);
  return true;
}

void MapObjectMonsterGroup::AddBattleReward(RewardType type, std::int32_t itemId, std::int32_t count) {
  if (type <= RewardType::None || type >= RewardType::Max || count <= 0) return;
  battleRewards_.push_back({type, itemId, count});
}

std::int32_t MapObjectMonsterGroup::GetBattleRewardBottleGoldStar() const {
  const auto row = MasterDataMonsterGroup();
  return row ? BottleExpFor(*row, battleResultRank_) : 0;
}

// With a maximum of 500, 480 in the bottle and a result worth 30, the room is 20, so 20 is
// returned. An overfull bottle gives 0. The inner max keeps the upper bound from falling below 0,
// since std::clamp requires ordered bounds.
std::int32_t MapObjectMonsterGroup::GetReceivableBottleExp() const {
  const std::int64_t room = Self().GetGoodsMax(Currency::BottleExp) - Self().BottleExp();
  return static_cast<std::int32_t>(std::clamp<std::int64_t>(room, 0, std::max(GetBattleRewardBottleGoldStar(), 0)));
}

Rewards MapObjectMonsterGroup::GetSpoils() const {
  std::vector<Rewards::Reward> drop;
  for (const BattleReward& reward : battleRewards_)
    drop.emplace_back(reward.RewardType, reward.RewardItemId, reward.RewardCount);
  return SpoilsOf(drop);
}

// The reward list isn't cleared here, so call this once for each victory. The bottle experience
// isn't part of the list and is handed out separately, limited to the room in the bottle.
void MapObjectMonsterGroup::ReceiveBattleReward() const {
  if (const std::int32_t exp = GetReceivableBottleExp(); exp > 0)
    Game().FlyRewardOnScreen({RewardType::BottleExp, 0, exp});

  for (const Rewards::Reward& reward : GetSpoils()) {
    Game().FlyRewardOnScreen(reward);
    // Counts piggies, not rewards: one reward of 3 piggies passes 3.
    if (reward.RewardType == RewardType::Piggy)
      History().IncreaseActionCount(GameEventSystem::ActionTypes::BabyPiggyGetCount_FromWorld, -1, reward.RewardCount);
  }
}

// Keeps the next number above every number passed in, whatever their order. If the next is 2,
// index 4 raises it to 5, and index 1 then changes nothing.
void MapObjectMonsterGroup::UpdateNextUnitIndex(std::int32_t unitIndex) {
  if (unitIndex >= nextUnitIndex_) nextUnitIndex_ = unitIndex + 1;
}

MapObjectUnit::MapObjectUnit(std::int32_t id, std::int32_t index, std::int32_t cartMasterId)
    : Id(id), Index(index), Level(1), CartId(cartMasterId) {
  // The qualification is needed because `Units` alone would name the list type of BattlefieldState
  // here. Level stays 1 if the player's units don't include this bird.
  if (const auto unit = talvora::Units().GetUnit(id)) Level = unit->GetLevel();
  SetStats();
  // Must follow SetStats, so that the bird starts with the cart's bonus included in its hit
  // points.
  Hp = MaxHp;
}

// Restores a bird that is already in battle. Level and current hit points come from the record, so
// damage is kept; only strength and maximum hit points are derived again.
MapObjectUnit::MapObjectUnit(const Proto_DeployedUnit& record)
    : Id(record.UnitId),
      Index(record.Index),
      Level(record.Level),
      Hp(record.HP),
      CartId(record.CartId),
      Position(record.PosX, record.PosY, record.PosZ),
      Rotation(record.RotX, record.RotY, record.RotZ) {
  SetStats();
}

// A UnitAbility buff raises both stats, a UnitAtk buff only the strength. For a bird with strength
// 20 and 100 hit points, values of 5 and 30 give 25 and 130 with UnitAbility, but 25 and 100 with
// UnitAtk.
void MapObjectUnit::SetStats() {
  if (const auto row = UnitRows().GetUnitUpgrade(Id, Level)) {
    Str = row->GetStr();
    MaxHp = row->GetHp();
  }
  const auto cart = CartRows().GetCart(CartId);
  const auto buff = cart ? SkillRows().GetBuff(cart->BuffId) : nullptr;
  if (!buff) return;
  const bool isAbility = buff->Type == BuffType::UnitAbility;
  if (isAbility || buff->Type == BuffType::UnitAtk) Str += buff->Value01;
  if (isAbility) MaxHp += buff->Value02;
}

void BattlefieldState::ResetBattlefield() {
  units_.clear();
  monsters_.clear();
  groups_.clear();
}

// For a known id, the other arguments are ignored: level and state stay as they are. A new id
// first gets an empty pointer, which is filled at once, so lookups don't meet an empty entry.
MapObjectMonsterGroup& BattlefieldState::AddMapObjectMonsterGroup(std::int64_t uniqueId, std::int32_t id,
                                                                  std::uint32_t level,
                                                                  MapObjectMonsterGroup::State state) {
  auto& group = groups_[uniqueId];
  if (!group) group = std::make_unique<MapObjectMonsterGroup>(uniqueId, id, level, state);
  return *group;
}

MapObjectMonsterGroup* BattlefieldState::GetMapObjectMonsterGroup(std::int64_t uniqueId) const {
  const auto group = groups_.find(uniqueId);
  return group == groups_.end() ? nullptr : group->second.get();
}

// The group itself doesn't have to exist yet, because the monsters are stored under its id in a
// map of their own.
MapObjectMonster& BattlefieldState::AddMapObjectMonster(std::int64_t groupUniqueId, std::int64_t uniqueId,
                                                        std::int32_t id, std::int32_t level) {
  auto& monster = monsters_[groupUniqueId][uniqueId];
  if (!monster) monster = std::make_unique<MapObjectMonster>(uniqueId, id, level);
  return *monster;
}

MapObjectMonster* BattlefieldState::GetMapObjectMonster(std::int64_t groupUniqueId, std::int64_t uniqueId) const {
  const Monsters* monsters = GetMapObjectMonsterDictionary(groupUniqueId);
  if (!monsters) return nullptr;
  const auto monster = monsters->find(uniqueId);
  return monster == monsters->end() ? nullptr : monster->second.get();
}

const BattlefieldState::Monsters* BattlefieldState::GetMapObjectMonsterDictionary(std::int64_t groupUniqueId) const {
  const auto monsters = monsters_.find(groupUniqueId);
  return monsters == monsters_.end() ? nullptr : &monsters->second;
}

// Add the group before its birds: without it, the bird is stored, but no group learns that its
// index is taken. The returned reference stays valid as the list grows, since each bird is
// allocated separately.
MapObjectUnit& BattlefieldState::AddMapObjectUnit(std::int64_t groupUniqueId, MapObjectUnit unit) {
  if (auto* group = GetMapObjectMonsterGroup(groupUniqueId)) group->UpdateNextUnitIndex(unit.Index);
  return *units_[groupUniqueId].emplace_back(std::make_unique<MapObjectUnit>(std::move(unit)));
}

const BattlefieldState::Units* BattlefieldState::GetMapObjectUnitList(std::int64_t groupUniqueId) const {
  const auto units = units_.find(groupUniqueId);
  return units == units_.end() ? nullptr : &units->second;
}

std::int32_t BattlefieldState::GetMapObjectUnitCount(std::int64_t groupUniqueId) const {
  const Units* units = GetMapObjectUnitList(groupUniqueId);
  return units ? static_cast<std::int32_t>(units->size()) : 0;
}

// Empties the list but keeps its entry, so GetMapObjectUnitList then returns an empty list instead
// of null. The group's next unit index isn't reset.
void BattlefieldState::RemoveMapObjectUnits(std::int64_t groupUniqueId) {
  const auto units = units_.find(groupUniqueId);
  if (units != units_.end()) units->second.clear();
}

}  // namespace talvora
