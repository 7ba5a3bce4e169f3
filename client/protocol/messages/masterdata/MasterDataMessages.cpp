#include "client/protocol/Registration.hpp"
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
#include "client/protocol/messages/masterdata/Versions.hpp"

namespace talvora::XDR {

MessageTypes MasterDataMessages() {
  return Register<
      Master_Achievement, Master_Achievements, Master_BlackListWord, Master_SocialAction, Master_SocialActions,
      Master_Stand, Master_Stands, Master_Store, Master_Stores, MasterAchievementResponse, MasterAchievementRequest,
      MasterSocialActionResponse, MasterSocialActionRequest, StandMasterDataResponse, StandMasterDataRequest,
      StoreMasterDataResponse, StoreMasterDataRequest, Master_Buff, Master_Buffs, BuffMasterDataResponse,
      BuffMasterDataRequest, Master_SkillBase, Master_SkillBases, Master_SkillBuffDebuff, SkillBaseDataResponse,
      SkillBaseDataRequest, Master_Building, Master_Buildings, BuildingMasterDataResponse, BuildingMasterDataRequest,
      Master_BuildingUpgrade, Master_BuildingUpgrades, BuildingUpgradeMasterDataResponse,
      BuildingUpgradeMasterDataRequest, Master_BushItemBox, Master_BushItemBoxes, BushItemBoxMasterDataResponse,
      BushItemBoxMasterDataRequest, Master_Bush, Master_Bushes, BushMasterDataResponse, BushMasterDataRequest,
      Master_Deco, Master_Decos, DecoMasterDataResponse, DecoMasterDataRequest, Master_BuildingAdd, Master_BuildingAdds,
      Master_MyVillage, Master_MyVillages, MasterBuildingAddResponse, MasterBuildingAddRequest,
      MyVillageMasterDataResponse, MyVillageMasterDataRequest, Master_Cart, Master_Carts, CartMasterDataResponse,
      CartMasterDataRequest, Master_PiggyData, Master_PiggyDatas, Master_PiggyLevelUp, Master_PiggyLevelUps,
      PiggyDataMasterDataResponse, PiggyDataMasterDataRequest, PiggyLevelUpMasterDataResponse,
      PiggyLevelUpMasterDataRequest, Master_Dungeon, Master_Dungeons, DungeonMasterDataResponse,
      DungeonMasterDataRequest, Master_NPC, Master_NPCFriend, Master_NPCFriends, Master_NPCs, MasterNPCFriendResponse,
      MasterNPCFriendRequest, NPCMasterDataResponse, NPCMasterDataRequest, Master_GuildCreationRequirement,
      Master_GuildCreationRequirements, GuildCreationMasterDataResponse, GuildCreationMasterDataRequest,
      Master_GuildLevel, Master_GuildLevels, GuildLevelMasterDataResponse, GuildLevelMasterDataRequest,
      Master_GuildQuest, Master_GuildQuests, GuildQuestMasterDataResponse, GuildQuestMasterDataRequest,
      Master_GuildWarMap, Master_GuildWarMaps, GuildWarMapMasterDataResponse, GuildWarMapMasterDataRequest,
      Master_GuildWar, Master_GuildWars, GuildWarMasterDataResponse, GuildWarMasterDataRequest, Master_ChatServer,
      Master_ChatServers, Master_Function, Master_Functions, FunctionMasterDataResponse, FunctionMasterDataRequest,
      Master_Gamble, Master_Gambles, GambleMasterDataResponse, GambleMasterDataRequest, Master_ItemGroup,
      Master_ItemGroups, ItemGroupMasterDataResponse, ItemGroupMasterDataRequest, Master_Item, Master_Items,
      ItemMasterDataResponse, ItemMasterDataRequest, Master_GambleRatio, Master_GambleRatios, Master_GambleScore,
      Master_GambleScores, Master_MapObjectPrefab, Master_LightMapInfo, Master_MapObject, Master_Map,
      MapMasterDataResponse, MapMasterDataRequest, Master_MapResourceObject, Master_MapResourceObjects,
      ResourceMasterDataResponse, ResourceMasterDataRequest, Master_MarketItem, Master_MarketItems,
      MarketItemMasterDataResponse, MarketItemMasterDataRequest, Master_MarketOpen, Master_MarketOpens,
      MarketOpenMasterDataResponse, MarketOpenMasterDataRequest, Master_Shop, Master_Shops, ShopMasterDataResponse,
      ShopMasterDataRequest, Master_Monster, Master_MonsterGroup, Master_MonsterGroupDrop, Master_MonsterGroupDrops,
      Master_MonsterGroups, Master_Monsters, MasterMonsterGroupDropResponse, MasterMonsterGroupDropRequest,
      MonsterGroupMasterDataResponse, MonsterGroupMasterDataRequest, MonsterMasterDataResponse,
      MonsterMasterDataRequest, Master_PlayerIcon, Master_PlayerIcons, Master_PlayerLevel, Master_PlayerLevels,
      Master_PlayerSetting, Master_PlayerSettings, Master_Push, Master_Pushs, Master_Ranking, Master_Rankings,
      Master_Reward, Master_Rewards, Master_RollingTip, Master_RollingTips, MasterPlayerIconResponse,
      MasterPlayerIconRequest, PlayerLevelMasterDataResponse, PlayerLevelMasterDataRequest,
      PlayerSettingMasterDataResponse, PlayerSettingMasterDataRequest, PushMasterDataResponse, PushMasterDataRequest,
      RankingMasterDataResponse, RankingMasterDataRequest, RewardMasterDataResponse, RewardMasterDataRequest,
      RollingTipResponse, RollingTipRequest, Master_Help, Master_Helps, HelpMasterDataResponse, HelpMasterDataRequest,
      Master_Mail, Master_Mails, MailMasterDataResponse, MailMasterDataRequest, Master_BlackListWords,
      Master_MainUIControl, Master_MainUIControls, Master_NewbieQuest, Master_NewbieQuests, Master_Notice,
      Master_Notices, Master_PeriodEvent, Master_PeriodEvents, MasterBlackListWordResponse, MasterBlackListWordRequest,
      MasterMainUIControlResponse, MasterMainUIControlRequest, MasterNewbieQuestResponse, MasterNewbieQuestRequest,
      MasterPeriodEventResponse, MasterPeriodEventRequest, Master_SkillBuffDebuffs, Master_SkillBullet,
      Master_SkillBullets, Master_SkillHit, Master_SkillHits, Master_SkillRate, Master_SkillRates,
      Master_SkillTargetting, Master_SkillTargettings, SkillBuffDeBuffResponse, SkillBuffDeBuffRequest,
      SkillBulletDataResponse, SkillBulletDataRequest, SkillHitDataResponse, SkillHitDataRequest, SkillRateDataResponse,
      SkillRateDataRequest, SkillTargettingResponse, SkillTargettingRequest, Master_Tutorial, Master_Tutorials,
      Master_UIControl, Master_UIControls, Master_UnlockData, Master_UnlockDatas, Master_WorldMap, Master_WorldMaps,
      MasterTutorialResponse, MasterTutorialRequest, MasterUIControlResponse, MasterUIControlRequest,
      UnlockDataMasterDataResponse, UnlockDataMasterDataRequest, WorldMapMasterDataResponse, WorldMapMasterDataRequest,
      Master_Unit, Master_UnitDriverSkillUpgrade, Master_UnitDriverSkillUpgrades, Master_Units, Master_UnitUpgrade,
      Master_UnitUpgrades, UnitDriverSkillUpgradeMasterDataResponse, UnitDriverSkillUpgradeMasterDataRequest,
      UnitMasterDataResponse, UnitMasterDataRequest, UnitUpgradeMasterDataResponse, UnitUpgradeMasterDataRequest,
      QueryAssetBundleVersionsResponse, QueryAssetBundleVersionsRequest, QueryMapDataVersionsResponse,
      QueryMapDataVersionsRequest, QueryMasterDataVersionsResponse, QueryMasterDataVersionsRequest,
      ValidateMapDataChecksumResponse, ValidateMapDataChecksumRequest, ValidateMasterDataChecksumResponse,
      ValidateMasterDataChecksumRequest>();
}

}  // namespace talvora::XDR
