/*
 * Drives a pager of birds and the info panel for the page in front. Init builds kinds_ and one
 * view per entry, so a page's position is also its index in kinds_. Select turns a position into
 * selectBirdId_, and ShowTab then redraws the panel from that id and tab_. The level-up dialogs
 * report back through LevelUpCallback, which sets the flag that the screen's caller receives on
 * closing.
 */
#include "client/ui/training/birds/UIBirdManager.hpp"

#include "client/foundation/sound/SoundClip.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/rules/Requirements.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/birds/BirdKinds.hpp"
#include "client/ui/training/common/Shorthands.hpp"

namespace talvora {

void UIBirdManageElement::UpdateImage(std::int32_t birdId) {
  if (const auto row = BirdKinds::LevelRow(birdId)) SetSprite(*BirdImage, row->GetResourceName());
}

void UIBirdManageElement::Select(bool select) { AnimateScale(*BirdImage->object().parent(), select ? 1.5f : 1, 0.3f); }

void UIBirdManager::Init(Action<bool> closeCallback) {
  closed_.SetCallback(std::move(closeCallback));
  levelUp_ = false;
  tab_ = Tab::Bird;
  kinds_ = BirdKinds::GetListed();
  // GetListed also returns kinds that the camp's next level would unlock. They have nothing to
  // manage yet, so they get no page.
  std::erase_if(kinds_, [](std::int32_t id) { return !BirdKinds::IsUnlockedOrOwned(id); });
  Contents->Show(kinds_.size(),
                 [this](int index, Object& view) { view.get<UIBirdManageElement>()->UpdateImage(kinds_[index]); });
  Scroll->activeBirdCount = static_cast<int>(kinds_.size());
  Scroll->Reset();
  Scroll->onRelease.Add({this, &UIBirdManager::Select});
  // Comes last because it needs the views, and it fills the panel even though the player hasn't
  // scrolled.
  Select(0);
}

void UIBirdManager::Select(int position) {
  // Also covers an empty list, where even position 0 has no kind.
  if (position >= std::ssize(kinds_)) return;
  selectBirdId_ = kinds_[position];
  for (int i = 0; i < std::ssize(kinds_); ++i) Contents->At(i).get<UIBirdManageElement>()->Select(i == position);
  ArrowLeftObject->setActive(position > 0);
  // With three kinds, position 2 hides the right arrow, and position 0 hides the left one.
  ArrowRightObject->setActive(position + 1 < std::ssize(kinds_));
  ShowTab();
}

void UIBirdManager::OnClickTab(int tab) {
  PlayClip(SoundClip::EffectBuildingPiggyschoolTap);
  // The index must follow the order of Tab: 0 is Bird and 1 is Skill. The entries of
  // tabOnImageObject have the same order.
  tab_ = Tab{tab};
  ShowTab();
}

void UIBirdManager::ShowTab() {
  for (int i = 0; i < std::ssize(tabOnImageObject); ++i) tabOnImageObject[i]->setActive(Tab{i} == tab_);
  BirdInfoObject->setActive(tab_ == Tab::Bird);
  BirdLevelText->object().setActive(tab_ == Tab::Bird);
  SkillInfoObject->setActive(tab_ == Tab::Skill);
  const auto kind = UnitRows().GetUnit(selectBirdId_);
  if (!kind) return;
  BirdNameText->setText(kind->GetName());
  BirdClassText->setText(kind->GetDescription());
  BirdKinds::ShowClassBadge(selectBirdId_, *BirdClassImage);
  tab_ == Tab::Skill ? SetSkillInfo() : SetUnitInfo();
}

void UIBirdManager::SetUnitInfo() {
  const auto row = BirdKinds::LevelRow(selectBirdId_);
  if (!row) return ShowLock(std::nullopt);
  BirdLevelText->setText(LevelLabel(row->GetLevel()));
  BirdHPText->setText(std::to_string(row->GetHp()));
  BirdSTRText->setText(std::to_string(row->GetStr()));
  BirdCoolTimeText->setText(formatText("{0:F2}", row->GetCooltime()));
  BirdSummonTimeText->setText(std::to_string(BirdKinds::SecondsPerOrder(*row)));
  BirdCountText->setText(std::to_string(row->GetUnitMakingCount()));
  BirdPriceText->setText(ToMoneyString(BirdKinds::PricePerOrder(*row)));
  // The lock concerns the step to the next level, so a bird at level 4 asks for the camp level
  // that level 5 needs.
  ShowLock(CampLevelForBird(selectBirdId_, static_cast<std::int32_t>(row->GetLevel()) + 1));
}

void UIBirdManager::SetSkillInfo() {
  const auto row = BirdKinds::SkillRow(selectBirdId_);
  if (!row) return ShowLock(std::nullopt);
  const std::uint32_t level = row->SkillLevel;
  BirdKinds::ShowSkillIcon(*row, *SkillImage);
  SkillNameLevelText->setText(formatText("Lv.{0} {1}", level, row->SkillName()));
  SkillDescriptionText->setText(row->Description());
  ShowLock(CampLevelForDriverSkill(selectBirdId_, static_cast<std::int32_t>(level) + 1));
}

void UIBirdManager::ShowLock(std::optional<std::int32_t> campLevel) {
  const auto* camp = Buildings().GetOwnBuilding(BuildingType::BirdCamp);
  // If the next level needs camp level 5, a camp at level 4 shows the lock with the camp's name at
  // level 5, and a camp at level 5 opens the button. Without a required level, the cover stays but
  // its lock picture is hidden, and the text is "Max".
  const bool isOpen = camp && campLevel && camp->Level >= *campLevel;
  LockObject->setActive(!isOpen);
  LockImageObject->setActive(campLevel.has_value());
  LockLevelText->setText(camp && campLevel ? NameAtLevel(camp->BuildingId, *campLevel) : "Max");
  LevelUpButtonTextObject->setActive(isOpen);
}

void UIBirdManager::OnClickLevelUp() {
  const Action<> callback{this, &UIBirdManager::LevelUpCallback};
  tab_ == Tab::Skill ? SkillLevelUp->Init(selectBirdId_, callback) : BirdLevelUp->Init(selectBirdId_, callback);
}

void UIBirdManager::LevelUpCallback() {
  // Set even if the player declined the bird offer, because that dialog calls back in both cases.
  // The cost is one extra refresh by the caller.
  levelUp_ = true;
  // The picture's name comes from the row of the current level, so a new level can change it.
  Contents->At(Scroll->CellIndex()).get<UIBirdManageElement>()->UpdateImage(selectBirdId_);
  ShowTab();
}

void UIBirdManager::OnClickClose() {
  // The answer is set first. If it isn't accepted, nothing is delivered and this call doesn't
  // close the screen.
  if (!closed_.Set(levelUp_)) return;
  closed_.Deliver();
  Close({.anim = UIAnimationType::SlideUp});
}

void UIBirdManager::OnClickDim() {
  // A tap on the dim area goes to an open dialog first and closes the manager if neither is shown.
  // Dismiss ignores a dialog that is already closed, so both can be called.
  if (!BirdLevelUp->IsShown() && !SkillLevelUp->IsShown()) return OnClickClose();
  BirdLevelUp->Dismiss();
  SkillLevelUp->Dismiss();
}

}  // namespace talvora
