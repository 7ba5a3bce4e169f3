/*
 * Declares the piggies, their level steps and the lookups on both. A piggy leads to its levels
 * through its LevelUpId: callers fetch the piggy, then pass that id and a level to
 * GetPiggyLevelup. The lookups by id, item group, type and level read a map, while those by unlock
 * id and building level go through the piggies. The maps are filled by the Set methods and emptied
 * together by InitPiggies.
 */
#pragma once

#include "client/masterdata/Currency.hpp"
#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/RowPtr.hpp"

namespace talvora {

struct Master_PiggyData;
struct Master_PiggyDatas;
struct Master_PiggyLevelUp;
struct Master_PiggyLevelUps;

// The piggies, which gather resources on maps or make items in the village, and their levels.
class PiggyTables {
 public:
  class Piggy {
   public:
    explicit Piggy(const Master_PiggyData& row);

    Masked<std::int32_t> Id;
    ItemGroupKind ItemGroupId;
    // The member hides the type of the same name inside this class, so the type has to be
    // qualified.
    talvora::PiggyType PiggyType;
    Masked<std::int32_t> GrowthTime;
    Masked<std::int32_t> GrowthPrice;
    Currency GrowthPriceType;
    Masked<std::int32_t> ImmediateCommitPrice;
    Masked<std::int32_t> DropId01;
    Masked<std::int32_t> DropId02;
    Masked<std::int32_t> AvailableSell;
    Masked<std::int32_t> SellPrice;
    Masked<std::int32_t> AvailableLevelUp;
    Masked<std::int32_t> MaterialTypeId;
    Masked<std::int32_t> MaxLevel;
    // The first half of the key in piggyLevelups_. The second half is the level.
    Masked<std::int32_t> LevelUpId;
    std::string AssetPath;
    Masked<std::int32_t> BuildingLevel;
    Masked<std::int32_t> MaterialExp_Same;
    Masked<std::int32_t> MaterialExp_Diff;
    std::string TextPopUp;
    std::string TextLevel;
    Masked<std::int32_t> PiggyUnlockId;
    std::string PiggyWorkStartSound;
    std::string PiggyWorkFinishSound;

    std::string Name() const { return LocalisedText(name_); }

   private:
    // Private, so that callers get the localised text from Name() and not the raw column.
    std::string name_;
  };

  class PiggyLevelup {
   public:
    explicit PiggyLevelup(const Master_PiggyLevelUp& row);

    std::int32_t GetLevelUpId() const { return levelUpId_; }
    std::int32_t GetPiggyLevel() const { return level_; }
    std::int32_t GetNeedExp() const { return needExp_; }
    std::int32_t GetNextLevel() const { return nextLevel_; }
    std::int32_t GetBuildingLevel() const { return buildingLevel_; }
    Currency GetPriceType() const { return priceType_; }
    std::int32_t GetPrice() const { return price_; }
    std::int32_t GetCountValue() const { return countValue_; }
    std::int32_t GetTimeValue() const { return timeValue_; }
    std::int32_t GetPlayerExpPerPiggyMaterial() const { return playerExpPerPiggyMaterial_; }
    std::int32_t GetMaterialValue() const { return materialValue_; }

    // Returns the same number as GetCountValue, under the name of its use in work results.
    std::int32_t GetWorkingResultMultiplyValue() const { return countValue_; }
    // The working time at this level, as a percentage of the full time.
    std::int32_t GetWorkingTimeReduceValue100() const { return 100 - timeValue_; }

   private:
    Masked<std::int32_t> levelUpId_;
    Masked<std::int32_t> level_;
    Masked<std::int32_t> needExp_;
    Masked<std::int32_t> nextLevel_;
    Masked<std::int32_t> buildingLevel_;
    Currency priceType_;
    Masked<std::int32_t> price_;
    Masked<std::int32_t> countValue_;
    // The percentage taken off the working time: 30 makes GetWorkingTimeReduceValue100 return 70,
    // and 0 leaves the full time.
    Masked<std::int32_t> timeValue_;
    Masked<std::int32_t> playerExpPerPiggyMaterial_;
    Masked<std::int32_t> materialValue_;
  };

  void SetPiggyData(const Master_PiggyDatas& table);
  void SetPiggyLevelupData(const Master_PiggyLevelUps& table);

  RowPtr<Piggy> GetPiggy(std::int32_t id) const { return piggies_.Get(id); }
  // The list belongs to the table, so don't hold the reference across a reload. It contains ids,
  // which GetPiggy turns into rows.
  const IdList& GetPiggyIdListByPiggyType(PiggyType piggyType) const { return piggyIdsByType_.Get(piggyType); }
  RowPtr<Piggy> GetPiggyByItemGroupId(ItemGroupKind itemGroupId) const { return piggiesByItemGroup_.Get(itemGroupId); }
  RowPtr<Piggy> GetPiggyByUnlockId(std::int32_t unlockId) const;
  RowList<Piggy> GetPiggyListByBuildingLevel(std::int32_t level) const;
  // `levelUpId` isn't the piggy's id, but the LevelUpId in its row.
  RowPtr<PiggyLevelup> GetPiggyLevelup(std::int32_t levelUpId, std::int32_t level) const {
    // The order must match the key in SetPiggyLevelupData. Both halves are integers, so swapping
    // them would still compile.
    return piggyLevelups_.Get({levelUpId, level});
  }

 protected:
  void InitPiggies();

 private:
  OrderedMap<std::int32_t, RowPtr<Piggy>> piggies_;
  // Holds the same rows as piggies_, so the two must be filled and cleared together.
  OrderedMap<ItemGroupKind, RowPtr<Piggy>> piggiesByItemGroup_;
  OrderedMap<PiggyType, IdList> piggyIdsByType_;
  OrderedMap<std::pair<std::int32_t, std::int32_t>, RowPtr<PiggyLevelup>> piggyLevelups_;
};

const PiggyTables& PiggyRows();

}  // namespace talvora
