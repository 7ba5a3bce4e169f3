/*
 * Prepares the whole game state for a player who enters the game, and drives its clocks. Init
 * resets each domain, gives the master data a view of the player, and registers the two update
 * functions. The functions at the end let other code reach one domain without including GameData.
 * They all lead to the same GameData instance: some return it as a base class, others return a
 * manager inside it.
 */
#include "client/state/GameData.hpp"

#include "client/foundation/time/UpdateEventManager.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/state/player/TablePlayer.hpp"
#include "client/state/trade/MarketManager.hpp"

namespace talvora {

// Several resets replace the manager object instead of clearing it, for example those of the
// player, the items and the piggies. References from before this call are then dangling.
void GameData::Init() {
  ResetPlayer();
  ResetItems();
  ResetPiggies();
  ResetUnits();
  ResetWorks();
  ResetBuildings();
  ResetBushes();
  ResetCarts();
  ResetMaps();
  ResetResources();
  ResetBattlefield();
  ResetDungeons();
  ResetStands();
  ResetHistory();
  ResetQuests();
  ResetAchievements();
  ResetNewbieQuests();
  ResetFriends();
  ResetGuilds();
  Markets().Init();
  // The view is made after ResetPlayer, which destroys the previous Player object.
  MasterData::Instance().SetPlayer(MakePlayerView());
  UpdateEventManager::Instance().AddUpdate(Action<>::of<&GameData::Update>(this));
  UpdateEventManager::Instance().AddUpdateSecond(Action<>::of<&GameData::UpdateEverySecond>(this));
}

// Leaves the player, items and village alone, so it can run at each change of map.
void GameData::InitMapObject() {
  RemoveAllMapObjectResource();
  ResetBattlefield();
}

// Completes jobs, marks piggies as grown up and closes the trade market when their time is up.
void GameData::Update() {
  GetItemManager().Update();
  GetPiggyManager().Update();
  GetUnitManager().Update();
  Markets().Update();
}

// Checks whether the player has completed any newbie quests. Does nothing while the player is visiting a friend.
void GameData::UpdateEverySecond() {
  if (!IsMyVillage()) return;
  OnUpdate();
}

// Call this again instead of keeping the reference, because ResetPlayer replaces the object. The
// same holds for Items() and Piggies().
PlayerState::Player& Self() { return GameData::Instance().PlayerData(); }
PlayerState& PlayerRecords() { return GameData::Instance(); }
InventoryState::InventoryManager& Items() { return GameData::Instance().GetItemManager(); }
PiggyState::PiggyManager& Piggies() { return GameData::Instance().GetPiggyManager(); }
UnitState::UnitManager& Units() { return GameData::Instance().GetUnitManager(); }
WorkState::WorkManager& Works() { return GameData::Instance().GetWorkManager(); }
BuildingState& Buildings() { return GameData::Instance(); }
BushState& Bushes() { return GameData::Instance(); }
CartState& Carts() { return GameData::Instance(); }
MapState::MapInfoManager& Maps() { return GameData::Instance().GetMapInfoManager(); }
ResourceState& Resources() { return GameData::Instance(); }
BattlefieldState& Battlefield() { return GameData::Instance(); }
DungeonState::DungeonManager& Dungeons() { return GameData::Instance().GetDungeonManager(); }
StandState& Stands() { return GameData::Instance(); }
HistoryState& History() { return GameData::Instance(); }
QuestState& Quests() { return GameData::Instance(); }
AchievementState& Achievements() { return GameData::Instance(); }
NewbieQuestState& NewbieQuests() { return GameData::Instance(); }
FriendState& Friends() { return GameData::Instance(); }
GuildState::GuildManager& Guilds() { return GameData::Instance().GetGuildManager(); }
GameState& Game() { return GameData::Instance(); }

}  // namespace talvora
