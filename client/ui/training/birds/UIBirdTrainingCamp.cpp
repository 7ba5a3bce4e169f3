/*
 * Shows the camp's orders and turns a drag from the list of birds into a new order. SetData
 * redraws the whole screen from camp_ and the unit state, while smaller changes redraw just the
 * list or the queue. A drag runs from OnLeaveList through OnDragUnit to OnEndDragUnit or
 * StopDragging, with selectedUnit_ holding the kind in between. The strip takes no drags until the
 * opening animation has ended.
 */
#include "client/ui/training/birds/UIBirdTrainingCamp.hpp"

#include <algorithm>

#include "client/actions/village/Birds.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/ui/scenes/RewardFlights.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/birds/BirdKinds.hpp"
#include "client/ui/training/birds/UIBirdManager.hpp"
#include "client/ui/training/birds/UIInventoryUnitElement.hpp"
#include "client/ui/training/common/Shorthands.hpp"

namespace talvora {
namespace {

constexpr Vec3 RefusalPlace{0, 146, 0};
constexpr Vec2 BelowFinger{0, -50};

std::string CampLevelMessage(std::int64_t level) {
  return formatText(TextOf("LIMIT_BUILDING_LEVEL_TRAINNING_CAMP"), level);
}

}  // namespace

void UIBirdTrainingCamp::onCreated() {
  DragOutList& strip = *Queue->Strip;
  strip.OnLeave = {this, &UIBirdTrainingCamp::OnLeaveList};
  strip.OnCarry = {this, &UIBirdTrainingCamp::OnDragUnit};
  strip.OnDrop = {this, &UIBirdTrainingCamp::OnEndDragUnit};
  strip.OnCancel = {this, &UIBirdTrainingCamp::StopDragging};
}

void UIBirdTrainingCamp::OpenForBuilding(std::int32_t buildingId) {
  Open({.dim = UIDimType::CenterHole,
        .anim = UIAnimationType::PopScale,
        .onComplete = {this, &UIBirdTrainingCamp::OnCompleteActiveAnimation},
        .sound = SoundClip::None});
  Init(buildingId);
}

void UIBirdTrainingCamp::OnShown() {
  Listen(Units().OnChangeUnit, &UIBirdTrainingCamp::SetUnitList);
  Units().SetCompleteCallback({this, &UIBirdTrainingCamp::SetData});
  // OnCompleteActiveAnimation turns the strip on again, so a bird can't be dragged while the
  // screen is still moving.
  Queue->Strip->setEnabled(false);
}

void UIBirdTrainingCamp::OnHidden() {
  // With camp_ null, SetData and SetUnitMakeList return early, so a late callback doesn't draw a
  // camp that is no longer shown.
  camp_ = nullptr;
  // The callback points to this screen, so it mustn't stay registered after the screen is hidden.
  if (!world().isBeingDestroyed()) Units().SetCompleteCallback({});
}

void UIBirdTrainingCamp::Init(std::int32_t uniqueId) {
  camp_ = Buildings().GetOwnBuilding(uniqueId);
  infiniteScrollItems->Clear();
  SetData();
}

void UIBirdTrainingCamp::SetData() {
  if (!camp_) return;
  titleText->setText(NameAtLevel(*camp_));
  ButtonLevelUp->Init(*camp_);
  ManageLock->Refresh();
  SetUnitList();
  SetUnitMakeList();
}

void UIBirdTrainingCamp::SetUnitList() {
  const auto& birds = Units();
  inventorySizeText->setText(formatText("{0}/{1}", birds.GetTotalUnitCount(), birds.GetUnitInventorySize()));
  const IdList ids = BirdKinds::GetListed();
  // The callback holds its own copy of the ids, because the local list is gone when this method
  // returns and views may be filled later.
  infiniteScrollItems->SetItems(
      ids.size(), {NoOwner, [ids](int index, Object& view) { view.get<UIInventoryUnitElement>()->Init(ids[index]); }});
}

void UIBirdTrainingCamp::SetUnitMakeList() {
  if (!camp_) return;
  Queue->ShowSlots(*camp_);
  ActiveBird->Clear();
  for (int slot = 0; slot < Queue->UsableSlotCount(*camp_); ++slot) {
    const Proto_UnitMake* order = Units().GetUnitMakeInfo(slot);
    const auto row = order ? BirdKinds::LevelRow(order->UnitId) : nullptr;
    if (!row) continue;
    // The first slot gets no sprite name, since ActiveBird shows its bird as a moving model. The
    // orders behind it show the sleeping picture.
    Queue->Slot(slot).ShowJob(slot == 0 ? "" : row->GetResourceName() + "_Sleep", order->Amount);
    if (slot == 0) ActiveBird->Show(order->UnitId, BirdView::Pose::Active_UI);
  }
  std::int64_t waiting = 0;
  // Finished birds that still wait are counted over all batches: batches of 5 and 3 show 8.
  for (const auto& batch : Units().GetUnitCompleteList()) waiting += batch->Amount;
  Queue->ShowWaitingCount(waiting);
  ShowProgress();
}

void UIBirdTrainingCamp::ShowProgress() {
  const auto& birds = Units();
  const Proto_UnitMake* order = birds.GetUnitMakeInfo(0);
  if (!order) return;
  // A start time slightly ahead of the clock counts as no time passed, so the remaining time never
  // exceeds the full duration. For an order of 120 seconds, 30 passed seconds leave 90.
  const std::int64_t passed = std::max<std::int64_t>(Timer::Now() - order->StartTime, 0);
  Queue->ShowProgress(UnitState::UnitManager::GetSummonSeconds(*order) - passed, birds.GetCompletePrice(),
                      !Quests().TutorialCompleted_10018());
}

void UIBirdTrainingCamp::OnLeaveList(Object& pressed, PointerEvent&) {
  // The pressed object can be a child of the card, so the card is searched for among its parents.
  const auto* card = pressed.getInParents<UIInventoryUnitElement>();
  if (!card || card->IsLock()) return;
  const Verdict verdict = Actions::CanOrderBirds(card->GetUnitId());
  // A camp level that is too low or a full queue is refused before the drag starts. Other
  // obstacles, such as missing gold, are reported on dropping.
  if (verdict.Why == Verdict::Reason::BuildingLevel)
    return Popups::ShowCommonMessage03(CampLevelMessage(verdict.Amount), RefusalPlace);
  if (verdict.Why == Verdict::Reason::SlotsTaken)
    return Popups::ShowCommonMessage03(TextOf("FULL_SLOT_MESSAGE"), RefusalPlace);
  selectedUnit_ = card->GetUnitId();
  DraggedBird->object().setLocalScale(Vec3(UnitRows().GetUnit(selectedUnit_)->GetInventoryUnitScale()));
  DraggedBird->Show(selectedUnit_, BirdView::Pose::Drag_UI);
  Queue->Strip->StartItemDrag();
}

void UIBirdTrainingCamp::OnDragUnit(PointerEvent& event) {
  Queue->MoveToFinger(DraggedBird->object(), event.position, BelowFinger);
}

void UIBirdTrainingCamp::OnEndDragUnit(PointerEvent& event) {
  // StopDragging resets selectedUnit_ to 0, so the id has to be copied first.
  const std::int32_t unitId = selectedUnit_;
  StopDragging();
  // If the order isn't possible, for example because gold is missing, show why, even if the bird was dropped outside
  // the queue.
  if (Shortages::Instance().Tell(Actions::CanOrderBirds(unitId)) || !Queue->IsInDropZone(event.position)) return;
  Actions::OrderBirds(unitId);
  // The sound is taken from the level 1 row, whatever the bird's level is.
  PlayClip(UnitRows().GetUnitUpgrade(unitId, 1)->GetSummonSound());
  SetUnitMakeList();
}

void UIBirdTrainingCamp::StopDragging() {
  // Also reached by a cancelled drag and by closing the screen, so it has to work when nothing is
  // being dragged.
  selectedUnit_ = 0;
  if (DraggedBird->IsShown() && !world().isBeingDestroyed()) DraggedBird->Clear();
}

void UIBirdTrainingCamp::OnClickUnitMakeComplete() {
  const ActionResult done = Actions::FinishOrder();
  if (Shortages::Instance().Tell(done)) return;
  RewardFlights::Instance().Fly(done.Gained, Queue->Slot(0).object().position());
  SetData();
}

void UIBirdTrainingCamp::OnClickAddSlot() {
  if (!camp_) return;
  // The message names the next camp level, so a camp at level 4 mentions level 5. At the highest
  // level there is no next one, hence the other text.
  Queue->PromptToBuySlot(*camp_, camp_->IsMaxLevel() ? TextOf("QUEUE_LONGEST") : CampLevelMessage(camp_->Level + 1),
                         {this, &UIBirdTrainingCamp::SetUnitMakeList});
}

void UIBirdTrainingCamp::OnClickBirdManage() {
  UIBirdManager::Open().Init({this, &UIBirdTrainingCamp::BirdLevelUpCallback});
}

void UIBirdTrainingCamp::BirdLevelUpCallback(bool levelUp) {
  // Bird levels affect the list, the queue's pictures and the model, so everything is redrawn.
  if (levelUp) SetData();
}

void UIBirdTrainingCamp::OnClickClose() {
  StopDragging();
  Close({.anim = UIAnimationType::PopScale, .sound = SoundClip::None});
  ReturnVillageFocus();
}

}  // namespace talvora
