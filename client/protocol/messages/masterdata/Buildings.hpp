/*
 * Defines the messages that fetch the building, upgrade, bush, item box, decoration and village
 * map tables. The tables share one pattern: a row struct, a list message with a vector of rows, a
 * response that wraps the list with a result code, error text and Version, and a request that
 * carries a Version and names its response type. Each struct is built from the ones above it, so a
 * row has to stay before its list, the list before its response and the response before its
 * request. Some rows refer to other tables by id, as building upgrades and additional building
 * prices do through BuildingId. Nothing here checks those ids or the value ranges.
 */
#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

// Holds what applies to a building kind as a whole. Data for a single level is in
// Master_BuildingUpgrade, and prices that depend on how many the player has can be in
// Master_BuildingAdd, so a full picture of one building may need all three tables.
struct Master_Building final : XDR::Message<Master_Building, 226738202> {
  std::int32_t Active{};  // 1 if active
  std::int32_t BuildingId{};
  std::int32_t Type{};
  std::string Name;
  std::int32_t ItemGroupId{};
  std::int32_t Inventory{};
  std::int32_t Activation{};
  std::int32_t ActivationLevel{};
  std::int32_t ActivationPriceType{};
  std::int32_t ActivationPrice{};
  std::int32_t Buy{};
  std::int32_t PriceType{};
  std::int32_t Price{};
  // With AddType 1, the price of a player's third building is in the Master_BuildingAdd row with
  // the same BuildingId and AddCount 3. Those rows begin with the second building, so they give no
  // price for the first.
  std::int32_t AddType{};  // 1 if Master_BuildingAdd has the prices of the second and further buildings of this kind
  std::int32_t AddPriceType{};
  std::int32_t AddPrice{};
  std::int32_t AddPriceValue{};
  // Test for 0 before anything else, since it means there are no levels at all and not a further
  // kind of upgrade.
  std::int32_t Upgrade{};  // 0 if the building has no levels; otherwise the kind of its upgrades: 1 time, 2 ability
  std::int32_t MaxCount{};
  std::int32_t Time{};  // seconds
  std::int32_t Complete_Price{};
  std::int32_t PlayerLevel{};
  // The size counts cells, not pixels: a width of 3 and a length of 2 cover 6 cells.
  std::int32_t Size_Width{};   // village cells
  std::int32_t Size_Length{};  // village cells
  std::int32_t TerrainType{};
  std::int32_t Move{};      // 1 if the building can be moved
  std::int32_t Rotation{};  // 1 if the building can be rotated
  // Two numbered reward groups, each made of type, id and count. They are plain members, so code
  // that handles the rewards has to name both groups.
  std::int32_t BuyRewardType01{};
  std::int32_t BuyRewardId01{};
  std::int32_t BuyRewardCount01{};
  std::int32_t BuyRewardType02{};
  std::int32_t BuyRewardId02{};
  std::int32_t BuyRewardCount02{};
  std::string Text;
  std::string InactivationEffectName;
  std::string InactivationFileName01;
  std::string InactivationFileName02;
  std::string FileName;
  std::string IconName;
  std::string ShadowName;
  std::string ConstructionName;
  std::string ConstructionShadowName;
  XDR_FIELDS(Active, BuildingId, Type, Name, ItemGroupId, Inventory, Activation, ActivationLevel, ActivationPriceType,
             ActivationPrice, Buy, PriceType, Price, AddType, AddPriceType, AddPrice, AddPriceValue, Upgrade, MaxCount,
             Time, Complete_Price, PlayerLevel, Size_Width, Size_Length, TerrainType, Move, Rotation, BuyRewardType01,
             BuyRewardId01, BuyRewardCount01, BuyRewardType02, BuyRewardId02, BuyRewardCount02, Text,
             InactivationEffectName, InactivationFileName01, InactivationFileName02, FileName, IconName, ShadowName,
             ConstructionName, ConstructionShadowName)
};

struct Master_Buildings final : XDR::Message<Master_Buildings, 137005626> {
  std::vector<Master_Building> Data;
  XDR_FIELDS(Data)
};

struct BuildingMasterDataResponse final : XDR::Message<BuildingMasterDataResponse, 4054890> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  // The list message is itself a struct with a member called Data, so the rows of a response are
  // found at Data.Data.
  Master_Buildings Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct BuildingMasterDataRequest final : XDR::Message<BuildingMasterDataRequest, 102988410> {
  using Response = BuildingMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

// One building can have a row for each level, so a lookup needs BuildingLevel as well as
// BuildingId. Searching by BuildingId alone can return the row of the wrong level.
struct Master_BuildingUpgrade final : XDR::Message<Master_BuildingUpgrade, 243295130> {
  std::int32_t Active{};  // 1 if active
  std::int32_t BuildingId{};
  std::string Name;
  std::int32_t BuildingLevel{};
  std::int32_t UpgradeBuildingId{};
  std::int32_t UpgradePriceType{};
  std::int32_t UpgradePrice{};
  std::int32_t Ability01{};
  std::int32_t Ability02{};
  std::int32_t Ability03{};
  // Four item groups, with each count directly after its item. XDR_FIELDS lists them in the same
  // alternating order, so a fifth group needs both of its members added there.
  std::int32_t UpgradeItem01{};
  std::int32_t UpgradeItemCount01{};
  std::int32_t UpgradeItem02{};
  std::int32_t UpgradeItemCount02{};
  std::int32_t UpgradeItem03{};
  std::int32_t UpgradeItemCount03{};
  std::int32_t UpgradeItem04{};
  std::int32_t UpgradeItemCount04{};
  std::int32_t UpgradePiggyId{};
  std::int32_t UpgradePiggyCount{};
  std::int32_t PlayerLevel{};
  // The size is stored again for each level, so it can differ from the one in Master_Building. If
  // a level goes from 2 by 2 to 3 by 3, the building needs 9 cells instead of 4, and a check for
  // free space has to use the size of the level in question.
  std::int32_t Size_Width{};   // village cells
  std::int32_t Size_Length{};  // village cells
  std::int32_t Time{};         // seconds
  std::int32_t Complete_Price{};
  std::int32_t SlotCount{};
  std::int32_t SlotMax{};
  // With 0, a further slot costs the same however many there are. With 1 and 2 the present number
  // of slots matters as well, so the price cannot be worked out from this row alone.
  std::int32_t SlotAddType{};  // 0 fixed price, 1 and 2 price increases with the number of slots
  std::int32_t SlotAddPriceType{};
  std::int32_t SlotAddPrice{};
  std::int32_t SlotAddPriceValue{};
  std::int32_t UpgradeRewardType01{};
  std::int32_t UpgradeRewardId01{};
  std::int32_t UpgradeRewardCount01{};
  std::int32_t UpgradeRewardType02{};
  std::int32_t UpgradeRewardId02{};
  std::int32_t UpgradeRewardCount02{};
  std::string FileName;
  std::string IconName;
  std::string ShadowName;
  XDR_FIELDS(Active, BuildingId, Name, BuildingLevel, UpgradeBuildingId, UpgradePriceType, UpgradePrice, Ability01,
             Ability02, Ability03, UpgradeItem01, UpgradeItemCount01, UpgradeItem02, UpgradeItemCount02, UpgradeItem03,
             UpgradeItemCount03, UpgradeItem04, UpgradeItemCount04, UpgradePiggyId, UpgradePiggyCount, PlayerLevel,
             Size_Width, Size_Length, Time, Complete_Price, SlotCount, SlotMax, SlotAddType, SlotAddPriceType,
             SlotAddPrice, SlotAddPriceValue, UpgradeRewardType01, UpgradeRewardId01, UpgradeRewardCount01,
             UpgradeRewardType02, UpgradeRewardId02, UpgradeRewardCount02, FileName, IconName, ShadowName)
};

struct Master_BuildingUpgrades final : XDR::Message<Master_BuildingUpgrades, 135265738> {
  std::vector<Master_BuildingUpgrade> Data;
  XDR_FIELDS(Data)
};

struct BuildingUpgradeMasterDataResponse final : XDR::Message<BuildingUpgradeMasterDataResponse, 16470730> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_BuildingUpgrades Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

// The request holds nothing but the Version, so it cannot ask for a single building or level; the
// reply type has room for any number of rows.
struct BuildingUpgradeMasterDataRequest final : XDR::Message<BuildingUpgradeMasterDataRequest, 242930890> {
  using Response = BuildingUpgradeMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

// There is just one reward group here in spite of the 01 suffix, unlike the two in Master_Building
// and the five in Master_Bush.
struct Master_BushItemBox final : XDR::Message<Master_BushItemBox, 214424874> {
  std::int32_t BushItemboxId{};
  std::int32_t RewardType01{};
  std::int32_t RewardId01{};
  std::int32_t RewardCount01{};
  // Check for 0 before using the value to look up an icon.
  std::int32_t BushItemboxIcon{};  // 0 if there is no icon
  XDR_FIELDS(BushItemboxId, RewardType01, RewardId01, RewardCount01, BushItemboxIcon)
};

struct Master_BushItemBoxes final : XDR::Message<Master_BushItemBoxes, 53111034> {
  std::vector<Master_BushItemBox> Data;
  XDR_FIELDS(Data)
};

struct BushItemBoxMasterDataResponse final : XDR::Message<BushItemBoxMasterDataResponse, 87012874> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_BushItemBoxes Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct BushItemBoxMasterDataRequest final : XDR::Message<BushItemBoxMasterDataRequest, 133271114> {
  using Response = BushItemBoxMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

// A bush row has five reward groups of type, id and count, all as separate members. Code that
// hands out or shows the rewards has to go through the five groups by name.
struct Master_Bush final : XDR::Message<Master_Bush, 187003178> {
  std::int32_t MapId{};
  std::int32_t BushId{};
  std::int32_t BushUnlockBefore{};
  std::int32_t BushUnlockLevel{};
  std::int32_t PriceType{};
  std::int32_t Price{};
  std::int32_t RewardType01{};
  std::int32_t RewardId01{};
  std::int32_t RewardCount01{};
  std::int32_t RewardType02{};
  std::int32_t RewardId02{};
  std::int32_t RewardCount02{};
  std::int32_t RewardType03{};
  std::int32_t RewardId03{};
  std::int32_t RewardCount03{};
  std::int32_t RewardType04{};
  std::int32_t RewardId04{};
  std::int32_t RewardCount04{};
  std::int32_t RewardType05{};
  std::int32_t RewardId05{};
  std::int32_t RewardCount05{};
  std::string FileName;
  std::string Popup_Image;
  std::string Popup_Title;
  std::string Popup_Text;
  std::int32_t Time{};
  // Six counts with no item ids beside them, unlike the upgrade items in Master_BuildingUpgrade.
  // The row alone does not say which material a count belongs to, so the order of the six matters.
  std::int32_t MaterialCount01{};
  std::int32_t MaterialCount02{};
  std::int32_t MaterialCount03{};
  std::int32_t MaterialCount04{};
  std::int32_t MaterialCount05{};
  std::int32_t MaterialCount06{};
  std::int32_t Complete_Price{};
  XDR_FIELDS(MapId, BushId, BushUnlockBefore, BushUnlockLevel, PriceType, Price, RewardType01, RewardId01,
             RewardCount01, RewardType02, RewardId02, RewardCount02, RewardType03, RewardId03, RewardCount03,
             RewardType04, RewardId04, RewardCount04, RewardType05, RewardId05, RewardCount05, FileName, Popup_Image,
             Popup_Title, Popup_Text, Time, MaterialCount01, MaterialCount02, MaterialCount03, MaterialCount04,
             MaterialCount05, MaterialCount06, Complete_Price)
};

struct Master_Bushes final : XDR::Message<Master_Bushes, 193474202> {
  std::vector<Master_Bush> Data;
  XDR_FIELDS(Data)
};

struct BushMasterDataResponse final : XDR::Message<BushMasterDataResponse, 27074106> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_Bushes Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct BushMasterDataRequest final : XDR::Message<BushMasterDataRequest, 32955242> {
  using Response = BushMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

// Both kinds of decoration share this struct, so code that wants only fences or only star altars
// has to filter the rows by DecoType.
struct Master_Deco final : XDR::Message<Master_Deco, 105259482> {
  std::int32_t DecoId{};
  std::int32_t DecoType{};  // 1 star altar, 2 fence
  std::string DecoName;
  std::int32_t DecoLevel{};
  std::int32_t DecoResorces{};
  std::int32_t DecoPrice{};
  std::string DecoFileName;
  XDR_FIELDS(DecoId, DecoType, DecoName, DecoLevel, DecoResorces, DecoPrice, DecoFileName)
};

struct Master_Decos final : XDR::Message<Master_Decos, 95231338> {
  std::vector<Master_Deco> Data;
  XDR_FIELDS(Data)
};

struct DecoMasterDataResponse final : XDR::Message<DecoMasterDataResponse, 202360970> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_Decos Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct DecoMasterDataRequest final : XDR::Message<DecoMasterDataRequest, 266787290> {
  using Response = DecoMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

// The same BuildingId can occur in several rows, one for each further building, so a row is found
// by BuildingId and AddCount together. Price, time and rewards are all given per row and may
// differ from one building to the next.
struct Master_BuildingAdd final : XDR::Message<Master_BuildingAdd, 76608762> {
  std::int32_t BuildingId{};
  std::int32_t PriceType{};
  std::int32_t Price{};
  // The value is the number already owned plus one: a player with two buildings of this kind looks
  // for AddCount 3. A player with none would arrive at 1, which lies below the range of this
  // table.
  std::int32_t AddCount{};  // 2 for the player's second building of this kind, 3 for the third, and so on
  std::int32_t Time{};      // seconds
  std::int32_t Complete_Price{};
  std::int32_t BuyRewardType01{};
  std::int32_t BuyRewardId01{};
  std::int32_t BuyRewardCount01{};
  std::int32_t BuyRewardType02{};
  std::int32_t BuyRewardId02{};
  std::int32_t BuyRewardCount02{};
  XDR_FIELDS(BuildingId, PriceType, Price, AddCount, Time, Complete_Price, BuyRewardType01, BuyRewardId01,
             BuyRewardCount01, BuyRewardType02, BuyRewardId02, BuyRewardCount02)
};

struct Master_BuildingAdds final : XDR::Message<Master_BuildingAdds, 60705610> {
  std::vector<Master_BuildingAdd> Data;
  XDR_FIELDS(Data)
};

// A village map is a grid stored in one flat vector. The position and size members are needed to
// read it, since the vector has no marks between rows or cells.
struct Master_MyVillage final : XDR::Message<Master_MyVillage, 263383914> {
  std::int32_t startX{};
  std::int32_t startY{};
  std::int32_t height{};
  // This is the step from one row to the next when indexing data, so mixing it up with height
  // scrambles any map that is not square.
  std::int32_t width{};            // cells per row
  // Each cell takes three values, so the cell at a given row and column, both counted from 0,
  // starts at 3 * (row * width + column). With width 10, row 2 and column 4 give cell 24: ground
  // is at index 72, bush at 73 and the unused value at 74. A complete map 10 wide and 8 high has
  // 240 values. The unused value still has to be stepped over, and the vector size should be
  // checked before indexing, because nothing in this struct ties it to width and height.
  std::vector<std::int32_t> data;  // for each cell, row by row: ground, bush, and an unused value
  XDR_FIELDS(startX, startY, height, width, data)
};

// The list can hold several maps, each with its own start and size, so an index worked out for one
// map does not carry over to another.
struct Master_MyVillages final : XDR::Message<Master_MyVillages, 222297514> {
  std::vector<Master_MyVillage> Data;
  XDR_FIELDS(Data)
};

// Master comes first in the names of this response and its request, while the other pairs in this
// header have MasterData in the middle. Keep that in mind when searching for them by name.
struct MasterBuildingAddResponse final : XDR::Message<MasterBuildingAddResponse, 184855818> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_BuildingAdds Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct MasterBuildingAddRequest final : XDR::Message<MasterBuildingAddRequest, 161194586> {
  using Response = MasterBuildingAddResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct MyVillageMasterDataResponse final : XDR::Message<MyVillageMasterDataResponse, 39664922> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_MyVillages Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct MyVillageMasterDataRequest final : XDR::Message<MyVillageMasterDataRequest, 259227994> {
  using Response = MyVillageMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

}  // namespace talvora
