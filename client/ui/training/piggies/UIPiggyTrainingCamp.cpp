/*
 * Runs the piggy camp, where babies are put into training and taken out again, and piggies are
 * sold or levelled up. OpenForBuilding opens the screen and then fills in the building's name and
 * upgrade button. Showing the screen starts on the Baby tab, and ShowPage redraws everything that
 * depends on the tab. While an icon in flyingIcons_ is on its way, changing tabs, selling and
 * closing are refused; its landing callback then redraws what changed. Hiding the camp resets both
 * the tab and the flights.
 */
#include "client/ui/training/piggies/UIPiggyTrainingCamp.hpp"

#include <algorithm>
#include <utility>

#include "client/foundation/sound/SoundClip.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/common/Shorthands.hpp"
#include "client/ui/training/piggies/PiggyKinds.hpp"
#include "client/ui/training/piggies/UIPiggyCampElement.hpp"
#include "client/ui/training/piggies/UIPiggyLevelUp.hpp"
#include "engine/ui/Refusal.hpp"

namespace talvora {
namespace {

// This belongs to the world and not to the screen, so the static setter can store a callback while
// no camp is open.
struct GrowthWatcher {
  Action<std::int32_t> Callback;
};

// Every tab other than Collect and Baby gives MAKE, and that includes None.
PiggyType TypeOf(UIPiggyTrainingCamp::Tab tab) {
  using enum PiggyType;
  if (tab == UIPiggyTrainingCamp::Tab::Collect) return COLLECT;
  return tab == UIPiggyTrainingCamp::Tab::Baby ? BABY : MAKE;
}

}  // namespace

void UIPiggyTrainingCamp::SetBabyPiggyGrowUpCompleteCallback(Action<std::int32_t> callback) {
  World::current().service<GrowthWatcher>().Callback = std::move(callback);
}

void UIPiggyTrainingCamp::OpenForBuilding(std::int32_t buildingId) {
  Open({.dim = UIDimType::Full,
        .anim = UIAnimationType::SlideDown,
        .onComplete = {this, &UIPiggyTrainingCamp::CompleteActiveUI}});
  Init(buildingId);
}

void UIPiggyTrainingCamp::Init(std::int32_t uniqueId) {
  const auto* camp = Buildings().GetOwnBuilding(uniqueId);
  if (!camp) return;
  buildingLevelNameText->setText(NameAtLevel(*camp));
  ButtonLevelUp->Init(*camp);
}

void UIPiggyTrainingCamp::CompleteActiveUI() {
  if (ButtonLevelUp->IsHighlighted()) Popups::ShowAlertMessage(TextOf("PIGGYCAMP_UPGRADE"));
}

void UIPiggyTrainingCamp::OnHidden() {
  tab_ = Tab::None;
  // Emptying the vector first means that a landing callback run by Cancel can't erase from the
  // list this loop walks. It also leaves no old flight to block taps when the camp opens again.
  for (const Ref<UIPiggyIcon>& icon : std::exchange(flyingIcons_, {})) {
    if (icon && !world().isBeingDestroyed()) icon->Cancel();
  }
}

void UIPiggyTrainingCamp::OnClickTab(int tab) {
  // UpdatePage comes through here too. If it is called after the camp was hidden, it finds None
  // and does nothing; during a flight it is dropped, and the landing redraws instead.
  if (IsIconFlying() || tab_ == Tab::None) return;
  PlayClip(SoundClip::EffectBuildingPiggyschoolTap);
  ShowPage(Tab{tab});
}

void UIPiggyTrainingCamp::ShowPage(Tab tab) {
  // The exchange returns the previous tab, so the list is cleared on a switch but not on a refresh
  // of the same tab.
  if (std::exchange(tab_, tab) != tab) List->Clear();
  piggySellPopup->Close();
  babyPageObject->setActive(tab == Tab::Baby);
  piggyPageObject->setActive(tab != Tab::Baby);
  collectPiggyLevelButtonObject->setActive(tab == Tab::Collect);
  makePiggyLevelButtonObject->setActive(tab == Tab::Make);
  babyPointerElement->InitAsBabyPiggy(PiggyKinds::BabyId, BesideFinger, 0);
  for (const Ref<ControlLock>& lock : Locks) lock->Refresh();
  ShowTabs();
  ShowCounts(true);
  ShowList();
}

void UIPiggyTrainingCamp::Upgrade() {
  for (const Ref<ControlLock>& lock : Locks) lock->PlayUnlock();
}

void UIPiggyTrainingCamp::ShowTabs() {
  constexpr Colour Unselected{240 / 255.0f, 224 / 255.0f, 188 / 255.0f};
  // The index doubles as the Tab value, so these vectors must hold Collect, Baby and Make in that
  // order.
  for (int i = 0; i < std::ssize(tabImageObject); ++i) {
    const bool isChosen = Tab{i} == tab_;
    tabImageObject[i]->setActive(isChosen);
    TextStyle style = tabTitleTextObject[i]->style();
    style.outline = isChosen ? 2 : 0;
    tabTitleTextObject[i]->setStyle(style);
    for (const auto& text : {tabTitleTextObject[i], inventorySizeText[i]})
      text->setColour(isChosen ? Colour{} : Unselected);
  }
}

void UIPiggyTrainingCamp::ShowCounts(bool exceptPending) {
  const auto& piggies = Piggies();
  for (int i = 0; i < std::ssize(inventorySizeText); ++i) {
    const auto type = TypeOf(Tab{i});
    inventorySizeText[i]->setText(
        formatText("{0}/{1}", piggies.GetPiggyTotalCount(type, exceptPending), piggies.GetPiggyInventorySize(type)));
  }
  // Babies in training are subtracted: with a total of 5 and 2 growing, the text is 3.
  babyAmountText->setText(std::to_string(piggies.GetBabyPiggyTotalCount(true) - piggies.GetGrowPiggyCount()));
}

void UIPiggyTrainingCamp::ShowList() {
  const auto& piggies = Piggies();
  const bool showsGrowth = tab_ == Tab::Baby;
  const bool hasBabies = piggies.GetBabyPiggyTotalCount() > 0;
  const IdList ids = showsGrowth ? piggies.GetPiggyGrowUpIdList() : PiggyKinds::GetListed(TypeOf(tab_));
  sellButtonDimImage->setActive(showsGrowth ? !hasBabies : ids.empty());
  EmptyNote->object().setActive(showsGrowth && ids.empty());
  // An empty Baby list has two causes, each with its own text: there are babies but none is
  // growing, or there are no babies.
  EmptyNote->Change(hasBabies ? "PIGGY_NONE_GROWING" : "PIGGYCAMP_NO_BABY");
  // The ids are captured by copy, because the callback may fill a cell after this function has
  // returned.
  List->SetCells(ids.size(), {this, [this, ids, showsGrowth](int index, Object& cell) {
                                auto& slot = *cell.get<UIPiggyCampElement>();
                                if (showsGrowth)
                                  return slot.InitGrowth(ids[index],
                                                         {this, &UIPiggyTrainingCamp::GrowCompleteCallback});
                                slot.InitKind(*PiggyRows().GetPiggy(ids[index]));
                              }});
}

void UIPiggyTrainingCamp::Grow(PiggyType type) {
  // A lack of babies has its own message, so it is handled before Shortages sees the verdict. The
  // page is redrawn only if neither reports a problem.
  const Verdict verdict = Actions::GrowPiggy(type);
  if (verdict.Why == Verdict::Reason::Piggy) return Popups::ShowAlertMessage(TextOf("PIGGYCAMP_NO_BABY"));
  if (Shortages::Instance().Tell(verdict)) return;
  UpdatePage();
}

void UIPiggyTrainingCamp::GrowCompleteCallback(std::int32_t growId, Vec3 slotPosition) {
  if (IsShown()) start(*this, FinishGrowth(growId, slotPosition));
}

Routine UIPiggyTrainingCamp::FinishGrowth(std::int32_t growId, Vec3 slotPosition) {
  constexpr std::int32_t ForFree = 3, ForGems = 4;
  // This local lives in the routine, so it spans the wait for the reply and ends with the routine,
  // even on the early return.
  const auto busy = BlockTaps();
  // Read the price before sending the request, so that it describes the growth as the player
  // tapped it. A price of 0 reports 3, and a price of 12 reports 4.
  const bool costsGems = Actions::FinishGrowthPrice(growId) > 0;
  const auto reply = Actions::FinishGrowth(growId);
  // The stored callback is replaced before it runs, which limits it to one call and keeps a new
  // one that it may register. It doesn't wait for the reply.
  std::exchange(world().service<GrowthWatcher>().Callback, nullptr)(costsGems ? ForGems : ForFree);

  const auto grown = co_await reply;
  UIPiggyIcon* icon = grown ? UIPiggyIcon::Make(slotPosition) : nullptr;
  if (!icon) co_return;
  for (auto* slot : List->object().getAllInChildren<UIPiggyCampElement>()) slot->LockUnlessGrown();
  // The grown piggy flies to the tab that will list it. That tab's image is inactive on the Baby
  // page, but only its position is needed.
  const Tab home = PiggyRows().GetPiggy(*grown)->PiggyType == PiggyType::COLLECT ? Tab::Collect : Tab::Make;
  icon->Init(*grown, tabImageObject[static_cast<int>(home)]->position(),
             TrackFlight(*icon, &UIPiggyTrainingCamp::OnPiggyLanded));
}

Action<> UIPiggyTrainingCamp::TrackFlight(UIPiggyIcon& icon, void (UIPiggyTrainingCamp::*onLanded)()) {
  flyingIcons_.emplace_back(icon);
  // The callback holds its own copy of the reference, since the vector may change before the
  // landing. The icon is erased first, so it no longer counts as flying when onLanded runs.
  return {this, [this, icon = flyingIcons_.back(), onLanded] {
            std::erase(flyingIcons_, icon);
            (this->*onLanded)();
          }};
}

void UIPiggyTrainingCamp::OnPiggyLanded() {
  ShowList();
  ShowCounts(false);
}

void UIPiggyTrainingCamp::OnClickSell() {
  // The first tap opens the panel, and the next one sells. If a sale starts a flight, the landing
  // calls ShowPage, which closes the panel.
  if (!piggySellPopup->IsOpen()) return piggySellPopup->Open(TypeOf(tab_));
  if (IsIconFlying() || !piggySellPopup->Sell()) return;
  if (UIPiggyIcon* icon = UIPiggyIcon::Make(piggySellPopup->goldStartPosition->position()))
    icon->Init("PigTraining_Icon_Gold", piggySellPopup->goldEndPosition->position(),
               TrackFlight(*icon, &UIPiggyTrainingCamp::OnGoldLanded));
}

void UIPiggyTrainingCamp::OnClickPiggyLevelUp() {
  const auto isKnown = [](std::int32_t id) { return PiggyKinds::IsUnlockedOrOwned(*PiggyRows().GetPiggy(id)); };
  // One listed kind that is unlocked or owned is enough to open the level-up screen.
  if (std::ranges::none_of(PiggyKinds::GetListed(TypeOf(tab_)), isKnown))
    return Refusal::log(object(), "the player has no such piggy");
  UIPiggyLevelUp::Open().Init(TypeOf(tab_), {this, &UIPiggyTrainingCamp::UpdatePage});
}

void UIPiggyTrainingCamp::OnClickClose() {
  if (IsIconFlying()) return Refusal::log(object(), "an animation is still running");
  // With the panel open, closing takes two taps: this one closes the panel, and the next closes
  // the camp.
  if (piggySellPopup->IsOpen()) return piggySellPopup->Close();
  Close({.anim = UIAnimationType::SlideUp});
  ReturnVillageFocus();
}

}  // namespace talvora
