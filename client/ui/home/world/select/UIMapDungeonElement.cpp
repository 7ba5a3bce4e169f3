/*
 * Fills a dungeon's card and keeps its countdown current. Init sets the picture and texts and
 * works out the lock once; onUpdate then reads the lock back from the panel's active flag and
 * switches between the locked, waiting and open looks.
 */
#include "client/ui/home/world/select/UIMapDungeonElement.hpp"

#include "client/actions/map/Dungeons.hpp"
#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/state/map/DungeonState.hpp"

namespace talvora {

void UIMapDungeonElement::Init(std::int32_t mapId) {
  mapId_ = mapId;
  row_ = DungeonRows().GetDungeon(mapId);
  if (!row_ || !Dungeons().GetDungeon(mapId)) return object().setActive(false);
  // With 0 here, the first update with time left writes the countdown and price, even if the card
  // showed another dungeon with the same time before.
  shownSeconds_ = 0;
  ImageExtension::ChangeSprite(*ImageBG, "WorldPortal_Dungeon_" + row_->GetResourceName(), false);
  TextName->setText(row_->GetName());
  TextDesc->setText(row_->GetDescription());
  ShowLock();
  onUpdate();
}

void UIMapDungeonElement::ShowLock() {
  const Verdict verdict = Actions::CanReachDungeon(mapId_);
  DungeonLockPanel->setActive(!verdict);
  const auto building = BuildingRows().GetBuildingData(row_->GetRequiredBuildingId());
  // The level text is the fallback, also for a refusal over a building without a row.
  if (verdict.Why == Verdict::Reason::WrongState && building)
    DungeonLockDescriptionText->Change("MAP_SELECT_DUNGEON_BUILDING_LOCK_DESCRIPTION", {TextOf(building->Name)});
  else
    DungeonLockDescriptionText->Change("MAP_SELECT_DUNGEON_LOCK_DESCRIPTION", {row_->GetRequiredPlayerLevel()});
}

void UIMapDungeonElement::onUpdate() {
  if (!row_) return;
  const bool isLocked = DungeonLockPanel->isActiveSelf();
  // A locked dungeon counts as having no wait, so its name and description stay visible and the
  // countdown stays hidden.
  const std::int64_t seconds = isLocked ? 0 : Actions::SecondsUntilDungeonOpens(mapId_);
  const bool isOpen = !isLocked && seconds == 0;
  RegenPanel->setActive(seconds > 0);
  TextName->object().setActive(seconds == 0);
  TextDesc->object().setActive(seconds == 0);
  ButtonClick->setInteractable(isOpen, isLocked ? "the dungeon is locked" : "the dungeon is closed for now");
  Invitation->setActive(isOpen);
  if (std::exchange(shownSeconds_, seconds) == seconds) return;
  RemainTimeNumText->setText(RemainTimeText(seconds));
  RegenGemNumText->setText(std::to_string(row_->GetFinishPrice(seconds)));
}

}  // namespace talvora
