/*
 * Lets the player raise a building by one level. OpenForBuilding slides the screen in, and Init
 * fills it from two table rows: the one for the current level and the one for the level after it.
 * A tap on the upgrade button runs the action, and the reason in its result decides whether a
 * popup explains the refusal or the screens close and the village is refreshed. Between calls the
 * screen remembers the building only by its unique id and looks it up afresh each time.
 */
#include "client/ui/training/upgrade/UIBuildingUpgrade.hpp"

#include "client/actions/village/Buildings.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/scenes/IVillage.hpp"
#include "client/ui/scenes/RewardFlights.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/common/Shorthands.hpp"
#include "client/ui/training/items/UIItemInfoButton.hpp"
#include "client/ui/training/upgrade/UIBuildingUpgradeElement.hpp"

namespace talvora {
namespace {

// One card in the reward list. The default value, id 0 and level 0, is the card for more capacity.
struct Unlock {
  std::int32_t Id = 0;
  std::uint32_t Level = 0;
};

// Products and piggies get level 1, which makes their cards count as new. Birds keep the level
// from their row, so a bird row of level 3 becomes a level-up card. Other building types give an
// empty list.
std::vector<Unlock> UnlocksAt(const BuildingRow& building, std::int32_t level) {
  using enum BuildingType;
  std::vector<Unlock> unlocks;
  if (building.Type == Factory) {
    for (const std::int32_t id : ItemRows().GetItemByBuildingLevel(building.ItemGroupId, level))
      unlocks.push_back({id, 1});
  } else if (building.Type == PiggyCamp) {
    for (const auto& piggy : PiggyRows().GetPiggyListByBuildingLevel(level)) unlocks.push_back({piggy->Id, 1});
  } else if (building.Type == BirdCamp) {
    for (const auto& bird : UnitRows().GetUnitUpgradeByBuildingLevel(level))
      unlocks.push_back({bird->GetId(), bird->GetLevel()});
  }
  return unlocks;
}

// A building that grows from 3 by 3 to 4 by 4 cells shows "3X3 > 4X4", with the new size in colour
// and the explanation on the line below.
void ShowNoSpaceMessage(const BuildingUpgradeRow& now, const BuildingUpgradeRow& next) {
  Popups::ShowCommonPopup(Popups::ButtonType::Confirm, TextOf("NOT_ENOUGH_SPACE"),
                          formatText("{0}X{1} > <color=#E54E13>{2}X{3}</color>\n{4}", now.SizeWidth, now.SizeHeight,
                                     next.SizeWidth, next.SizeHeight, TextOf("NOT_ENOUGH_SPACE_MEG")));
}

// A result that isn't null also proves that the building and both of its own rows exist. Init and
// OnClickUpgrade rely on this and dereference them without further tests.
RowPtr<BuildingUpgradeRow> NextRowOf(const BuildingState::Building* building) {
  if (!building || !building->MasterDataBuilding() || !building->MasterDataBuildingUpgrade()) return nullptr;
  return BuildingRows().GetBuildingUpgrade(building->BuildingId, building->Level + 1);
}

}  // namespace

void UIBuildingUpgrade::OpenForBuilding(std::int32_t uniqueId) {
  // The callback captures nothing and finds the screen when the slide has ended, because this
  // function is static and has no instance to hold.
  const auto arrived = [] { Find()->OnCompleteActiveAnimation(); };
  Open({.dim = UIDimType::Full, .anim = UIAnimationType::SlideDown, .onComplete = arrived}).Init(uniqueId);
}

void UIBuildingUpgrade::OnShown() {
  // The reward list can't be scrolled while the screen slides in. OnCompleteActiveAnimation
  // enables it again.
  RewardView->setEnabled(false);
  // A new player level can lift the level lock, so everything is drawn again for the same
  // building.
  Listen(Self().OnChangeLevel, [this] { Init(uniqueId_); });
}

void UIBuildingUpgrade::Init(std::int32_t uniqueId) {
  uniqueId_ = uniqueId;
  const auto* building = Buildings().GetOwnBuilding(uniqueId);
  const auto next = NextRowOf(building);
  if (!next) return;
  // What an upgrade from level 3 to 4 costs, how long it takes and which player level it needs all
  // stand in the row of level 3. The row of level 4 supplies the new picture and the capacity to
  // compare with.
  const Row& row = *building->MasterDataBuildingUpgrade();

  TitleText->setText(TextOf(row.Name));
  SetSprite(*currentBuildingImage, row.IconName);
  SetSprite(*nextBuildingImage, next->IconName);
  currentLevelText->setText(LevelLabel(building->Level));
  nextLevelText->setText(LevelLabel(building->Level + 1));
  upgradeTimeText->setText(Timer::GetTimeString(row.Time, false));
  ShowRewards(*building, *next);

  Price->ShowGoods(row.UpgradePriceType, row.UpgradePrice, formatText(TextOf("UPGRADE_PRICE"), row.UpgradePrice));
  Price->SetIcon("Common_Gold_90");
  // The button is dimmed only for missing piggies or items. Missing gold doesn't dim it and is
  // reported after the tap.
  buttonDimImage->setActive(!ShowRequirements(row, Requirements));
  lockLevelText->setText(LevelLabel(row.PlayerLevelLimit));
  // With a limit of 10, the lock is visible at player level 9 and gone at level 10.
  lockLevelObject->setActive(Self().Level() < row.PlayerLevelLimit);
}

void UIBuildingUpgrade::ShowRewards(const BuildingState::Building& building, const Row& next) {
  const auto& kind = *building.MasterDataBuilding();
  std::vector<Unlock> cards = UnlocksAt(kind, building.Level + 1);
  // An Ability01 that rises from 4 to 5 adds the default Unlock, the capacity card, at the end. An
  // equal value adds none.
  if (building.MasterDataBuildingUpgrade()->Ability01 < next.Ability01) cards.emplace_back();
  rewardScroll->Clear();
  // The callback holds its own copies of the cards and the type, so it stays valid after this
  // function returns and its locals are gone.
  rewardScroll->SetItems(cards.size(), {NoOwner, [cards, type = kind.Type](int index, Object& view) {
                                          view.get<UIBuildingUpgradeElement>()->Init(type, cards[index].Id,
                                                                                     cards[index].Level);
                                        }});
}

// The first slot is for the piggies, and slot i shows item i - 1: with four slots, the last three
// show items 0, 1 and 2. There must be at least one slot, and no more item slots than the row has
// items, because at() throws beyond the end.
bool UIBuildingUpgrade::ShowRequirements(const Row& row, std::span<const Ref<CostSlot>> slots) {
  slots.front()->ShowPiggy(row.UpgradePiggyId, row.UpgradePiggyCount);
  for (std::size_t i = 1; i < slots.size(); ++i)
    ShowItemCost(*slots[i], row.UpgradeItems.at(i - 1).Id, row.UpgradeItems.at(i - 1).Count);
  // The slots judge the amounts they were just given, so this test has to follow the calls that
  // fill them.
  return std::ranges::none_of(slots, [](const Ref<CostSlot>& slot) { return slot->IsInsufficient(); });
}

void UIBuildingUpgrade::OnClickUpgrade() {
  using enum Verdict::Reason;
  auto* building = Buildings().GetOwnBuilding(uniqueId_);
  const auto next = NextRowOf(building);
  if (!next) return;
  // Taken before the action runs, so that the popups below describe the level the player wanted to
  // leave.
  const auto row = building->MasterDataBuildingUpgrade();
  const ActionResult done = Actions::Upgrade(*building);
  if (done.Why == CellsTaken) return ShowNoSpaceMessage(*row, *next);
  // If both gold and materials are missing, show the materials first.
  if (done.Why == Piggy || done.Why == Item || (done.Why == Goods && !ShowRequirements(*row, Requirements)))
    return OpenNotEnoughItemPopup(*row);
  // Gets the remaining refusals, including missing gold when the materials suffice. If a refusal
  // was told, the screen stays open.
  if (Shortages::Instance().Tell(done)) return;
  // The flight starts from the picture of the next level, so its position is read before Leave
  // closes the screen.
  RewardFlights::Instance().Fly(done.Gained, nextBuildingImage->object().position());
  Leave();
}

// Returns to the village, where the construction has started.
void UIBuildingUpgrade::Leave() {
  if (IVillage* village = IVillage::Current()) village->RefreshBuilding(uniqueId_);
  // The training screens go too, so that closing this one leads to the village and not back to
  // them.
  for (const char* screen : {"UIBirdTrainingCamp", "UIItemFactory", "UIPiggyTrainingCamp"})
    UIManager::Instance().DeactivateUI(screen);
  ReturnVillageFocus();
  OnClickClose();
}

void UIBuildingUpgrade::OpenNotEnoughItemPopup(const Row& row) {
  NotEnoughLayer->setActive(true);
  UIManager::Instance().AnimateIn(*NotEnoughPopup, {.anim = UIAnimationType::PopScale2});
  // Only fills the popup's slots. The result isn't needed, because the shortage is already known.
  ShowRequirements(row, PopupRequirements);
}

// Closes one layer at a time: the first call takes away the shortage popup if it is open, and the
// next one closes the screen.
void UIBuildingUpgrade::OnClickClose() {
  if (!NotEnoughLayer->isActiveSelf()) return Close({.anim = UIAnimationType::SlideUp});
  // The layer stays active until the popup has animated out. The callback owns the tap block, so
  // taps remain blocked for as long as the callback is kept.
  UIManager::Instance().AnimateOut(
      *NotEnoughPopup, {.anim = UIAnimationType::PopScale2,
                        .onComplete = {this, [this, busy = BlockTaps()] { NotEnoughLayer->setActive(false); }}});
}

}  // namespace talvora
