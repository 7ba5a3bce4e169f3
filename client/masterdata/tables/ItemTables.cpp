/*
 * Turns the item master data into ItemRow objects and builds the indexes that answer queries by
 * group, grade, level and limit. SetItemData works in three passes: it creates the rows, links
 * each material to the items made from it, and then publishes and indexes the rows. The indexes
 * hold item ids, not rows, so callers go back to GetItem for details. Range queries collect ids
 * into a new set.
 */
#include "client/masterdata/tables/ItemTables.hpp"

#include <algorithm>

#include "client/masterdata/TableRows.hpp"
#include "client/protocol/messages/masterdata/Items.hpp"

namespace talvora {

ItemTables::ItemGroup::ItemGroup(const Master_ItemGroup& row) : id_{row.ItemGroupId}, name_(row.ItemGroupName) {}

// The upper bound is exclusive, as in the two tests below. ManufactureMaterial is tested on its
// own, so it counts as a material wherever its value lies.
bool ItemTables::ItemGroup::TestMaterialId(ItemGroupKind id) {
  return (id >= ItemGroupKind::MaterialMin && id < ItemGroupKind::MaterialMax) ||
         id == ItemGroupKind::ManufactureMaterial;
}

bool ItemTables::ItemGroup::TestProductId(ItemGroupKind id) {
  return id >= ItemGroupKind::ProductMin && id < ItemGroupKind::ProductMax;
}

bool ItemTables::ItemGroup::TestDisposableId(ItemGroupKind id) {
  return id >= ItemGroupKind::DisposableMin && id < ItemGroupKind::DisposableMax;
}

ItemRow::ItemRow(const Master_Item& row)
    : RequiredPlayerLevel(row.ItemLevelLimit),
      id_(row.ItemId),
      name_(row.Name),
      resourceName_(row.FileName),
      description_(row.Desc),
      sort_{row.ItemType},
      groupId_{row.ItemGroupId},
      grade_{row.Grade},
      isTradePossible_(row.Trade != 0),
      isSellPossible_(row.Sell != 0),
      sellPrice_(row.Price_Sell),
      exp_(row.Exp),
      manufactureType_{row.Material},
      manufactureCurrency_{row.MakingPriceType},
      manufacturePrice_(row.MakingPrice),
      manufactureSecondsTime_(row.Time),
      manufactureInstantCompletePrice_(row.Complete_Price),
      manufactureExp_(row.RewardExp),
      limit_(row.Limit),
      value_(row.Value),
      gem_(row.Gem),
      buildingLevel_(row.BuildingLevel),
      isQuestItem_(row.Quest == 1),
      standPriceMin_(row.StandPrice_Min),
      standPriceMax_(row.StandPrice_Max) {
  // An item id of 0 marks an unused slot, and the used ones move up. With the ids 12, 0, 15, 0 the
  // item has two materials: 12 at index 0 and 15 at index 1.
  const std::pair<std::int32_t, std::int32_t> materials[] = {{row.MaterialItemId01, row.MaterialCount01},
                                                             {row.MaterialItemId02, row.MaterialCount02},
                                                             {row.MaterialItemId03, row.MaterialCount03},
                                                             {row.MaterialItemId04, row.MaterialCount04}};
  for (const auto& [materialId, quantity] : materials) {
    if (materialId != 0) materials_.push_back({materialId, static_cast<std::uint32_t>(quantity)});
  }
}

// Looks the materials up in the global item tables, so the result is meaningful only once those
// are loaded. An item without materials passes.
bool ItemRow::Test() const {
  return std::ranges::all_of(materials_,
                             [](const Material& material) { return ItemRows().GetItem(material.Id) != nullptr; });
}

void ItemTables::InitItems() {
  itemGroups_.Clear();
  ClearItems();
}

void ItemTables::ClearItems() {
  items_.Clear();
  productsByGroup_.Clear();
  productsByGrade_.Clear();
  productsByGroupAndGrade_.Clear();
  productsByGroupAndBuildingLevel_.Clear();
  materials_.clear();
  itemsByLimit_.clear();
  itemsByGroup_.Clear();
  itemPrices_.Clear();
  itemExps_.Clear();
}

void ItemTables::SetItemGroupData(const Master_ItemGroups& table) {
  itemGroups_.Clear();
  for (const Master_ItemGroup& row : table.Data) AddRow<Rows::First>(itemGroups_, ItemGroupKind{row.ItemGroupId}, row);
}

void ItemTables::SetItemData(const Master_Items& table) {
  OrderedMap<std::int32_t, std::shared_ptr<ItemRow>> items;
  for (const Master_Item& row : table.Data) {
    // The first active row of an id wins. An inactive row doesn't reserve its id, so an active row
    // further down can still take it.
    if (row.Active != 0 && !items.Contains(row.ItemId)) items.Add(row.ItemId, std::make_shared<ItemRow>(row));
  }
  for (const auto& [id, item] : items) {
    // The materials of an item that can't be made are ignored here, even if its row lists some.
    if (!item->IsManufacturePossible()) continue;
    for (std::int32_t i = 0; i < item->GetManufactureRequiredItemsCount(); ++i) {
      const auto* material = items.Find(item->GetManufactureRequiredItemId(i));
      // A material that is absent or inactive has no row to link to and is skipped. ItemRow::Test
      // detects such recipes.
      if (material) (*material)->AddNextManufactureItemId(id);
    }
  }

  // The old items stay in place until the new rows are built and linked.
  ClearItems();
  // ClearItems doesn't cover these three indexes. Without this, productsByPlayerLevel_ would list
  // ids twice after a reload.
  questItems_.Clear();
  productsByPlayerLevel_.Clear();
  itemsByLevels_.Clear();
  for (const auto& [id, item] : items) {
    items_.Add(id, item);
    IndexItem(*item);
  }
}

// Appends to the indexes without looking for duplicates in the lists, so it must run once per
// item, on emptied indexes.
void ItemTables::IndexItem(const ItemRow& item) {
  const std::int32_t id = item.GetId();
  const ItemGroupKind group = item.GetGroupId();
  if (item.GetSort() == ItemSort::Material) materials_.push_back(id);
  if (item.GetSort() == ItemSort::Product) {
    productsByGroup_[group].push_back(id);
    productsByGrade_[item.GetGrade()].push_back(id);
    productsByGroupAndGrade_[{group, item.GetGrade()}].push_back(id);
    productsByGroupAndBuildingLevel_[{group, item.GetBuildingLevel()}].push_back(id);
    productsByPlayerLevel_[item.RequiredPlayerLevel].push_back(id);
  }

  itemsByLimit_[item.GetLimit()].Add(id);
  itemsByGroup_[group].Add(id);
  if (item.IsQuestItem()) questItems_.Add(id);
  itemsByLevels_[group][{item.RequiredPlayerLevel, item.GetBuildingLevel()}].Add(id);
  itemPrices_.Add(id, static_cast<std::int32_t>(item.GetSellPrice()));
  itemExps_.Add(id, static_cast<std::int32_t>(item.GetExp()));
}

OrderedSet<std::int32_t> ItemTables::GetItemsInLevelRange(std::int32_t minLevel, std::int32_t maxLevel) const {
  OrderedSet<std::int32_t> found;
  // Starts at the first limit that isn't below minLevel. With the limits 10, 20 and 50, the range
  // 15 to 50 collects the items of 20 and 50. A minimum above the maximum finds nothing.
  for (auto level = itemsByLimit_.lower_bound(minLevel); level != itemsByLimit_.end() && level->first <= maxLevel;
       ++level) {
    found.Add(level->second);
  }
  return found;
}

OrderedSet<std::int32_t> ItemTables::GetCraftableItems(ItemGroupKind groupId, std::int32_t minUserLevel,
                                                       std::int32_t maxUserLevel, std::int32_t minBuildingLevel,
                                                       std::int32_t maxBuildingLevel) const {
  OrderedSet<std::int32_t> found;
  // Checks every level pair of the group, as both levels must fit. For players 1 to 6 and
  // buildings 1 to 3, the pair (5, 2) matches, but (5, 4) and (9, 2) don't.
  for (const auto& [levels, items] : itemsByLevels_.Get(groupId)) {
    const auto [userLevel, buildingLevel] = levels;
    if (userLevel >= minUserLevel && userLevel <= maxUserLevel && buildingLevel >= minBuildingLevel &&
        buildingLevel <= maxBuildingLevel) {
      found.Add(items);
    }
  }
  return found;
}

}  // namespace talvora
