/*
 * Declares the item rows and the tables that find them by id or by property. ItemTables owns the
 * rows in items_ and keeps separate indexes of ids, which SetItemData rebuilds together with the
 * rows. Some indexes cover products only and others cover every loaded item, so the choice of
 * getter decides what a caller sees. Recipes can be followed both ways: an item knows its
 * materials and the items made from it.
 */
#pragma once

#include <map>
#include <utility>

#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/RowPtr.hpp"

namespace talvora {

struct Master_Item;
struct Master_ItemGroup;
struct Master_ItemGroups;
struct Master_Items;

// One item with its trade, recipe and level rules. The constructor fills everything except the
// list of items made from this one, which needs the whole table and is added by SetItemData.
class ItemRow {
 public:
  // Max is one past the highest grade, so loops over the grades must stop before it.
  enum class Grade : std::int32_t { Normal = 1, Rare = 2, Unique = 3, Max = 4, Min = 1 };
  enum class ManufactureType : std::int32_t { IMPOSSIBLE = 0, POSSIBLE = 1 };
  // Equals the number of material slots that the constructor reads from a master row. An item may
  // use fewer, so loops should run to GetManufactureRequiredItemsCount instead.
  static constexpr std::int32_t MaxManufactureRequiredItem = 4;

  explicit ItemRow(const Master_Item& row);

  // Comes from the ItemLevelLimit column. It is unrelated to GetLimit, which comes from the Limit
  // column.
  Masked<std::int32_t> RequiredPlayerLevel;

  std::int32_t GetId() const { return id_; }
  // Goes through LocalisedText on every call and returns a new string, whereas GetDescription
  // returns the stored text unchanged.
  std::string GetName() const { return LocalisedText(name_); }
  const std::string& GetResourceName() const { return resourceName_; }
  const std::string& GetDescription() const { return description_; }
  ItemSort GetSort() const { return sort_; }
  ItemGroupKind GetGroupId() const { return groupId_; }
  Grade GetGrade() const { return grade_; }
  bool IsTradePossible() const { return isTradePossible_; }
  bool IsSellPossible() const { return isSellPossible_; }
  std::uint32_t GetSellPrice() const { return sellPrice_; }
  std::uint32_t GetExp() const { return exp_; }
  ManufactureType GetManufactureType() const { return manufactureType_; }
  // The materials needed to make one item.
  std::int32_t GetManufactureRequiredItemsCount() const { return static_cast<std::int32_t>(materials_.size()); }
  // The index counts used material slots from 0. An index outside the list, negative ones
  // included, throws std::out_of_range.
  std::int32_t GetManufactureRequiredItemId(std::int32_t index) const { return materials_.at(index).Id; }
  std::uint32_t GetManufactureRequiredItemQuantity(std::int32_t index) const { return materials_.at(index).Quantity; }
  Currency GetManufactureCurrency() const { return manufactureCurrency_; }
  std::uint32_t GetManufacturePrice() const { return manufacturePrice_; }
  std::int32_t GetManufactureSecondsTime() const { return manufactureSecondsTime_; }
  std::uint32_t GetManufactureInstantCompletePrice() const { return manufactureInstantCompletePrice_; }
  std::int32_t GetManufactureExp() const { return manufactureExp_; }
  // The items that are made from this item. A product is listed twice if its recipe lists this item twice.
  const std::vector<std::int32_t>& GetNextManufactureItemIdList() const { return nextManufactureItemIds_; }
  // Changes the row, so SetItemData calls it while it still holds the new rows in its own map,
  // before they are published.
  void AddNextManufactureItemId(std::int32_t nextItemId) { nextManufactureItemIds_.push_back(nextItemId); }
  std::int32_t GetLimit() const { return limit_; }
  std::int32_t GetValue() const { return value_; }
  std::int32_t GetGem() const { return gem_; }
  std::int32_t GetBuildingLevel() const { return buildingLevel_; }
  bool IsQuestItem() const { return isQuestItem_; }
  // The lowest and the highest price per item on a stand.
  std::int32_t GetStandPriceMin() const { return standPriceMin_; }
  std::int32_t GetStandPriceMax() const { return standPriceMax_; }

  // Every type other than IMPOSSIBLE counts as possible, not just POSSIBLE.
  bool IsManufacturePossible() const { return manufactureType_ != ManufactureType::IMPOSSIBLE; }
  std::int32_t GetNextManufactureItemIdCount() const {
    return static_cast<std::int32_t>(nextManufactureItemIds_.size());
  }
  std::int32_t GetNextManufactureItemId(std::int32_t index) const { return nextManufactureItemIds_.at(index); }
  // True if the table contains all materials that are needed to make this item.
  bool Test() const;

 private:
  struct Material {
    Masked<std::int32_t> Id;
    Masked<std::uint32_t> Quantity;
  };
  Masked<std::int32_t> id_;
  std::string name_;
  std::string resourceName_;
  std::string description_;
  ItemSort sort_;
  ItemGroupKind groupId_;
  Grade grade_;
  bool isTradePossible_;
  bool isSellPossible_;
  Masked<std::uint32_t> sellPrice_;
  Masked<std::uint32_t> exp_;
  ManufactureType manufactureType_;
  // Holds the used slots only, so it has 0 to 4 entries and none with the id 0.
  std::vector<Material> materials_;
  Currency manufactureCurrency_;
  Masked<std::uint32_t> manufacturePrice_;
  Masked<std::int32_t> manufactureSecondsTime_;
  Masked<std::uint32_t> manufactureInstantCompletePrice_;
  Masked<std::int32_t> manufactureExp_;
  std::vector<std::int32_t> nextManufactureItemIds_;
  Masked<std::int32_t> limit_;
  Masked<std::int32_t> value_;
  std::int32_t gem_;
  Masked<std::int32_t> buildingLevel_;
  bool isQuestItem_;
  std::int32_t standPriceMin_;
  std::int32_t standPriceMax_;
};

// Items, and the groups they belong to.
class ItemTables {
 public:
  class ItemGroup {
   public:
    explicit ItemGroup(const Master_ItemGroup& row);

    ItemGroupKind GetId() const { return id_; }
    std::string GetName() const { return LocalisedText(name_); }

    static bool TestMaterialId(ItemGroupKind id);
    static bool TestProductId(ItemGroupKind id);
    static bool TestDisposableId(ItemGroupKind id);
    // False for a group that belongs to none of the three families.
    static bool TestId(ItemGroupKind id) { return TestMaterialId(id) || TestProductId(id) || TestDisposableId(id); }

   private:
    ItemGroupKind id_;
    std::string name_;
  };

  // Groups and items can be loaded in either order, because neither setter reads the other's data.
  void SetItemGroupData(const Master_ItemGroups& table);
  void SetItemData(const Master_Items& table);

  RowPtr<ItemRow> GetItem(std::int32_t id) const { return items_.Get(id); }
  RowPtr<ItemGroup> GetItemGroup(ItemGroupKind itemGroupId) const { return itemGroups_.Get(itemGroupId); }

  // Return the ids of all products of a group, grade or level.
  const IdList& GetManufactureItemIdList(ItemGroupKind itemGroupId) const { return productsByGroup_.Get(itemGroupId); }
  // Like the other lists in this block, it contains only items of the sort Product.
  const IdList& GetManufactureItemIdList(ItemRow::Grade itemGrade) const { return productsByGrade_.Get(itemGrade); }
  const IdList& GetProductItemIdList(ItemGroupKind itemGroupId, ItemRow::Grade itemGrade) const {
    return productsByGroupAndGrade_.Get({itemGroupId, itemGrade});
  }
  // Matches the building level exactly: a query for level 3 doesn't return products of level 2.
  const IdList& GetItemByBuildingLevel(ItemGroupKind itemGroupId, std::int32_t level) const {
    return productsByGroupAndBuildingLevel_.Get({itemGroupId, level});
  }
  const IdList& GetItemIdListByPlayerLevel(std::int32_t level) const { return productsByPlayerLevel_.Get(level); }

  // The list itself is returned, not a copy, so its contents change when the items are loaded
  // again.
  const IdList& GetMaterialItemList() const { return materials_; }
  const OrderedSet<std::int32_t>& GetItemsInGroup(ItemGroupKind groupId) const { return itemsByGroup_.Get(groupId); }
  const OrderedSet<std::int32_t>& GetQuestItems() const { return questItems_; }
  // Contains every loaded item, even those for which IsSellPossible is false.
  const OrderedMap<std::int32_t, std::int32_t>& GetItemPrices() const { return itemPrices_; }
  const OrderedMap<std::int32_t, std::int32_t>& GetItemExps() const { return itemExps_; }

  // Despite its name, selects items by how many of them fit into the inventory. Event scripts rely on this.
  OrderedSet<std::int32_t> GetItemsInLevelRange(std::int32_t minLevel, std::int32_t maxLevel) const;
  // All bounds are inclusive.
  OrderedSet<std::int32_t> GetCraftableItems(ItemGroupKind groupId, std::int32_t minUserLevel,
                                             std::int32_t maxUserLevel, std::int32_t minBuildingLevel,
                                             std::int32_t maxBuildingLevel) const;

 protected:
  void InitItems();

 private:
  void ClearItems();
  // Adds one item to all indexes that it belongs to. The caller has to clear them first.
  void IndexItem(const ItemRow& item);

  OrderedMap<ItemGroupKind, RowPtr<ItemGroup>> itemGroups_;
  OrderedMap<std::int32_t, RowPtr<ItemRow>> items_;
  // The productsBy indexes are filled for products only, while the itemsBy indexes below take
  // items of every sort.
  OrderedMap<ItemGroupKind, IdList> productsByGroup_;
  OrderedMap<ItemRow::Grade, IdList> productsByGrade_;
  OrderedMap<std::pair<ItemGroupKind, ItemRow::Grade>, IdList> productsByGroupAndGrade_;
  OrderedMap<std::pair<ItemGroupKind, std::int32_t>, IdList> productsByGroupAndBuildingLevel_;
  OrderedMap<std::int32_t, IdList> productsByPlayerLevel_;
  IdList materials_;
  // Must stay sorted by limit, because GetItemsInLevelRange starts with lower_bound and walks
  // upwards.
  std::map<std::int32_t, OrderedSet<std::int32_t>> itemsByLimit_;
  OrderedMap<ItemGroupKind, OrderedSet<std::int32_t>> itemsByGroup_;
  OrderedSet<std::int32_t> questItems_;
  OrderedMap<std::int32_t, std::int32_t> itemPrices_, itemExps_;
  // Item ids by group, then by the player level and building level that the items require.
  using Levels = std::pair<std::int32_t, std::int32_t>;
  // Covers all items of a group, so GetCraftableItems doesn't check whether an item can really be
  // made.
  OrderedMap<ItemGroupKind, std::map<Levels, OrderedSet<std::int32_t>>> itemsByLevels_;
};

const ItemTables& ItemRows();

}  // namespace talvora
