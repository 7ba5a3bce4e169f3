#pragma once

#include "client/masterdata/Rewards.hpp"
#include "client/masterdata/RowPtr.hpp"

namespace talvora {

struct Master_Bush;
struct Master_BushItemBox;
struct Master_BushItemBoxes;
struct Master_Bushes;
struct Master_Deco;
struct Master_Decos;
struct Master_MyVillage;
struct Master_MyVillages;

struct MyVillageRow {
  explicit MyVillageRow(const Master_MyVillage& row);

  // Three values for each cell, row by row: the ground, the bush on it, and an unused value.
  std::vector<std::int32_t> Datas;
  std::int32_t StartX, StartY;
  std::int32_t Height, Width;
};

// The village's ground, the bushes, and the decorations.
class VillageTables {
 public:
  class Bush {
   public:
    enum class UnlockResult : std::int32_t { None = 0, Level = 1, Before = 2, Process = 3 };

    explicit Bush(const Master_Bush& row);

    Masked<std::int32_t> MapId;
    Masked<std::int32_t> BushId;
    Masked<std::int32_t> BushUnlockLevel;
    Masked<std::int32_t> BushUnlockPrice;
    Masked<std::int32_t> BushCompletePrice;
    Rewards RewardItems;
    std::string PopupTitle;
    std::string PopupImage;
    std::string PopupText;
    std::string FileName;
    std::int32_t BushUnlockBefore;
    Currency BushUnlockResources;

    // Returns the condition that isn't met, or None if the player can open the bush.
    UnlockResult CheckUnlock() const;
    // Other bushes may have to be opened before this one. Returns the id of the next one to open.
    std::int32_t GetUnlockBefore() const;
    // Deducts the price from the player's goods.
    void UseGoods() const;
  };

  class BushItemBox {
   public:
    explicit BushItemBox(const Master_BushItemBox& row);

    Masked<std::int32_t> BushItemBoxId;
    Rewards RewardItems;
    bool IsBushItemboxIcon;

    bool IsRewardItemPiggy() const;
  };

  class Deco {
   public:
    enum class Type : std::int32_t { StarAltar = 1, Fence = 2, Max = 3, Min = 1 };

    explicit Deco(const Master_Deco& row);

    std::int32_t Id;
    Type DecoType;
    std::int32_t Level;
    Currency PriceType;
    std::int32_t Price;
    std::string ResourceName;

    std::string Name() const { return LocalisedText(name_); }

   private:
    std::string name_;
  };

  void SetBushData(const Master_Bushes& table);
  void SetBushItemBoxData(const Master_BushItemBoxes& table);
  void SetMyVillageData(const Master_MyVillages& table);
  void SetDecoData(const Master_Decos& table);

  RowPtr<Bush> GetBushData(std::int32_t bushId) const { return bushes_.Get(bushId); }
  const RowList<Bush>& GetBushDatas(std::int32_t mapId) const { return bushesByMap_.Get(mapId); }
  bool IsBushMyVillage(std::int32_t bushId) const;
  RowPtr<BushItemBox> GetBushItemBox(std::int32_t itemId) const { return bushItemBoxes_.Get(itemId); }
  RowPtr<MyVillageRow> MyVillageData() const { return myVillage_; }
  const RowList<Deco>& Decos() const { return decos_; }
  RowPtr<Deco> GetDecoData(std::int32_t id) const;

 protected:
  void InitVillage();

 private:
  OrderedMap<std::int32_t, RowPtr<Bush>> bushes_;
  OrderedMap<std::int32_t, RowList<Bush>> bushesByMap_;
  OrderedMap<std::int32_t, RowPtr<BushItemBox>> bushItemBoxes_;
  RowPtr<MyVillageRow> myVillage_;
  RowList<Deco> decos_;
};

const VillageTables& VillageRows();

}  // namespace talvora
