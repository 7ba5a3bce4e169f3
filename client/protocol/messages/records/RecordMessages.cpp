/*
 * Registers the records of all seven groups, from battles to the village, in a single list. The
 * map, player, reward and village types stand here in the same order as in RecordMaps,
 * RecordPlayers, RecordRewards and RecordVillage, but the list is written out by hand and calls
 * none of these functions. A type that is added to one of them therefore doesn't appear here until
 * it is named here too, and its header must be among the includes above the list.
 */
#include "client/protocol/Registration.hpp"
#include "client/protocol/messages/records/Battles.hpp"
#include "client/protocol/messages/records/Carts.hpp"
#include "client/protocol/messages/records/Guilds.hpp"
#include "client/protocol/messages/records/Maps.hpp"
#include "client/protocol/messages/records/Players.hpp"
#include "client/protocol/messages/records/Rewards.hpp"
#include "client/protocol/messages/records/Village.hpp"

namespace talvora::XDR {

MessageTypes RecordMessages() {
  return Register<
      Proto_DeployedUnit, Proto_DeployedMonster, Proto_BattleField, Proto_Buff, Proto_DriverSkillInfo, Proto_Dungeon,
      Proto_Cart, Proto_CartLoaded, Proto_Piggy, Proto_PiggyGrowUp, Proto_PiggySellInfo, Proto_Unit, Proto_UnitComplete,
      Proto_UnitMake, Proto_WorkPiggy, Proto_GuildApplication, Proto_GuildApplications, Proto_GuildBrief,
      Proto_GuildInfo, Proto_GuildMissionProgress, Proto_GuildMissions, Proto_PurchasedOutposts, Proto_Map,
      Proto_MapResourceInfo, Proto_MapResourceInfoEx, Proto_Maps, Proto_MarketItemInfo, Proto_MarketUserItemInfo,
      Proto_ShopPurchaseInfo, Proto_Friend, Proto_FriendBase, Proto_FriendBuilding, Proto_FriendCart,
      Proto_RankRewardInfo, Proto_ThanksFriend, Proto_UserBrief, Proto_UserBriefEx, Proto_UserRankInfo, Proto_Board,
      Proto_ChatReportUser, Proto_ChatReportedList, Proto_Mail, Proto_RewardInfo, Proto_MailReward, Proto_NewbieQuest,
      Proto_NewbieQuests, Proto_Reward, Proto_Building, Proto_BushItemBox, Proto_Flowerpot, Proto_FunctionPriceValue,
      Proto_FunctionValue, Proto_ItemComplete, Proto_ItemMake, Proto_MoveItem, Proto_Slot, Proto_UserInventoryItem>();
}

}  // namespace talvora::XDR
