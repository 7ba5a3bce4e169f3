#include "client/masterdata/MasterTable.hpp"

#include <algorithm>
#include <functional>

#include "client/masterdata/MasterData.hpp"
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
    Table<PlayerSettingMasterDataRequest, &MasterData::SetPlayerSettingData>("playersetting"),
    Table<ItemGroupMasterDataRequest, &MasterData::SetItemGroupData>("itemgroup"),
    Table<ItemMasterDataRequest, &MasterData::SetItemData>("item"),
    Table<MarketOpenMasterDataRequest, &MasterData::SetMarketOpenData>("marketopen"),
    Table<MarketItemMasterDataRequest, &MasterData::SetMarketItemData>("marketitem"),
    Table<CartMasterDataRequest, &MasterData::SetCartData>("cart"),
    Table<PiggyDataMasterDataRequest, &MasterData::SetPiggyData>("piggydata"),
    Table<PiggyLevelUpMasterDataRequest, &MasterData::SetPiggyLevelupData>("piggylevelup"),
    Table<NPCMasterDataRequest, &MasterData::SetNpcData>("npc"),
    Table<UnitDriverSkillUpgradeMasterDataRequest, &MasterData::SetUnitSkillUpgradeData>("unitdriverskillupgrade"),
    Table<SkillBuffDeBuffRequest, &MasterData::SetSkillBuffDebuffData>("skillbuffdebuff"),
    Table<SkillHitDataRequest, &MasterData::SetSkillHitData>("skillhit"),
    Table<SkillBulletDataRequest, &MasterData::SetSkillProjectileData>("skillbullet"),
    Table<SkillRateDataRequest, &MasterData::SetSkillRateData>("skillrate"),
    Table<SkillTargettingRequest, &MasterData::SetSkillTargetData>("skilltargetting"),
    Table<SkillBaseDataRequest, &MasterData::SetSkillData>("skillbase"),
    Table<UnitMasterDataRequest, &MasterData::SetUnitData>("unit"),
    Table<UnitUpgradeMasterDataRequest, &MasterData::SetUnitUpgradeData>("unitupgrade"),
    Table<MonsterMasterDataRequest, &MasterData::SetMonsterData>("monster"),
    Table<MasterMonsterGroupDropRequest, &MasterData::SetMonsterGroupDropData>("monstergroupdrop"),
    Table<MonsterGroupMasterDataRequest, &MasterData::SetMonsterGroupData>("monstergroup"),
    Table<PlayerLevelMasterDataRequest, &MasterData::SetPlayerLevelData>("playerlevel"),
    Table<WorldMapMasterDataRequest, &MasterData::SetMapData>("worldmap"),
    Table<DungeonMasterDataRequest, &MasterData::SetDungeonData>("dungeon"),
    Table<GuildCreationMasterDataRequest, &MasterData::SetGuildCreationData>("guildcreation"),
    Table<GuildLevelMasterDataRequest, &MasterData::SetGuildLevelData>("guildlevel"),
    Table<GuildQuestMasterDataRequest, &MasterData::SetGuildQuestData>("guildquest"),
    Table<ShopMasterDataRequest, &MasterData::SetShopItemData>("shop"),
    Table<ResourceMasterDataRequest, &MasterData::SetMapObjectResourceData>("resource"),
    Table<StoreMasterDataRequest, &MasterData::SetStoreData>("store"),
    Table<MailMasterDataRequest, &MasterData::SetMailData>("mail"),
    Table<DecoMasterDataRequest, &MasterData::SetDecoData>("deco"),
    Table<RankingMasterDataRequest, &MasterData::SetRankingData>("ranking"),
    Table<RollingTipRequest, &MasterData::SetRollingTips>("rollingtip"),
    Table<BuffMasterDataRequest, &MasterData::SetBuffData>("buff"),
    Table<FunctionMasterDataRequest, &MasterData::SetFunctionData>("function"),
    Table<RewardMasterDataRequest, &MasterData::SetRewardData>("reward"),
    Table<GambleMasterDataRequest, &MasterData::SetGambleData>("gamble"),
    Table<PushMasterDataRequest, &MasterData::SetPushData>("push"),
    Table<HelpMasterDataRequest, &MasterData::SetHelpData>("help"),
    Table<MyVillageMasterDataRequest, &MasterData::SetMyVillageData>("myvillage"),
    Table<BuildingMasterDataRequest, &MasterData::SetBuildingData>("building"),
    Table<BuildingUpgradeMasterDataRequest, &MasterData::SetBuildingUpgradeData>("buildingupgrade"),
    Table<MasterBuildingAddRequest, &MasterData::SetBuildingAddData>("buildingadd"),
    Table<UnlockDataMasterDataRequest, &MasterData::SetUnlockData>("unlockdata"),
    Table<BushMasterDataRequest, &MasterData::SetBushData>("bush"),
    Table<BushItemBoxMasterDataRequest, &MasterData::SetBushItemBoxData>("bushitembox"),
    Table<StandMasterDataRequest, &MasterData::SetStandData>("stand"),
    Table<MasterPlayerIconRequest, &MasterData::SetPlayerIconData>("playericon"),
    Table<MasterUIControlRequest, &MasterData::SetUIControlData>("uicontrol"),
    Table<MasterMainUIControlRequest, &MasterData::SetMainUIControlData>("mainuicontrol"),
    Table<GameEventSystem::EventsMasterDataRequest, &MasterData::SetGameEventData>("gameevents"),
    Table<MasterTutorialRequest, &MasterData::SetTutorialData>("tutorial"),
    Table<MasterNPCFriendRequest, &MasterData::SetNpcFriendData>("npcfriend"),
    Table<MasterAchievementRequest, &MasterData::SetAchievementData>("achievement"),
    Table<MasterSocialActionRequest, &MasterData::SetSocialActionData>("socialaction"),
    Table<MasterBlackListWordRequest, &MasterData::SetBlackListWordData>("blacklistword"),
    Table<MasterNewbieQuestRequest, &MasterData::SetNewbieQuestData>("newbiequest"),
    Table<MasterPeriodEventRequest, &MasterData::SetPeriodEventData>("periodevent"),
};

const MasterTable* FindTable(auto matches) {
  const auto found = std::ranges::find_if(AllTables, matches);
  return found == std::end(AllTables) ? nullptr : found;
}

}  // namespace

void MasterTable::Load(MasterData& data, XDR::IMessage& list) const {
  if (&list.GetMessageType() != List) throw MasterDataError("table " + std::string(Name) + " is of another kind");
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
