#include "client/state/GameData.hpp"

#include "client/foundation/time/UpdateEventManager.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/scripts/ScriptStage.hpp"
#include "client/state/player/TablePlayer.hpp"
#include "client/state/trade/MarketManager.hpp"

namespace talvora {

GameData::GameData() : stage_(std::make_shared<GameEventSystem::ScriptStage>()) {}
GameData::~GameData() = default;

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
  MarketManager::Instance().Init();
  MasterData::Instance().ConnectPlayer(MakeTablePlayer());
  UpdateEventManager::Instance().AddUpdate(Action<>::of<&GameData::Update>(this));
  UpdateEventManager::Instance().AddUpdateSecond(Action<>::of<&GameData::UpdateSecond>(this));
}

void GameData::InitMapObject() {
  RemoveAllMapObjectResource();
  ResetBattlefield();
}

void GameData::FlyReward(const Rewards::Reward& reward, Vec3 from) {
  if (!Host().FlyReward(reward, from)) PlayerData().Reserve(reward, IsVillage, true).Commit();
}

void GameData::FlyRewardOnScreen(const Rewards::Reward& reward, std::optional<Vec3> from) {
  if (!Host().FlyRewardOnScreen(reward, from)) PlayerData().Reserve(reward, IsVillage, true).Commit();
}

bool GameData::IsMyVillage() const { return !IsVisiting(); }

// Jobs and growing piggies end by the clock.
void GameData::Update() {
  GetItemManager().Update();
  GetPiggyManager().Update();
  GetUnitManager().Update();
  MarketManager::Instance().Update();
}

// Missions stand still during a visit.
void GameData::UpdateSecond() {
  if (!IsMyVillage()) return;
  OnUpdate();
}

}  // namespace talvora
