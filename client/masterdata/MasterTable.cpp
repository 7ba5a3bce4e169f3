/*
 * Lists the master tables in one constant array and builds each entry from a request type and the
 * function that stores its rows. The function pointers in an entry hide the concrete message
 * types, so that callers handle requests, responses and lists as plain XDR::IMessage. A caller
 * walks the array in order or finds an entry by name or request id, takes the list out of the
 * response with ListOf, and passes it to Load. Load checks the list's type first, because the
 * casts behind the pointers check nothing.
 */
#include "client/masterdata/MasterTable.hpp"

#include <algorithm>
#include <functional>

#include "client/masterdata/MasterData.hpp"
#include "client/masterdata/tables/AchievementTables.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/CommunityTables.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/FunctionTables.hpp"
#include "client/masterdata/tables/GuildTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/masterdata/tables/QuestTables.hpp"
#include "client/masterdata/tables/ScreenTables.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/masterdata/tables/VillageTables.hpp"
#include "client/protocol/Registry.hpp"
#include "client/protocol/messages/events/Quests.hpp"
#include "client/protocol/messages/masterdata/Achievements.hpp"
#include "client/protocol/messages/masterdata/Buffs.hpp"
#include "client/protocol/messages/masterdata/Buildings.hpp"
#include "client/protocol/messages/masterdata/Carts.hpp"
#include "client/protocol/messages/masterdata/Dungeons.hpp"
#include "client/protocol/messages/masterdata/Guilds.hpp"
#include "client/protocol/messages/masterdata/Items.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "client/protocol/messages/masterdata/Market.hpp"
#include "client/protocol/messages/masterdata/Monsters.hpp"
#include "client/protocol/messages/masterdata/Players.hpp"
#include "client/protocol/messages/masterdata/Quests.hpp"
#include "client/protocol/messages/masterdata/Skills.hpp"
#include "client/protocol/messages/masterdata/Tutorials.hpp"
#include "client/protocol/messages/masterdata/Units.hpp"

namespace talvora {

namespace {

// Set is a template argument, not a parameter, because the lambdas below have to become plain
// function pointers, which only works if they capture nothing. A request type fits if it names its
// Response, and if the Response keeps its rows in a member called Data. The list type is taken
// from that member, so it can't disagree with the response.
template <class Request, auto Set>
constexpr MasterTable MakeTable(std::string_view name) {
  using Response = typename Request::Response;
  using List = decltype(Response::Data);
  // The entry stores the addresses of the message types, not copies. Load relies on this when it
  // compares pointers.
  return {
      .Name = name,
      .Request = &Request::kMessageType,
      .Response = &Response::kMessageType,
      .List = &List::kMessageType,
      .MakeRequest = []() -> std::unique_ptr<XDR::IMessage> {
        // Sets only Version, to the same value for all tables, so the message type alone tells
        // which table is wanted.
        auto request = std::make_unique<Request>();
        request->Version = "default";
        return request;
      },
      .MakeResponse = [](const XDR::IMessage& list) -> std::unique_ptr<XDR::IMessage> {
        auto response = std::make_unique<Response>();
        // Copies the rows, so the caller can use the same list for further responses. LoadRows, in
        // contrast, moves from its list. The cast is unchecked: the list has to be of this table's
        // List type.
        response->Data = static_cast<const List&>(list);
        return response;
      },
      .ListOf = [](XDR::IMessage& response) -> XDR::IMessage& { return static_cast<Response&>(response).Data; },
      .LoadRows = [](MasterData& data,
                     XDR::IMessage& list) { std::invoke(Set, data, std::move(static_cast<List&>(list))); },
  };
}

// The position of an entry matters, because tables are loaded from top to bottom: a table whose
// setter needs rows of another belongs below it. Names and request ids have to be unique, since a
// lookup stops at the first match and would never reach a second one. A name can differ from its
// setter's: "skillbullet" goes to SetSkillProjectileData. The array is constexpr, so it is ready
// before any dynamic initialization runs.
constexpr MasterTable AllTables[] = {
    MakeTable<PlayerSettingMasterDataRequest, &PlayerTables::SetPlayerSettingData>("playersetting"),
    MakeTable<ItemGroupMasterDataRequest, &ItemTables::SetItemGroupData>("itemgroup"),
    MakeTable<ItemMasterDataRequest, &ItemTables::SetItemData>("item"),
    MakeTable<MarketOpenMasterDataRequest, &MarketTables::SetMarketOpenData>("marketopen"),
    MakeTable<MarketItemMasterDataRequest, &MarketTables::SetMarketItemData>("marketitem"),
    MakeTable<CartMasterDataRequest, &CartTables::SetCartData>("cart"),
    MakeTable<PiggyDataMasterDataRequest, &PiggyTables::SetPiggyData>("piggydata"),
    MakeTable<PiggyLevelUpMasterDataRequest, &PiggyTables::SetPiggyLevelupData>("piggylevelup"),
    MakeTable<NPCMasterDataRequest, &DungeonTables::SetNpcData>("npc"),
    MakeTable<UnitDriverSkillUpgradeMasterDataRequest, &UnitTables::SetUnitSkillUpgradeData>("unitdriverskillupgrade"),
    MakeTable<SkillBuffDeBuffRequest, &SkillTables::SetSkillBuffDebuffData>("skillbuffdebuff"),
    MakeTable<SkillHitDataRequest, &SkillTables::SetSkillHitData>("skillhit"),
    MakeTable<SkillBulletDataRequest, &SkillTables::SetSkillProjectileData>("skillbullet"),
    MakeTable<SkillRateDataRequest, &SkillTables::SetSkillRateData>("skillrate"),
    MakeTable<SkillTargettingRequest, &SkillTables::SetSkillTargetData>("skilltargetting"),
    MakeTable<SkillBaseDataRequest, &SkillTables::SetSkillData>("skillbase"),
    MakeTable<UnitMasterDataRequest, &UnitTables::SetUnitData>("unit"),
    MakeTable<UnitUpgradeMasterDataRequest, &UnitTables::SetUnitUpgradeData>("unitupgrade"),
    MakeTable<MonsterMasterDataRequest, &MonsterTables::SetMonsterData>("monster"),
    MakeTable<MasterMonsterGroupDropRequest, &MonsterTables::SetMonsterGroupDropData>("monstergroupdrop"),
    MakeTable<MonsterGroupMasterDataRequest, &MonsterTables::SetMonsterGroupData>("monstergroup"),
    MakeTable<PlayerLevelMasterDataRequest, &PlayerTables::SetPlayerLevelData>("playerlevel"),
    MakeTable<WorldMapMasterDataRequest, &MapTables::SetMapData>("worldmap"),
    MakeTable<DungeonMasterDataRequest, &DungeonTables::SetDungeonData>("dungeon"),
    MakeTable<GuildCreationMasterDataRequest, &GuildTables::SetGuildCreationData>("guildcreation"),
    MakeTable<GuildLevelMasterDataRequest, &GuildTables::SetGuildLevelData>("guildlevel"),
    MakeTable<GuildQuestMasterDataRequest, &GuildTables::SetGuildQuestData>("guildquest"),
    MakeTable<ShopMasterDataRequest, &MarketTables::SetShopItemData>("shop"),
    MakeTable<ResourceMasterDataRequest, &MapTables::SetMapObjectResourceData>("resource"),
    MakeTable<StoreMasterDataRequest, &MarketTables::SetStoreData>("store"),
    MakeTable<MailMasterDataRequest, &CommunityTables::SetMailData>("mail"),
    MakeTable<DecoMasterDataRequest, &VillageTables::SetDecoData>("deco"),
    MakeTable<RankingMasterDataRequest, &PlayerTables::SetRankingData>("ranking"),
    MakeTable<RollingTipRequest, &ScreenTables::SetRollingTips>("rollingtip"),
    MakeTable<BuffMasterDataRequest, &SkillTables::SetBuffData>("buff"),
    MakeTable<FunctionMasterDataRequest, &FunctionTables::SetFunctionData>("function"),
    MakeTable<RewardMasterDataRequest, &PlayerTables::SetRewardData>("reward"),
    MakeTable<GambleMasterDataRequest, &FunctionTables::SetGambleData>("gamble"),
    MakeTable<PushMasterDataRequest, &PlayerTables::SetPushData>("push"),
    MakeTable<HelpMasterDataRequest, &CommunityTables::SetHelpData>("help"),
    MakeTable<MyVillageMasterDataRequest, &VillageTables::SetMyVillageData>("myvillage"),
    MakeTable<BuildingMasterDataRequest, &BuildingTables::SetBuildingData>("building"),
    MakeTable<BuildingUpgradeMasterDataRequest, &BuildingTables::SetBuildingUpgradeData>("buildingupgrade"),
    MakeTable<MasterBuildingAddRequest, &BuildingTables::SetBuildingAddData>("buildingadd"),
    MakeTable<UnlockDataMasterDataRequest, &BuildingTables::SetUnlockData>("unlockdata"),
    MakeTable<BushMasterDataRequest, &VillageTables::SetBushData>("bush"),
    MakeTable<BushItemBoxMasterDataRequest, &VillageTables::SetBushItemBoxData>("bushitembox"),
    MakeTable<StandMasterDataRequest, &MarketTables::SetStandData>("stand"),
    MakeTable<MasterPlayerIconRequest, &PlayerTables::SetPlayerIconData>("playericon"),
    MakeTable<MasterUIControlRequest, &ScreenTables::SetUIControlData>("uicontrol"),
    MakeTable<MasterMainUIControlRequest, &ScreenTables::SetMainUIControlData>("mainuicontrol"),
    MakeTable<GameEventSystem::EventsMasterDataRequest, &QuestTables::SetGameEventData>("gameevents"),
    MakeTable<MasterTutorialRequest, &QuestTables::SetTutorialData>("tutorial"),
    MakeTable<MasterNPCFriendRequest, &DungeonTables::SetNpcFriendData>("npcfriend"),
    MakeTable<MasterAchievementRequest, &AchievementTables::SetAchievementData>("achievement"),
    MakeTable<MasterSocialActionRequest, &PlayerTables::SetSocialActionData>("socialaction"),
    MakeTable<MasterBlackListWordRequest, &CommunityTables::SetBlackListWordData>("blacklistword"),
    MakeTable<MasterNewbieQuestRequest, &QuestTables::SetNewbieQuestData>("newbiequest"),
    MakeTable<MasterPeriodEventRequest, &QuestTables::SetPeriodEventData>("periodevent"),
};

// Searches from the front and returns a pointer into AllTables, which stays valid for the whole
// run of the program.
const MasterTable* FindTable(auto matches) {
  const auto found = std::ranges::find_if(AllTables, matches);
  // The end of the array is no entry, so it is turned into null for the callers to test.
  return found == std::end(AllTables) ? nullptr : found;
}

}  // namespace

// Only a MasterDataError gets the table's name; other exceptions pass through unchanged. Load
// undoes nothing itself when a setter throws, and the list may have lost rows by then, so don't
// simply call it again with the same list.
void MasterTable::Load(MasterData& data, XDR::IMessage& list) const {
  // Has to come before LoadRows, where casting a message of another type would be undefined
  // behavior. It compares addresses, so a whole response fails as well: pass what ListOf returns.
  // The check stands outside the try block, otherwise the name would be added twice.
  if (&list.GetMessageType() != List) throw MasterDataError("table " + std::string(Name) + " has the wrong type");
  try {
    LoadRows(data, list);
  } catch (const MasterDataError& error) {
    // The setter's text continues the sentence: "has no row 7" for the table "item" becomes "table
    // item has no row 7".
    throw MasterDataError("table " + std::string(Name) + " " + error.what());
  }
}

std::span<const MasterTable> MasterTables() { return AllTables; }

// The name has to match exactly, including case: "item" is found, "Item" gives null.
const MasterTable* FindMasterTable(std::string_view name) {
  return FindTable([&](const MasterTable& table) { return table.Name == name; });
}

// Compares the ID of the request type, not that of the list type, which checksums use. An id taken
// from a checksum therefore doesn't belong here.
const MasterTable* FindMasterTableByRequest(std::int32_t requestIdentifier) {
  return FindTable([&](const MasterTable& table) { return table.Request->ID == requestIdentifier; });
}

}  // namespace talvora
