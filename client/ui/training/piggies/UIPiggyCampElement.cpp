/*
 * Drives one reusable slot that shows either a growing baby or a kind of piggy. Both Init methods
 * start with ResetFor, which switches the shared parts between the two uses, and a nonzero growth
 * id marks the first use. While a growth is shown, RefreshGrowth runs on each update and follows
 * its time and price. A tap finishes the growth, after a confirmation if it costs gems, and the
 * owner learns of it through the callback.
 */
#include "client/ui/training/piggies/UIPiggyCampElement.hpp"

#include <utility>

#include "client/actions/village/Piggies.hpp"
#include "client/events/EventActionTarget.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"
#include "client/ui/training/common/Shorthands.hpp"
#include "client/ui/training/piggies/PiggyKinds.hpp"

namespace talvora {
namespace {

bool GrowsIntoCollector(const Proto_PiggyGrowUp& growth) { return PiggyType{growth.Type} == PiggyType::COLLECT; }

// If there is no space for the grown piggy, shows a message and returns true.
bool ShowMessageIfNoRoom(const Proto_PiggyGrowUp& growth) {
  // One free place is enough, counted for the type that the baby grows into.
  if (Piggies().GetPiggyInventoryEmptySpace(PiggyType{growth.Type}) >= 1) return false;
  Popups::ShowCommonPopup(Popups::ButtonType::Confirm,
                          TextOf(GrowsIntoCollector(growth) ? "PIGGY_CANT_GROW_COLLECT" : "PIGGY_CANT_GROW_MAKE"));
  return true;
}

}  // namespace

void UIPiggyCampElement::ResetFor(std::int32_t growId) {
  // A prompt from the slot's previous use must not stay open over the new content.
  CancelPrompt();
  growId_ = growId;
  const bool isGrowth = growId != 0;
  object().get<EventActionTarget>()->Name = isGrowth ? "PiggyCamp_Growth" : "";
  // A growth reacts to taps through the button, a kind shows a tooltip through the controller, so
  // one of the two is enabled at a time.
  button->setEnabled(isGrowth);
  // Undoes LockUnlessGrown, which may have disabled the button for an earlier growth.
  button->setInteractable(true);
  controller->setEnabled(!isGrowth);
  GrowthPart->setActive(isGrowth);
  lockObject->setActive(false);
  for (const auto& text : {amountText, levelText, nameText}) text->object().setActive(!isGrowth);
}

void UIPiggyCampElement::InitGrowth(std::int32_t growId, Action<std::int32_t, Vec3> growCompleteCallback) {
  ResetFor(growId);
  growCompleteCallback_ = std::move(growCompleteCallback);
  object().name = "Growth";
  if (const auto baby = PiggyRows().GetPiggy(PiggyKinds::BabyId))
    PiggyKinds::ShowInFrame(*baby, *imageBack, *piggyImage);
  if (const auto* growth = Piggies().GetPiggyGrowUp(growId))
    SetSprite(*growTypeImage,
              GrowsIntoCollector(*growth) ? "PigTraining_Icon_CollectPig" : "PigTraining_Icon_MakingPig");
  RefreshGrowth();
}

void UIPiggyCampElement::InitKind(const PiggyTables::Piggy& kind) {
  ResetFor(0);
  const bool isLocked = PiggyKinds::IsLocked(kind);
  object().name = kind.AssetPath;
  PiggyKinds::ShowInFrame(kind, *imageBack, *piggyImage);
  PiggyKinds::InitToolTip(kind, *controller);
  lockObject->setActive(isLocked);
  nameText->setText(kind.Name());
  levelText->setText(formatText("<size=27>Lv</size>.{0}", PiggyKinds::LevelOf(kind)));
  // Has to follow ResetFor, which shows the level for every kind. Locked kinds and babies have
  // none to show.
  levelText->object().setActive(!isLocked && kind.PiggyType != PiggyType::BABY);
  amountText->setText(CrewLabel(Piggies().GetPiggyCount(kind.Id), PiggyKinds::CountAway(kind.Id)));
  amountText->object().setActive(!isLocked);
}

void UIPiggyCampElement::RefreshGrowth() {
  if (growId_ == 0) return;
  const auto& piggies = Piggies();
  const auto* growth = piggies.GetPiggyGrowUp(growId_);
  // The growth no longer exists, for instance because it was finished, so the slot hides itself.
  if (!growth) return object().setActive(false);

  // With a completion time of 1000, at 940 there are 60 left and the time and price are shown.
  // From 1000 on, only the sign for a completed growth is.
  const std::int64_t left = growth->CompleteTime - Timer::Now();
  const std::int32_t gems = piggies.GetCompletePrice(growId_);
  growCompleteObject->setActive(left <= 0);
  growTimeText->object().setActive(left > 0);
  // Before that tutorial is completed, the tutorial's own price part takes the place of the normal
  // one.
  PriceGroup->setActive(left > 0 && Quests().TutorialCompleted_10013());
  tutorialObject->setActive(left > 0 && !Quests().TutorialCompleted_10013());
  if (left > 0) growTimeText->setText(Timer::GetTimeString(left, false));
  growGemText->setText(std::to_string(gems));
  tutorialGemText->setText(growGemText->text());
  // The price can change while the prompt is open, so the prompt is kept up to date too.
  if (popup_) popup_->SetCurrency(Currency::Gem, gems);
}

void UIPiggyCampElement::CancelPrompt() {
  // Cleared first, so the slot has already let go of the popup when the cancel calls back. While
  // the world is being destroyed, the popup isn't touched.
  const Ref<UICommonPopup> popup = std::exchange(popup_, nullptr);
  if (popup && !world().isBeingDestroyed()) popup->OnClickCancel();
}

void UIPiggyCampElement::OnClick() {
  const auto* growth = Piggies().GetPiggyGrowUp(growId_);
  // Room is checked before the price, so the player isn't asked to pay for a piggy that has no
  // place.
  if (!growth || ShowMessageIfNoRoom(*growth)) return;
  const std::int32_t gems = Actions::FinishGrowthPrice(growId_);
  if (gems == 0) return CompleteGrowPiggy(growId_);
  // Keep the id, because the slot may show another baby by the time the player answers.
  const auto answered = [this, growId = growId_](Popups::ButtonResult result) {
    popup_ = nullptr;
    if (result == Popups::ButtonResult::Confirm) CompleteGrowPiggy(growId);
  };
  popup_ = Popups::ShowCurrencyUseConfirmPopup(Popups::ButtonType::ConfirmCancel, TextOf("IMMEDIATELY_PIGGY_GROWUP"),
                                               Currency::Gem, gems, {this, answered});
}

void UIPiggyCampElement::CompleteGrowPiggy(std::int32_t growId) {
  // Checked again, because time may have passed while the prompt was open. The callback gets the
  // id only if the check succeeds; otherwise the player is told the reason.
  const Verdict verdict = Actions::CanFinishGrowth(growId);
  if (verdict) growCompleteCallback_(growId, object().position());
  Shortages::Instance().Tell(verdict);
}

}  // namespace talvora
