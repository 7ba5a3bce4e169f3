#include "client/village/kinds/BuildingItemStandRegister.hpp"

#include "client/actions/trade/StandManager.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/state/GameData.hpp"
#include "client/ui/scenes/ways/BuildingScreens.hpp"

namespace talvora {

void BuildingItemStandRegister::InitMyVillage() {
  BuildingWithScreen::InitMyVillage();
  userId_ = GameData::Instance().PlayerData().MemberId;
  nickname_.clear();
}

void BuildingItemStandRegister::InitFriendVillage() {
  const auto& town = GameData::Instance().FriendTownDecoData();
  userId_ = town.UserId;
  nickname_ = town.Nickname;
  GameDataBuilding->SetProcessCompleteCount(town.StandCount);
}

void BuildingItemStandRegister::OnChangeState(Building::State state) {
  VillageBuilding::OnChangeState(state);
  if (state != Building::State::Normal || MasterData::Instance().IsNpcFriend(userId_)) return;
  StandManager::Initialize();
  StandManager::Instance().StartRefresh(userId_);
}

void BuildingItemStandRegister::OnChangeProcessComplete(std::int32_t count) {
  VillageBuilding::OnChangeProcessComplete(count);
  if (!GameData::Instance().IsMyVillage()) isOnClickFocus_ = count > 0;
}

bool BuildingItemStandRegister::OpenScreen() {
  auto* screen = Destinations::Find<IStandScreen>(ScreenName);
  if (screen) screen->OpenStand(userId_, nickname_);
  return screen != nullptr;
}

void BuildingItemStandRegister::onDisabled() {
  VillageBuilding::onDisabled();
  if (StandManager* manager = StandManager::Existing()) manager->StopRefresh();
}

}  // namespace talvora
