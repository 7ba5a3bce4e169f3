/*
 * Connects the item stand to its owner's goods. The init functions store whose stand it is, and
 * userId_ then selects the goods to refresh and the stand that OpenScreen() shows. Refreshing
 * starts when the building becomes Normal and stops when it is disabled.
 */
#include "client/village/kinds/BuildingItemStandRegister.hpp"

#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/ui/commerce/stand/StandManager.hpp"
#include "client/ui/scenes/ways/BuildingScreens.hpp"

namespace talvora {

void BuildingItemStandRegister::InitMyVillage() {
  BuildingWithScreen::InitMyVillage();
  userId_ = Self().MemberId;
  nickname_.clear();
}

void BuildingItemStandRegister::InitFriendVillage() {
  const auto& town = Friends().FriendTownDecoData();
  userId_ = town.UserId;
  nickname_ = town.Nickname;
  GameDataBuilding->SetProcessCompleteCount(town.StandCount);
}

// The init function must have set userId_ by now, because both the check for computer-run friends
// and the refresh use it. Such friends' stands are never refreshed from here.
void BuildingItemStandRegister::OnChangeState(Building::State state) {
  VillageBuilding::OnChangeState(state);
  if (state != Building::State::Normal || DungeonRows().IsNpcFriend(userId_)) return;
  StandManager::Initialize();
  StandManager::Instance().StartRefresh(userId_);
}

void BuildingItemStandRegister::OnChangeProcessComplete(std::int32_t count) {
  VillageBuilding::OnChangeProcessComplete(count);
  // The player's own stand can be opened even when it is empty.
  if (!Game().IsMyVillage()) isOnClickFocus_ = count > 0;
}

bool BuildingItemStandRegister::OpenScreen() {
  auto* screen = Destinations::Find<IStandScreen>(ScreenName);
  if (screen) screen->OpenStand(userId_, nickname_);
  return screen != nullptr;
}

void BuildingItemStandRegister::onDisabled() {
  VillageBuilding::onDisabled();
  // The manager may not exist, for example if the building never became Normal, so it is looked up
  // without assuming an instance.
  if (StandManager* manager = StandManager::FindInstance()) manager->StopRefresh();
}

}  // namespace talvora
