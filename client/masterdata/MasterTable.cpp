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

template <class Request, auto Set>
constexpr MasterTable Table(std::string_view name) {
  using Response = typename Request::Response;
  using List = decltype(Response::Data);
  return {
      .Name = name,
      .Request = &Request::kMessageType,
      .Response = &Response::kMessageType,
      .List = &List::kMessageType,
      .MakeRequest = []() -> std::unique_ptr<XDR::IMessage> {
        auto request = std::make_unique<Request>();
        request->Version = "default";
        return request;
      },
      .MakeResponse = [](const XDR::IMessage& list) -> std::unique_ptr<XDR::IMessage> {
        auto response = std::make_unique<Response>();
        response->Data = static_cast<const List&>(list);
        return response;
      },
      .ListOf = [](XDR::IMessage& response) -> XDR::IMessage& { return static_cast<Response&>(response).Data; },
      .LoadRows = [](MasterData& data,
                     XDR::IMessage& list) { std::invoke(Set, data, std::move(static_cast<List&>(list))); },
  };
}

constexpr MasterTable AllTables[] = {
    Table<PlayerSettingMasterDataRequest, &PlayerTables::SetPlayerSettingData>("playersetting"),
    Table<ItemGroupMasterDataRequest, &ItemTables::SetItemGroupData>("itemgroup"),
    Table<ItemMasterDataRequest, &ItemTables::SetItemData>("item"),
    Table<MarketOpenMasterDataRequest, &MarketTables::SetMarketOpenData>("marketopen"),
    Table<MarketItemMasterDataRequest, &MarketTables::SetMarketItemData>("marketitem"),
    Table<CartMasterDataRequest, &CartTables::SetCartData>("cart"),
    Table<PiggyDataMasterDataRequest, &PiggyTables::SetPiggyData>("piggydata"),
    Table<PiggyLevelUpMasterDataRequest, &PiggyTables::SetPiggyLevelupData>("piggylevelup"),
    Table<NPCMasterDataRequest, &DungeonTables::SetNpcData>("npc"),
    Table<UnitDriverSkillUpgradeMasterDataRequest, &UnitTables::SetUnitSkillUpgradeData>("unitdriverskillupgrade"),
    Table<SkillBuffDeBuffRequest, &SkillTables::SetSkillBuffDebuffData>("skillbuffdebuff"),
    Table<SkillHitDataRequest, &SkillTables::SetSkillHitData>("skillhit"),
    Table<SkillBulletDataRequest, &SkillTables::SetSkillProjectileData>("skillbullet"),
    Table<SkillRateDataRequest, &SkillTables::SetSkillRateData>("skillrate"),
    Table<SkillTargettingRequest, &SkillTables::SetSkillTargetData>("skilltargetting"),
    Table<SkillBaseDataRequest, &SkillTables::SetSkillData>("skillbase"),
    Table<UnitMasterDataRequest, &UnitTables::SetUnitData>("unit"),
    Table<UnitUpgradeMasterDataRequest, &UnitTables::SetUnitUpgradeData>("unitupgrade"),
    Table<MonsterMasterDataRequest, &MonsterTables::SetMonsterData>("monster"),
    Table<MasterMonsterGroupDropRequest, &MonsterTables::SetMonsterGroupDropData>("monstergroupdrop"),
    Table<MonsterGroupMasterDataRequest, &MonsterTables::SetMonsterGroupData>("monstergroup"),
    Table<PlayerLevelMasterDataRequest, &PlayerTables::SetPlayerLevelData>("playerlevel"),
    Table<WorldMapMasterDataRequest, &MapTables::SetMapData>("worldmap"),
    Table<DungeonMasterDataRequest, &DungeonTables::SetDungeonData>("dungeon"),
    Table<GuildCreationMasterDataRequest, &GuildTables::SetGuildCreationData>("guildcreation"),
    Table<GuildLevelMasterDataRequest, &GuildTables::SetGuildLevelData>("guildlevel"),
    Table<GuildQuestMasterDataRequest, &GuildTables::SetGuildQuestData>("guildquest"),
    Table<ShopMasterDataRequest, &MarketTables::SetShopItemData>("shop"),
    Table<ResourceMasterDataRequest, &MapTables::SetMapObjectResourceData>("resource"),
    Table<StoreMasterDataRequest, &MarketTables::SetStoreData>("store"),
    Table<MailMasterDataRequest, &CommunityTables::SetMailData>("mail"),
    Table<DecoMasterDataRequest, &VillageTables::SetDecoData>("deco"),
    Table<RankingMasterDataRequest, &PlayerTables::SetRankingData>("ranking"),
    Table<RollingTipRequest, &ScreenTables::SetRollingTips>("rollingtip"),
    Table<BuffMasterDataRequest, &SkillTables::SetBuffData>("buff"),
    Table<FunctionMasterDataRequest, &FunctionTables::SetFunctionData>("function"),
    Table<RewardMasterDataRequest, &PlayerTables::SetRewardData>("reward"),
    Table<GambleMasterDataRequest, &FunctionTables::SetGambleData>("gamble"),
    Table<PushMasterDataRequest, &PlayerTables::SetPushData>("push"),
    Table<HelpMasterDataRequest, &CommunityTables::SetHelpData>("help"),
    Table<MyVillageMasterDataRequest, &VillageTables::SetMyVillageData>("myvillage"),
    Table<BuildingMasterDataRequest, &BuildingTables::SetBuildingData>("building"),
    Table<BuildingUpgradeMasterDataRequest, &BuildingTables::SetBuildingUpgradeData>("buildingupgrade"),
    Table<MasterBuildingAddRequest, &BuildingTables::SetBuildingAddData>("buildingadd"),
    Table<UnlockDataMasterDataRequest, &BuildingTables::SetUnlockData>("unlockdata"),
    Table<BushMasterDataRequest, &VillageTables::SetBushData>("bush"),
    Table<BushItemBoxMasterDataRequest, &VillageTables::SetBushItemBoxData>("bushitembox"),
    Table<StandMasterDataRequest, &MarketTables::SetStandData>("stand"),
    Table<MasterPlayerIconRequest, &PlayerTables::SetPlayerIconData>("playericon"),
    Table<MasterUIControlRequest, &ScreenTables::SetUIControlData>("uicontrol"),
    Table<MasterMainUIControlRequest, &ScreenTables::SetMainUIControlData>("mainuicontrol"),
    Table<GameEventSystem::EventsMasterDataRequest, &QuestTables::SetGameEventData>("gameevents"),
    Table<MasterTutorialRequest, &QuestTables::SetTutorialData>("tutorial"),
    Table<MasterNPCFriendRequest, &DungeonTables::SetNpcFriendData>("npcfriend"),
    Table<MasterAchievementRequest, &AchievementTables::SetAchievementData>("achievement"),
    Table<MasterSocialActionRequest, &PlayerTables::SetSocialActionData>("socialaction"),
    Table<MasterBlackListWordRequest, &CommunityTables::SetBlackListWordData>("blacklistword"),
    Table<MasterNewbieQuestRequest, &QuestTables::SetNewbieQuestData>("newbiequest"),
    Table<MasterPeriodEventRequest, &QuestTables::SetPeriodEventData>("periodevent"),
};

const MasterTable* FindTable(auto matches) {
  const auto found = std::ranges::find_if(AllTables, matches);
  return found == std::end(AllTables) ? nullptr : found;
}

}  // namespace

void MasterTable::Load(MasterData& data, XDR::IMessage& list) const {
  if (&list.GetMessageType() != List) throw MasterDataError("table " + std::string(Name) + " has the wrong type");
  try {
    LoadRows(data, list);
  } catch (const MasterDataError& error) {
    throw MasterDataError("table " + std::string(Name) + " " + error.what());
  }
}

std::span<const MasterTable> MasterTables() { return AllTables; }

const MasterTable* FindMasterTable(std::string_view name) {
  return FindTable([&](const MasterTable& table) { return table.Name == name; });
}

const MasterTable* FindMasterTableByRequest(std::int32_t requestIdentifier) {
  return FindTable([&](const MasterTable& table) { return table.Request->ID == requestIdentifier; });
}

}  // namespace talvora
