/*
 * Builds monsters, monster groups and group drops from their tables, and answers the lookups that
 * need more than a map access. The Set methods empty their map and refill it, so a new table
 * replaces the old one. A group stores monster ids rather than monsters: its constructor leaves
 * out ids that MonsterRows() doesn't know, and GetBattlePower looks the rest up again. A group is
 * chosen by id and player level, a drop by id and a drawn number.
 */
#include "client/masterdata/tables/MonsterTables.hpp"

#include <algorithm>

#include "client/foundation/assets/AssetManager.hpp"
#include "client/masterdata/ColumnText.hpp"
#include "client/masterdata/MasterDataPlayer.hpp"
#include "client/masterdata/TableRows.hpp"
#include "client/protocol/messages/masterdata/Monsters.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

MonsterTables::Monster::Monster(const Master_Monster& row)
    : id_(row.MonsterId),
      name_(row.MonsterName),
      resourceName_(row.MonsterFileName),
      role_{row.Role},
      tier_{row.Tier},
      str_(row.MonsterStr),
      hp_(row.MonsterHp),
      walkSpeed_(row.MonsterWalkSpeed),
      runSpeed_(row.MonsterRunSpeed),
      strFactor_(row.StrFactor),
      hpFactor_(row.HpFactor),
      recoveryPerSecond_(row.RecoveryPerSec),
      skillRateId_(row.RateId),
      shadowScale_(row.ShadowScale),
      shadowCenter_(row.ShadowCenter),
      resistances_(ParseIds(row.BuffDebuff_Resistance, "; ")),
      rewardExp_(row.RewardExp) {
  // A column with 0 holds no skill and is left out, so GetSkillId counts the skills that are
  // present, not the columns. The columns 7, 0, 9, 0, 0 give two skills, with 9 at index 1.
  for (const std::int32_t skill : {row.Skill1, row.Skill2, row.Skill3, row.Skill4, row.Skill5}) {
    if (skill != 0) skillIds_.push_back(skill);
  }
}

bool MonsterTables::Monster::CheckResistance(std::int32_t buffDebuffId) const {
  return std::ranges::find(resistances_, buffDebuffId) != resistances_.end();
}

MonsterTables::MonsterGroup::MonsterGroup(const Master_MonsterGroup& row)
    : id_(row.MonsterGroupId),
      sort_{row.MonsterGroupType},
      playerLevelMin_(row.UserLvMin),
      playerLevelMax_(row.UserLvMax),
      rankTimeLimits_{row.Star2Time, row.Star3Time},
      rewardDropIds_{row.Star1DropID, row.Star2DropID, row.Star3DropID},
      rankExps_{row.BaseBottleExp, row.Star2BottleExp, row.Star3BottleExp},
      regenSecondsTime_(row.MonsterGroupRegenTime),
      range_(row.Range),
      collider_(row.Collider),
      iconDistance_(row.IconDistance),
      prisonType_(row.PrisonType),
      name_(row.MonsterGroupName),
      resourceName_(row.Icon) {
  // A part that doesn't parse fails the load, but 0 and ids without a monster row are skipped. An
  // id that is listed twice is kept twice, and counts twice in GetBattlePower.
  for (const std::string& part : SplitText(row.MonsterId, ';')) {
    const auto id = ParseId(part);
    if (!id) throw MasterDataError("has a group with the invalid monster id \"" + part + "\"");
    if (*id != 0 && MonsterRows().GetMonster(*id)) monsterIds_.push_back(*id);
  }
}

std::int32_t MonsterTables::MonsterGroup::GetMonsterId(std::int32_t index) const {
  // 0 can stand for "no monster" because the constructor never stores it.
  return index >= 0 && index < GetMonsterIdCount() ? std::int32_t{monsterIds_[index]} : 0;
}

std::int32_t MonsterTables::MonsterGroup::GetBattlePower() const {
  const std::int64_t level = CurrentPlayer().Level();
  std::int64_t power = 0;
  for (const std::int32_t id : monsterIds_) {
    const auto monster = MonsterRows().GetMonster(id);
    if (!monster) continue;
    // The factors are thousandths per player level. At level 20, Hp 1000 with factor 500 and Str
    // 50 with factor 250 add 1000 + 10 + 10 * (50 + 5) = 1560. The 64-bit level keeps the products
    // from overflowing 32 bits.
    power += monster->GetHp() + level * monster->GetHpFactor() / 1000 +
             10 * (monster->GetStr() + level * monster->GetStrFactor() / 1000);
  }
  return static_cast<std::int32_t>(power);
}

MonsterTables::MonsterGroupDrop::MonsterGroupDrop(const Master_MonsterGroupDrop& row)
    : id_(row.DropId), rate_(row.DropRate) {
  AddReward(row.RewardType01, row.RewardId01, row.RewardCount01);
  AddReward(row.RewardType02, row.RewardId02, row.RewardCount02);
  AddReward(row.RewardType03, row.RewardId03, row.RewardCount03);
  AddReward(row.RewardType04, row.RewardId04, row.RewardCount04);
  AddReward(row.RewardType05, row.RewardId05, row.RewardCount05);
  AddReward(row.RewardType06, row.RewardId06, row.RewardCount06);
}

void MonsterTables::MonsterGroupDrop::AddReward(std::int32_t rewardType, std::int32_t rewardItemId,
                                                std::int32_t rewardCount) {
  // Skipping type 0 closes the gap, so reward indexes can differ from the column numbers.
  if (rewardType != 0) rewards_.push_back({RewardType{rewardType}, rewardItemId, rewardCount});
}

MonsterTables::MonsterGroupDrop::Reward MonsterTables::MonsterGroupDrop::RewardAt(std::int32_t index) const {
  return index >= 0 && index < GetRewardTypeCount() ? rewards_[index] : Reward{RewardType::None, 0, 0};
}

void MonsterTables::InitMonsters() {
  monsters_.Clear();
  monsterGroups_.Clear();
}

void MonsterTables::SetMonsterData(const Master_Monsters& table) {
  monsters_.Clear();
  for (const Master_Monster& row : table.Data) AddRow<Rows::First>(monsters_, row.MonsterId, row);
}

void MonsterTables::SetMonsterGroupData(const Master_MonsterGroups& table) {
  monsterGroups_.Clear();
  for (const Master_MonsterGroup& row : table.Data) {
    RowList<MonsterGroup>& groups = monsterGroups_[row.MonsterGroupId];
    // The group is built before its levels are checked, so an invalid monster id fails the load
    // even if the row is then skipped for covering no level.
    const auto group = std::make_shared<const MonsterGroup>(row);
    if (row.UserLvMin > row.UserLvMax) continue;
    // Both ends belong to a range: 1 to 10 and 10 to 20 clash at level 10, but 1 to 10 and 11 to
    // 20 don't. This leaves GetMonsterGroup at most one match.
    const bool overlaps = std::ranges::any_of(groups, [&](const auto& other) {
      return row.UserLvMin <= other->GetPlayerLevelMax() && row.UserLvMax >= other->GetPlayerLevelMin();
    });
    if (overlaps) throw MasterDataError("has a group with two rows for the same level");
    groups.push_back(group);
  }
}

void MonsterTables::SetMonsterGroupDropData(const Master_MonsterGroupDrops& table) {
  monsterGroupDrops_.Clear();
  for (const Master_MonsterGroupDrop& row : table.Data) {
    monsterGroupDrops_[row.DropId].push_back(std::make_shared<const MonsterGroupDrop>(row));
  }
}

RowPtr<MonsterTables::MonsterGroup> MonsterTables::GetMonsterGroup(std::int32_t id, std::uint32_t playerLevel) const {
  return FindFirstRow(monsterGroups_.Get(id), [&](const MonsterGroup& group) {
    // Widening to 64 bits keeps a negative bound negative instead of turning it into a huge
    // unsigned number.
    return playerLevel >= std::int64_t{group.GetPlayerLevelMin()} &&
           playerLevel <= std::int64_t{group.GetPlayerLevelMax()};
  });
}

RowPtr<MonsterTables::MonsterGroupDrop> MonsterTables::GetMonsterGroupDrop(std::int32_t id, std::int32_t rate) const {
  const RowList<MonsterGroupDrop>& drops = monsterGroupDrops_.Get(id);
  std::int64_t rest = rate;
  // Takes the rates off the drawn number until it falls below 0. With the rates 30, 50 and 20, a
  // draw of 45 leaves 15 and then -35, so the second drop wins. The predicate changes `rest`, so
  // the rows must be visited once and in order.
  const auto drawn = FindFirstRow(drops, [&](const MonsterGroupDrop& drop) { return (rest -= drop.GetRate()) < 0; });
  // A draw that reaches the sum of the rates, such as 100 above, gets the last drop. An id without
  // drops gives null.
  return drawn || drops.empty() ? drawn : drops.back();
}

// The model itself isn't compared. Below the direct children the search goes depth first, so a
// deep match under the first child comes before a shallower one under the second.
Object* MonsterTables::FindShadowTransform(const Object& model, std::string_view name) {
  for (Object* child : model.children()) {
    if (child->name == name) return child;
  }
  for (const Object* child : model.children()) {
    if (Object* found = FindShadowTransform(*child, name)) return found;
  }
  return nullptr;
}

void MonsterTables::TestMonster() const {
  VisitRows(monsters_, [](const Monster& monster) {
    const std::string& name = monster.GetResourceName();
    if (Object* model = AssetManager::Instance().Instantiate("Character/Monster/" + name + "/" + name, false))
      model->destroy();
  });
}

void MonsterTables::TestMonsterGroupDrop() const {
  for (const auto& [id, drops] : monsterGroupDrops_)
    for (const auto& drop : drops) drop->GetRate();
}

}  // namespace talvora
