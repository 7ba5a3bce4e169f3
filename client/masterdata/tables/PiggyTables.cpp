/*
 * Fills the piggy tables and searches them by columns that have no index. SetPiggyData builds
 * three maps in one pass: the rows by id, the same rows by item group, and lists of ids by type.
 * The levels are loaded separately and don't depend on the piggies.
 */
#include "client/masterdata/tables/PiggyTables.hpp"

#include "client/masterdata/TableRows.hpp"
#include "client/protocol/messages/masterdata/Carts.hpp"

namespace talvora {

PiggyTables::Piggy::Piggy(const Master_PiggyData& row)
    : Id(row.PiggyId),
      ItemGroupId{row.ItemGroupId},
      PiggyType{row.PiggyType},
      GrowthTime(row.GrowthTime),
      GrowthPrice(row.GrowthPrice),
      GrowthPriceType{row.GrowthPriceType},
      ImmediateCommitPrice(row.Complete_Price),
      DropId01(row.DropId01),
      DropId02(row.DropId02),
      AvailableSell(row.Sell),
      SellPrice(row.SellPrice),
      AvailableLevelUp(row.PiggyLevelUp),
      MaterialTypeId(row.MaterialTypeId),
      MaxLevel(row.PiggyLevelMax),
      LevelUpId(row.LevelUpId),
      AssetPath(row.PiggyFileName),
      BuildingLevel(row.BuildingLevel),
      MaterialExp_Same(row.MaterialExp_Same),
      MaterialExp_Diff(row.MaterialExp_Diff),
      TextPopUp(row.TextPopUp),
      TextLevel(row.TextLevel),
      PiggyUnlockId(row.PiggyUnlockId),
      PiggyWorkStartSound(row.StartSound),
      PiggyWorkFinishSound(row.EndSound),
      name_(row.PiggyName) {}

PiggyTables::PiggyLevelup::PiggyLevelup(const Master_PiggyLevelUp& row)
    : levelUpId_(row.LevelUpId),
      level_(row.Level),
      needExp_(row.NeedExp),
      nextLevel_(row.NextLevel),
      buildingLevel_(row.BuildingLevel),
      priceType_{row.PriceType},
      price_(row.Price),
      countValue_(row.CountValue),
      timeValue_(row.TimeValue),
      playerExpPerPiggyMaterial_(row.RewardExp),
      materialValue_(row.MaterialValue) {}

// The indexes are emptied together with piggies_. An item group left over from an earlier load
// would look like a duplicate to SetPiggyData.
void PiggyTables::InitPiggies() {
  piggies_.Clear();
  piggiesByItemGroup_.Clear();
  piggyIdsByType_.Clear();
  piggyLevelups_.Clear();
}

void PiggyTables::SetPiggyData(const Master_PiggyDatas& table) {
  piggies_.Clear();
  for (const Master_PiggyData& row : table.Data) {
    const auto piggy = AddRow<Rows::Unique>(piggies_, row.PiggyId, row);
    // GetPiggyByItemGroupId returns a single piggy, so a second one for the same item group fails
    // the load.
    if (!piggiesByItemGroup_.Add(piggy->ItemGroupId, piggy))
      throw MasterDataError("has two piggies for the same item group");
    piggyIdsByType_[piggy->PiggyType].push_back(piggy->Id);
  }
}

void PiggyTables::SetPiggyLevelupData(const Master_PiggyLevelUps& table) {
  piggyLevelups_.Clear();
  for (const Master_PiggyLevelUp& row : table.Data) {
    // The level alone isn't unique: {7, 1} and {8, 1} are different rows.
    AddRow<Rows::First>(piggyLevelups_, {row.LevelUpId, row.Level}, row);
  }
}

RowPtr<PiggyTables::Piggy> PiggyTables::GetPiggyByUnlockId(std::int32_t unlockId) const {
  return FindFirstRow(piggies_, [&](const Piggy& piggy) { return piggy.PiggyUnlockId == unlockId; });
}

RowList<PiggyTables::Piggy> PiggyTables::GetPiggyListByBuildingLevel(std::int32_t level) const {
  // Matches the exact building level, so level 3 doesn't include the piggies of level 2.
  return FindRows(piggies_, [&](const Piggy& piggy) { return piggy.BuildingLevel == level; });
}

}  // namespace talvora
