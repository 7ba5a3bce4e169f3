/*
 * Draws a building's queue and handles the purchase of a further slot. ShowSlots resets the whole
 * row and hides the countdown, so jobs and progress have to be shown after it. During a drag,
 * IsInDropZone, Highlight and MoveToFinger turn the finger's position into a target slot and a
 * moving picture.
 */
#include "client/ui/training/common/QueuePanel.hpp"

#include <algorithm>

#include "client/actions/village/Buildings.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/training/common/Shorthands.hpp"

namespace talvora {

int QueuePanel::UsableSlotCount(const BuildingState::Building& building) const {
  // Bounds a loop over slots when the building has more of them than the panel has views: 8 slots
  // and 6 views give 6.
  return std::min(building.SlotCount, static_cast<int>(Slots.size()));
}

void QueuePanel::ShowSlots(const BuildingState::Building& building) {
  const auto& row = building.MasterDataBuildingUpgrade();
  for (int i = 0; i < std::ssize(Slots); ++i) {
    Slots[i]->object().setActive(i <= building.SlotCount);
    Slots[i]->ShowEmpty();
    // With a SlotCount of 3, slots 0 to 2 are empty, slot 3 carries the offer and later ones are
    // hidden. If the building uses every view, no index matches and nothing is offered.
    if (i == building.SlotCount && row) Slots[i]->ShowOffer(row->SlotAddPriceType, building.GetSlotAddPrice());
  }
  Progress->setActive(false);
  Hint->setActive(true);
}

void QueuePanel::ShowProgress(std::int64_t secondsLeft, std::int32_t gems, bool isFree) {
  Progress->setActive(true);
  Hint->setActive(false);
  TutorialProgress->setActive(isFree);
  RemainTimeText->setText(Timer::GetTimeString(std::max<std::int64_t>(secondsLeft, 0), false));
  GemText->setText(std::to_string(gems));
  TutorialGemText->setText(GemText->text());
}

void QueuePanel::ShowWaitingCount(std::int64_t count) {
  Waiting->setActive(count > 0);
  WaitingText->setText(formatText(TextOf("QUEUE_WAITING"), count));
}

bool QueuePanel::IsInDropZone(Vec2 screenPoint) const {
  return Strip->IsOutside(screenPoint) && DropArea->containsScreenPoint(screenPoint);
}

void QueuePanel::Highlight(int slot) {
  constexpr float Swollen = 1.7f, Seconds = 0.1f;
  // A drag calls this on each move, so an unchanged slot returns early and its animation isn't
  // restarted.
  if (slot == highlighted_) return;
  if (highlighted_ >= 0) AnimateScale(Slot(highlighted_).object(), 1, Seconds);
  if (slot >= 0) AnimateScale(Slot(slot).object(), Swollen, Seconds);
  highlighted_ = slot;
}

void QueuePanel::MoveToFinger(Object& carried, Vec2 screenPoint, Vec2 offset) const {
  carried.setPosition(DropArea->object().toWorld(Vec3(DropArea->fromScreen(screenPoint) + offset, 0)));
}

void QueuePanel::PromptToBuySlot(BuildingState::Building& building, std::string limitMessage, Action<> onAdded) {
  const auto tell = [limitMessage](const Verdict& refusal) {
    if (refusal.Why == Verdict::Reason::AtLimit)
      Popups::ShowAlertPopup(Popups::ButtonType::Confirm, limitMessage);
    else
      Shortages::Instance().Tell(refusal);
  };
  if (const Verdict verdict = Actions::CanAddSlot(building); !verdict) return tell(verdict);

  const std::int64_t price = building.GetSlotAddPrice();
  // The answer comes later, so the lambda holds its own copies of the price and the message, and
  // tests the building reference before using it. If the player agreed to 50 and the price is now
  // 80, nothing is bought.
  const auto buy = [building = Ref(building), price, tell, onAdded](Popups::ButtonResult result) {
    // The price may have changed since the player agreed to it.
    if (result != Popups::ButtonResult::Confirm || !building || building->GetSlotAddPrice() != price) return;
    if (const Verdict verdict = Actions::AddSlot(*building); !verdict) return tell(verdict);
    onAdded();
  };
  Popups::ShowCurrencyUseConfirmPopup(Popups::ButtonType::ConfirmCancel, formatText(TextOf("ADD_BUILDING_SLOT"), price),
                                      building.MasterDataBuildingUpgrade()->SlotAddPriceType, price, {this, buy});
}

}  // namespace talvora
