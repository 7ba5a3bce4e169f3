/*
 * Shows whether a dungeon can be entered through this building. CheckEnterableDungeon() decides
 * both the glow and the message after a tap. The glow is refreshed at each state change and then
 * every second, because a dungeon can open without any change to the building.
 */
#include "client/village/kinds/BuildingDungeon.hpp"

#include <algorithm>

#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/state/rules/checks/Map.hpp"

namespace talvora {

bool BuildingDungeon::CheckEnterableDungeon() const {
  if (!GameDataBuilding || GameDataBuilding->Status == Building::State::Disable) return false;
  // One dungeon is enough, but it must meet all conditions itself: active, tied to this building,
  // enterable and with no waiting time left.
  return std::ranges::any_of(DungeonRows().GetDungeonList(), [&](const auto& row) {
    return row->IsActive() && row->GetRequiredBuildingId() == GameDataBuilding->BuildingId &&
           Actions::CanEnterMap(row->GetId()) && Actions::SecondsUntilDungeonOpens(row->GetId()) == 0;
  });
}

void BuildingDungeon::OnChangeState(Building::State state) {
  VillageBuilding::OnChangeState(state);
  RefreshEffect();
  // The building can become Normal more than once, and the check prevents a second loop.
  if (state == Building::State::Normal && !checking_.running()) checking_ = start(*this, RefreshPeriodically());
}

Routine BuildingDungeon::RefreshPeriodically() {
  while (true) {
    co_await forSeconds(1);
    RefreshEffect();
  }
}

void BuildingDungeon::OnClickMyVillage(Vec2 position) {
  VillageBuilding::OnClickMyVillage(position);
  if (GameDataBuilding->Status != Building::State::Normal) return;
  text_.Show(TextOf(CheckEnterableDungeon() ? "MYVILLAGE_DUNGEON_READY" : "MYVILLAGE_DUNGEON_NOT_YET_READY"), object());
}

void BuildingDungeon::onDisabled() {
  text_.Destroy();
  VillageBuilding::onDisabled();
}

}  // namespace talvora
