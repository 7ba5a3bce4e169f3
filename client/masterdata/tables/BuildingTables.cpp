/*
 * Answers what a building costs, how large it is, how many the player may have and which player
 * level allows more. The setters turn the server's messages into rows keyed by id, and upgrades
 * and the prices of further copies also by level or count. A BuildingRow holds only its own
 * columns: for the rest it looks into the shared tables through BuildingRows() and asks
 * CurrentPlayer(), so its answers can change although the row doesn't. InitBuildings has to run
 * before SetBuildingData and SetUnlockData fill their tables again, because these two only add
 * rows, and a repeated key throws.
 */
#include "client/masterdata/tables/BuildingTables.hpp"

#include <algorithm>

#include "client/masterdata/MasterDataPlayer.hpp"
#include "client/masterdata/TableRows.hpp"
#include "client/protocol/messages/masterdata/Buildings.hpp"
#include "client/protocol/messages/masterdata/Tutorials.hpp"

namespace talvora {

namespace {

// Only these two rotations swap width and height: a building of 2 by 3 covers 3 by 2 at Rotate90.
bool IsTurned(BuildingRotation rotate) {
  return rotate == BuildingRotation::Rotate90 || rotate == BuildingRotation::Rotate270;
}

}  // namespace

BuildingRow::BuildingRow(const Master_Building& row)
    : Price(row.Price),
      AddPrice(row.AddPrice),
      Time(row.Time),
      CompletePrice(row.Complete_Price),
      RewardItems(Rewards::FromColumns({{row.BuyRewardType01, row.BuyRewardId01, row.BuyRewardCount01},
                                        {row.BuyRewardType02, row.BuyRewardId02, row.BuyRewardCount02}})),
      Active(row.Active),
      BuildingId(row.BuildingId),
      Type{row.Type},
      Name(row.Name),
      ItemGroupId{row.ItemGroupId},
      Inventory{row.Inventory},
      Activation(row.Activation),
      ActivationPriceType{row.ActivationPriceType},
      ActivationPrice(row.ActivationPrice),
      ActivationLevel(row.ActivationLevel),
      Buy{row.Buy},
      PriceType{row.PriceType},
      AddTypes{row.AddType},
      AddPriceType{row.AddPriceType},
      AddPriceValue(row.AddPriceValue),
      Upgrade{row.Upgrade},
      MaxCount(row.MaxCount),
      PlayerLevelLimit(row.PlayerLevel),
      SizeWidth(row.Size_Width),
      SizeHeight(row.Size_Length),
      TerrainType(row.TerrainType),
      IsMove(row.Move == 1),
      IsRotation(row.Rotation == 1),
      Text(row.Text),
      InactivationFileName01(row.InactivationFileName01),
      InactivationFileName02(row.InactivationFileName02),
      InactivationEffectName(row.InactivationEffectName),
      FileName(row.FileName),
      IconName(row.IconName),
      ShadowName(row.ShadowName),
      ConstructionName(row.ConstructionName),
      ConstructionShadowName(row.ConstructionShadowName) {}

const BuildingAddRow* BuildingRow::FindCopyRow(std::int32_t count) const {
  // The first building uses the prices in this row, as do later ones if AddTypes isn't
  // BuildingAdd. The table shares ownership of the row it returns, so the raw pointer stays valid
  // until that table is loaded again.
  if (count < 2 || AddTypes != AddType::BuildingAdd) return nullptr;
  return BuildingRows().GetBuildingAdd(BuildingId, count).get();
}

Currency BuildingRow::GetPriceType(std::int32_t count) const {
  const BuildingAddRow* copy = FindCopyRow(count);
  return copy ? copy->PriceType : PriceType;
}

// Falls back to this row's price if the table has no row for exactly this count: with rows for 2
// and 3, the fourth building costs the same as the first.
std::int32_t BuildingRow::GetPrice(std::int32_t count) const {
  const BuildingAddRow* copy = FindCopyRow(count);
  return copy ? copy->Price : Price;
}

std::int32_t BuildingRow::GetTime(std::int32_t count) const {
  const BuildingAddRow* copy = FindCopyRow(count);
  return copy ? copy->Time : Time;
}

std::int32_t BuildingRow::GetCompletePrice(std::int32_t count) const {
  const BuildingAddRow* copy = FindCopyRow(count);
  return copy ? copy->CompletePrice : CompletePrice;
}

const Rewards& BuildingRow::GetRewardItems(std::int32_t count) const {
  const BuildingAddRow* copy = FindCopyRow(count);
  return copy ? copy->RewardItems : RewardItems;
}

std::int32_t BuildingRow::GetWidth(BuildingRotation rotate) const { return IsTurned(rotate) ? SizeHeight : SizeWidth; }

std::int32_t BuildingRow::GetHeight(BuildingRotation rotate) const { return IsTurned(rotate) ? SizeWidth : SizeHeight; }

std::int32_t BuildingRow::GetSlotCount(std::int32_t level) const {
  // A building without upgrades has no slots, whatever the level. One with upgrades also gets 0 if
  // the level has no row.
  if (Upgrade == UpgradeType::None) return 0;
  const auto upgrade = BuildingRows().GetBuildingUpgrade(BuildingId, level);
  return upgrade ? upgrade->SlotCount : 0;
}

std::string BuildingRow::GetShadowName(std::int32_t level) const {
  if (Upgrade == UpgradeType::None) return ShadowName;
  const auto upgrade = BuildingRows().GetBuildingUpgrade(BuildingId, level);
  return upgrade ? upgrade->ShadowName : ShadowName;
}

bool BuildingRow::IsPlayerLevelLimit() const {
  // A negative PlayerLevelLimit means no limit. Reaching the level is enough: with a limit of 5,
  // level 4 is held back and level 5 isn't.
  return PlayerLevelLimit >= 0 && std::int64_t{CurrentPlayer().Level()} < PlayerLevelLimit;
}

// Without an unlock row the limit is 0, so such a building counts as being at its limit even if
// the player has none.
bool BuildingRow::IsBuildLimit() const {
  return CurrentPlayer().GetBuildingMapCount(BuildingId) >=
         BuildingRows().GetUnlockLimitCount(BuildingId, CurrentPlayer().Level());
}

std::int32_t BuildingRow::GetNextLevelIncreament() const {
  return BuildingRows().GetUnlockNextLevelIncreament(BuildingId, static_cast<std::int32_t>(CurrentPlayer().Level()));
}

std::int32_t BuildingRow::GetLevelLimit() const {
  // The result is 0 if the player has reached PlayerLevelLimit and no higher level allows more of
  // this building.
  return IsPlayerLevelLimit() ? PlayerLevelLimit : GetNextLevelIncreament();
}

BuildingRow::BuildResult BuildingRow::IsBuild() const {
  const MasterDataPlayer& player = CurrentPlayer();
  // A building that can't be bought needs a copy in the inventory. If there is one, neither the
  // player's level nor the number on the map is checked.
  if (Buy == BuyType::None) {
    return player.GetBuildingInventoryCount(BuildingId) < 1 ? BuildResult::ErrorBuyTypeNone : BuildResult::Success;
  }
  if (IsPlayerLevelLimit()) return BuildResult::ErrorPlayerLevelLimit;
  if (!IsBuildLimit()) return BuildResult::Success;
  // The limit is reached. If a higher level raises it, the result points to the level: at level 7,
  // with the next increase at 10, it is ErrorPlayerLevelLimit. If no level raises it,
  // GetNextLevelIncreament returns 0, and the result is ErrorBuildLimit.
  return std::int64_t{player.Level()} < GetNextLevelIncreament() ? BuildResult::ErrorPlayerLevelLimit
                                                                 : BuildResult::ErrorBuildLimit;
}

BuildingAddRow::BuildingAddRow(const Master_BuildingAdd& row)
    : Price(row.Price),
      Time(row.Time),
      CompletePrice(row.Complete_Price),
      RewardItems(Rewards::FromColumns({{row.BuyRewardType01, row.BuyRewardId01, row.BuyRewardCount01},
                                        {row.BuyRewardType02, row.BuyRewardId02, row.BuyRewardCount02}})),
      BuildingId(row.BuildingId),
      PriceType{row.PriceType},
      AddCount(row.AddCount) {}

BuildingUpgradeRow::BuildingUpgradeRow(const Master_BuildingUpgrade& row)
    : UpgradePrice(row.UpgradePrice),
      UpgradeItems{{{row.UpgradeItem01, row.UpgradeItemCount01},
                    {row.UpgradeItem02, row.UpgradeItemCount02},
                    {row.UpgradeItem03, row.UpgradeItemCount03},
                    {row.UpgradeItem04, row.UpgradeItemCount04}}},
      Time(row.Time),
      CompletePrice(row.Complete_Price),
      SlotAddPrice(row.SlotAddPrice),
      RewardItems(Rewards::FromColumns({{row.UpgradeRewardType01, row.UpgradeRewardId01, row.UpgradeRewardCount01},
                                        {row.UpgradeRewardType02, row.UpgradeRewardId02, row.UpgradeRewardCount02}})),
      Active(row.Active),
      BuildingId(row.BuildingId),
      Name(row.Name),
      BuildingLevel(row.BuildingLevel),
      UpgradeBuildingId(row.UpgradeBuildingId),
      UpgradePriceType{row.UpgradePriceType},
      Ability01(row.Ability01),
      Ability02(row.Ability02),
      Ability03(row.Ability03),
      UpgradePiggyId(row.UpgradePiggyId),
      UpgradePiggyCount(row.UpgradePiggyCount),
      PlayerLevelLimit(row.PlayerLevel),
      SizeWidth(row.Size_Width),
      SizeHeight(row.Size_Length),
      SlotCount(row.SlotCount),
      SlotMax(row.SlotMax),
      SlotAddType(row.SlotAddType),
      SlotAddPriceType{row.SlotAddPriceType},
      SlotAddPriceValue(row.SlotAddPriceValue),
      IconName(row.IconName),
      ResourceName(row.FileName),
      ShadowName(row.ShadowName) {}

std::int32_t BuildingUpgradeRow::GetWidth(BuildingRotation rotate) const {
  return IsTurned(rotate) ? SizeHeight : SizeWidth;
}

std::int32_t BuildingUpgradeRow::GetHeight(BuildingRotation rotate) const {
  return IsTurned(rotate) ? SizeWidth : SizeHeight;
}

// Checks only the price in currency. UpgradeItems and PlayerLevelLimit aren't looked at here, and
// Currency::None gives false even if the price is 0.
bool BuildingUpgradeRow::IsUpgrade() const {
  return UpgradePriceType != Currency::None && CurrentPlayer().CheckGoods(UpgradePriceType, UpgradePrice);
}

// Levels[0] holds the limit for level 1, so the columns must stay in this order. The functions
// below add or subtract 1 to convert between level and index.
BuildingTables::UnlockData::UnlockData(const Master_UnlockData& row)
    : Index(row.Index),
      Levels{row.Level001, row.Level002, row.Level003, row.Level004, row.Level005, row.Level006, row.Level007,
             row.Level008, row.Level009, row.Level010, row.Level011, row.Level012, row.Level013, row.Level014,
             row.Level015, row.Level016, row.Level017, row.Level018, row.Level019, row.Level020, row.Level021,
             row.Level022, row.Level023, row.Level024, row.Level025, row.Level026, row.Level027, row.Level028,
             row.Level029, row.Level030, row.Level031, row.Level032, row.Level033, row.Level034, row.Level035,
             row.Level036, row.Level037, row.Level038, row.Level039, row.Level040, row.Level041, row.Level042,
             row.Level043, row.Level044, row.Level045, row.Level046, row.Level047, row.Level048, row.Level049,
             row.Level050, row.Level051, row.Level052, row.Level053, row.Level054, row.Level055, row.Level056,
             row.Level057, row.Level058, row.Level059, row.Level060},
      UnlockType{row.UnlockType} {}

std::int32_t BuildingTables::UnlockData::GetLimitCount(std::int32_t level) const {
  return level >= 1 ? Levels[std::min(level, MaxLevel) - 1] : 0;
}

std::int32_t BuildingTables::UnlockData::GetNextLevelIncreament(std::int32_t level) const {
  if (level < 1) return 0;
  const std::int32_t limit = GetLimitCount(level);
  // With limits of 1, 1 and 2 for levels 1 to 3, level 1 gives 3. The first pass compares the
  // level with itself and never matches. Above MaxLevel the loop doesn't run, and the result is 0.
  for (std::int32_t next = level; next <= MaxLevel; ++next) {
    if (GetLimitCount(next) > limit) return next;
  }
  return 0;
}

std::int32_t BuildingTables::UnlockData::GetMinimumLevel(std::int32_t unlockId) const {
  // Finds the first level whose limit reaches the unlock id, so the ids count up from 1 in the
  // order of unlocking: with limits of 0, 1, 1 and 2, id 2 gives level 4.
  const auto found = std::ranges::find_if(Levels, [&](std::int32_t limit) { return limit >= unlockId; });
  return found == Levels.end() ? 0 : static_cast<std::int32_t>(found - Levels.begin()) + 1;
}

// Leaves buildingAdds_ alone, which SetBuildingAddData clears itself.
void BuildingTables::InitBuildings() {
  buildings_.Clear();
  buildingUpgrades_.Clear();
  unlocks_.Clear();
}

void BuildingTables::SetBuildingData(const Master_Buildings& table) {
  for (const Master_Building& row : table.Data) AddRow<Rows::Unique>(buildings_, row.BuildingId, row);
}

void BuildingTables::SetBuildingUpgradeData(const Master_BuildingUpgrades& table) {
  buildingUpgrades_.Clear();
  for (const Master_BuildingUpgrade& row : table.Data) {
    // The index operator creates the inner table for a building's first row.
    // GetBuildingUpgradeMaxLevel returns the size of that table, which is the highest level only
    // if the levels run from 1 without gaps.
    AddRow<Rows::Unique>(buildingUpgrades_[row.BuildingId], row.BuildingLevel, row);
  }
}

void BuildingTables::SetBuildingAddData(const Master_BuildingAdds& table) {
  buildingAdds_.Clear();
  for (const Master_BuildingAdd& row : table.Data) {
    // AddCount is the number that FindCopyRow looks up as `count`: the row with AddCount 2 has the
    // prices of the second building.
    AddRow<Rows::Unique>(buildingAdds_[row.BuildingId], row.AddCount, row);
  }
}

void BuildingTables::SetUnlockData(const Master_UnlockDatas& table) {
  for (const Master_UnlockData& row : table.Data) AddRow<Rows::Unique>(unlocks_, row.Index, row);
}

RowPtr<BuildingRow> BuildingTables::GetBuildingData(BuildingType buildingType, ItemGroupKind groupId) const {
  // If several buildings match, the first in the table's order is returned, whether it's active or
  // not.
  return FindFirstRow(buildings_, [&](const BuildingRow& building) {
    return building.Type == buildingType && building.ItemGroupId == groupId;
  });
}

RowList<BuildingRow> BuildingTables::GetUnlockBuilding(std::int32_t level) const {
  return FindRows(buildings_, [&](const BuildingRow& building) {
    return building.Active == 1 && building.PlayerLevelLimit == level;
  });
}

std::string BuildingTables::GetBuildingUpgradeName(std::int32_t id, std::uint32_t level) const {
  const auto upgrade = GetBuildingUpgrade(id, level);
  return upgrade ? upgrade->ResourceName : std::string();
}

RowList<BuildingUpgradeRow> BuildingTables::GetBuildingUpgradeByPlayerLevel(std::int32_t level) const {
  RowList<BuildingUpgradeRow> found;
  for (const auto& [buildingId, upgrades] : buildingUpgrades_) {
    const auto building = GetBuildingData(buildingId);
    if (!building || building->Active != 1) continue;
    const auto matches = FindRows(upgrades, [&](const BuildingUpgradeRow& upgrade) {
      return upgrade.Active == 1 && upgrade.PlayerLevelLimit == level;
    });
    // Of several upgrades that need the same player level, only the last in the table's order is
    // kept: if levels 3 and 4 both match and 4 comes later, the list gets 4.
    if (!matches.empty()) found.push_back(matches.back());
  }
  return found;
}

std::int32_t BuildingTables::GetUnlockLimitCount(std::int32_t index, std::uint32_t level) const {
  const auto unlock = GetUnlockData(index);
  return unlock ? unlock->GetLimitCount(static_cast<std::int32_t>(level)) : 0;
}

std::int32_t BuildingTables::GetUnlockNextLevelIncreament(std::int32_t index, std::int32_t level) const {
  const auto unlock = GetUnlockData(index);
  return unlock ? unlock->GetNextLevelIncreament(level) : 0;
}

RowList<BuildingTables::UnlockData> BuildingTables::GetChangeBuldingLimitList(std::int32_t level) const {
  // Level 1 has no earlier level to compare with, and above MaxLevel the limit no longer changes.
  if (level < 2 || level > UnlockData::MaxLevel) return {};
  return FindRows(unlocks_, [&](const UnlockData& unlock) {
    // Index is a building id only in rows of this type, so this check has to come before the
    // lookup.
    if (unlock.UnlockType != UnlockData::Type::Building) return false;
    const auto building = GetBuildingData(unlock.Index);
    return building && building->Active == 1 && unlock.GetLimitCount(level - 1) != unlock.GetLimitCount(level);
  });
}

}  // namespace talvora
