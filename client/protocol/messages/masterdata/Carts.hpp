/*
 * Defines the messages that fetch the cart, piggy and piggy level tables. For each table, a
 * request with a Version string leads through its Response alias to a reply with a result code, an
 * error text, a Version and a list of rows. Piggy data is split over two tables that share
 * LevelUpId: one row describes the piggy, and the level rows give what each level needs and
 * changes. The two tables have separate requests, so code that uses both has to obtain both
 * replies.
 */
#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct Master_Cart final : XDR::Message<Master_Cart, 125466154> {
  std::int32_t CartId{};
  std::string CartName;
  std::int32_t CartSpeed{};
  std::int32_t CartSight{};
  std::int32_t CartAccel{};
  std::int32_t CartCornering{};
  // The size members are floating point, while speed, sight and the other driving values around
  // them are whole numbers.
  float CartSizeMyvil{};
  float CartSizeGameMap{};
  float DriverSize{};
  float CartSizeInfo{};
  float DriverSizeInfo{};
  std::int32_t CartType{};             // 1 standard, 2 collect, 3 battle
  // This decides how CartTypeUnlock_Value is read. With type 1 and value 5 the player level is
  // compared with 5; with type 2 and the same value it is the level of the star bottle.
  std::int32_t CartTypeUnlock_Type{};  // 1 by player level, 2 by level of the star bottle
  std::int32_t CartTypeUnlock_Value{};
  std::int32_t CartLevel{};
  std::int32_t Inventory_Worker{};
  std::int32_t Inventory_Bird{};
  std::int32_t Inventory_Piggy{};
  std::int32_t Inventory_Gain{};
  std::int32_t BuffId{};
  std::int32_t UnlockLevel{};
  std::int32_t Upgrade{};
  // Four item groups in which each count follows its item. The number stands before _Count here,
  // unlike in the building tables, where it ends the name.
  std::int32_t UpgradeItem01{};
  std::int32_t UpgradeItem01_Count{};
  std::int32_t UpgradeItem02{};
  std::int32_t UpgradeItem02_Count{};
  std::int32_t UpgradeItem03{};
  std::int32_t UpgradeItem03_Count{};
  std::int32_t UpgradeItem04{};
  std::int32_t UpgradeItem04_Count{};
  std::int32_t UpgradeGold{};
  std::int32_t UpgradeTime{};     // seconds
  // A single price for the full UpgradeTime. The row has no price for a part of it, so any
  // reduction for time already passed has to be calculated elsewhere.
  std::int32_t Complete_Price{};  // gems for finishing the whole upgrade immediately
  std::int32_t PriceType{};
  std::int32_t Price_Buy{};
  std::int32_t Price_Sell{};
  std::int32_t Auto_CartValue{};
  float Auto_Inventory_WorkerMin{};
  std::string CartModelFileName;
  std::string CartFileName;
  std::string CartText;
  std::int32_t RewardExp{};
  XDR_FIELDS(CartId, CartName, CartSpeed, CartSight, CartAccel, CartCornering, CartSizeMyvil, CartSizeGameMap,
             DriverSize, CartSizeInfo, DriverSizeInfo, CartType, CartTypeUnlock_Type, CartTypeUnlock_Value, CartLevel,
             Inventory_Worker, Inventory_Bird, Inventory_Piggy, Inventory_Gain, BuffId, UnlockLevel, Upgrade,
             UpgradeItem01, UpgradeItem01_Count, UpgradeItem02, UpgradeItem02_Count, UpgradeItem03, UpgradeItem03_Count,
             UpgradeItem04, UpgradeItem04_Count, UpgradeGold, UpgradeTime, Complete_Price, PriceType, Price_Buy,
             Price_Sell, Auto_CartValue, Auto_Inventory_WorkerMin, CartModelFileName, CartFileName, CartText, RewardExp)
};

struct Master_Carts final : XDR::Message<Master_Carts, 213039898> {
  std::vector<Master_Cart> Data;
  XDR_FIELDS(Data)
};

struct CartMasterDataResponse final : XDR::Message<CartMasterDataResponse, 20996986> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_Carts Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct CartMasterDataRequest final : XDR::Message<CartMasterDataRequest, 28760874> {
  using Response = CartMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct Master_PiggyData final : XDR::Message<Master_PiggyData, 29672042> {
  std::int32_t PiggyId{};
  std::string PiggyName;
  std::int32_t ItemGroupId{};
  // The codes skip 2, so do not loop from 1 to 4 or use them as positions in a table of three.
  std::int32_t PiggyType{};  // 1 baby, 3 collect, 4 make
  std::int32_t GrowthTime{};
  std::int32_t GrowthPriceType{};
  std::int32_t GrowthPrice{};
  std::int32_t Complete_Price{};
  std::int32_t DropId01{};
  std::int32_t DropId02{};
  std::int32_t Sell{};
  std::int32_t SellPrice{};
  std::int32_t PiggyLevelUp{};
  std::int32_t MaterialTypeId{};
  std::int32_t PiggyLevelMax{};
  // Leads to the rows of Master_PiggyLevelUp with the same LevelUpId. Piggies with equal values
  // share one set of level rows, so a change to those rows affects them all.
  std::int32_t LevelUpId{};
  std::string PiggyFileName;
  std::int32_t BuildingLevel{};
  std::int32_t MaterialExp_Same{};
  std::int32_t MaterialExp_Diff{};
  std::string TextPopUp;
  std::string TextLevel;
  std::int32_t PiggyUnlockId{};
  std::string StartSound;
  std::string EndSound;
  XDR_FIELDS(PiggyId, PiggyName, ItemGroupId, PiggyType, GrowthTime, GrowthPriceType, GrowthPrice, Complete_Price,
             DropId01, DropId02, Sell, SellPrice, PiggyLevelUp, MaterialTypeId, PiggyLevelMax, LevelUpId, PiggyFileName,
             BuildingLevel, MaterialExp_Same, MaterialExp_Diff, TextPopUp, TextLevel, PiggyUnlockId, StartSound,
             EndSound)
};

struct Master_PiggyDatas final : XDR::Message<Master_PiggyDatas, 122670106> {
  std::vector<Master_PiggyData> Data;
  XDR_FIELDS(Data)
};

// LevelUpId picks the set and Level the row within it, so both are needed to find one row.
struct Master_PiggyLevelUp final : XDR::Message<Master_PiggyLevelUp, 173427386> {
  std::int32_t LevelUpId{};
  std::int32_t Level{};
  // Test for 0 before dividing by this to show progress. With 30 of 120 experience the bar is at
  // 25 percent, but at the highest level the same sum would divide by zero.
  std::int32_t NeedExp{};  // experience for the next level, 0 at the highest level
  std::int32_t NextLevel{};
  std::int32_t BuildingLevel{};
  std::int32_t PriceType{};
  std::int32_t Price{};
  std::int32_t MaterialValue{};
  std::int32_t CountValue{};
  // With a value of 20, a working time of 600 seconds becomes 480. The value is the part taken
  // off, not the part that remains.
  std::int32_t TimeValue{};  // reduces the working time by this percentage
  std::int32_t Auto_PiggyLevelValue{};
  std::int32_t RewardExp{};
  XDR_FIELDS(LevelUpId, Level, NeedExp, NextLevel, BuildingLevel, PriceType, Price, MaterialValue, CountValue,
             TimeValue, Auto_PiggyLevelValue, RewardExp)
};

struct Master_PiggyLevelUps final : XDR::Message<Master_PiggyLevelUps, 6596330> {
  std::vector<Master_PiggyLevelUp> Data;
  XDR_FIELDS(Data)
};

struct PiggyDataMasterDataResponse final : XDR::Message<PiggyDataMasterDataResponse, 21978602> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_PiggyDatas Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

// This covers only the piggy rows; the level rows come through PiggyLevelUpMasterDataRequest.
struct PiggyDataMasterDataRequest final : XDR::Message<PiggyDataMasterDataRequest, 229763450> {
  using Response = PiggyDataMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct PiggyLevelUpMasterDataResponse final : XDR::Message<PiggyLevelUpMasterDataResponse, 90568298> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_PiggyLevelUps Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct PiggyLevelUpMasterDataRequest final : XDR::Message<PiggyLevelUpMasterDataRequest, 133005578> {
  using Response = PiggyLevelUpMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

}  // namespace talvora
