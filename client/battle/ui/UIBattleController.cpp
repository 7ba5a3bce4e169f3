/*
 * Runs the battle screen for one target group at a time. Show() binds the group, fills the bar
 * from the pool and starts in normal mode; onUpdate() then refreshes stars, cool time, hint and
 * dungeon status while the target has a record. The selected bird and the mode live in
 * BattleManager, so the bar, the aiming panel and Drop() read the same values. Hide() clears the
 * target while the screen itself stays open, which is why the input handlers check the target
 * before they use it.
 */
#include "client/battle/ui/UIBattleController.hpp"

#include "client/battle/Shorthands.hpp"
#include "client/battle/groups/MonsterGroup.hpp"
#include "client/battle/ui/UIBattleControllerUnitElement.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/Battle.hpp"
#include "client/state/rules/checks/Map.hpp"
#include "client/ui/framework/popups/PooledPopups.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/framework/popups/UICommonMessage.hpp"
#include "client/ui/training/birds/BirdKinds.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

// The order of the tests matters: without birds the guide text wins, even while the player is
// aiming.
std::string_view HintKeyFor(bool hasBirds, bool isAiming) {
  if (!hasBirds) return "BATTLE_GUIDE";
  if (!isAiming) return "BATTLE_HINT";
  const std::int32_t bird = BattleManager::Instance().GetSelectedUnitId();
  return Actions::CanUseDriverSkill(bird) ? "BATTLE_DRIVERSKILL_HINT" : "BATTLE_DRIVERSKILL_TOO_FEW";
}

}  // namespace

// Hide() has to come first, because it clears the target and returns the previous entries, which
// would otherwise stay in the bar beside the new ones. The entries must exist before UpdateMode(),
// which reaches only those already in the bar. The direct call of onUpdate() fills the texts at
// once instead of a frame later.
void UIBattleController::Show(MonsterGroup& targetMonsterGroup) {
  Hide();
  target_ = targetMonsterGroup;
  MainFrame->setActive(true);
  DungeonPart->setActive(target_->IsInDungeon());
  const Fighter* boss = target_->GetBossMonster();
  BossGaugeName->setText(boss ? boss->GetName() : "");
  Drag->EnableDragging(targetMonsterGroup, {this, &UIBattleController::Drop});
  CreateUnitElements();
  UpdateMode(BattleManager::Mode::Normal);
  onUpdate();
  if (!target_->HasBirdsLeft()) Popups::ShowAlertMessage(TextOf("BATTLE_GUIDE"));
}

void UIBattleController::Hide() {
  target_ = nullptr;
  if (question_) question_->OnClickCancel();
  MainFrame->setActive(false);  // also ends a drag
  // GetUnitElements() returns its own list, so handing entries back to the pool doesn't disturb
  // the loop.
  for (const auto* element : GetUnitElements()) ReturnToPool(element->object());
}

void UIBattleController::OnHidden() {
  if (world().isBeingDestroyed()) return;
  Hide();
  HideBossName();
}

void UIBattleController::ShowBossName(std::string_view name) {
  BossNamePlate->setActive(true);
  BossName->setText(name);
}

// Collected from the bar on each call instead of kept in a field, so no second list needs updating
// when an entry returns itself to the pool.
std::vector<UIBattleControllerUnitElement*> UIBattleController::GetUnitElements() const {
  return Bar->getAllInChildren<UIBattleControllerUnitElement>(true);
}

void UIBattleController::CreateUnitElements() {
  rectOf(*Bar)->setAnchoredPosition(Vec2(0));  // resets the scroll position
  for (const auto& kind : UnitRows().GetUnitList()) {
    if (!UIBattleControllerUnitElement::BelongsInBar(kind->GetId())) continue;
    Object* element = SpawnFromPool(UIBattleControllerUnitElement::TemplatePath);
    // A failed spawn ends the whole method, not just this kind: the bar keeps the entries made so
    // far and the selection doesn't change.
    if (!element) return;
    element->setParent(Bar.get(), false);
    element->setLayerRecursively(Bar->layer);
    element->get<UIBattleControllerUnitElement>()->Init(kind->GetId(), {this, &UIBattleController::UpdateSelect});
  }
  // Selects the first entry so that the selected id belongs to a bird in the bar. An empty bar
  // leaves the earlier selection in place.
  if (const auto elements = GetUnitElements(); !elements.empty()) UpdateSelect(elements.front()->GetId());
}

// The manager must get the id first, because ShowSelectedSkill() reads it from there.
void UIBattleController::UpdateSelect(std::int32_t id) {
  BattleManager::Instance().SetSelectedUnitId(id);
  ShowSelectedSkill();
  for (auto* element : GetUnitElements()) element->UpdateSelect(id);
}

void UIBattleController::UpdateMode(BattleManager::Mode mode) {
  BattleManager::Instance().SetMode(mode);
  // The panel's active state also serves as the aiming flag that ShowHint() reads.
  AimingPanel->setActive(mode == BattleManager::Mode::Skill);
  for (auto* element : GetUnitElements()) element->UpdateMode(mode);
}

void UIBattleController::ShowSelectedSkill() {
  const auto row = BirdKinds::SkillRow(BattleManager::Instance().GetSelectedUnitId());
  if (!row) return;
  BirdKinds::ShowSkillIcon(*row, *SelectedDriverUnitSkillIconImage);
  SelectedDriverUnitSkillName->setText(row->SkillName());
  SelectedDriverUnitSkillDescription->setText(row->Description());
}

void UIBattleController::onUpdate() {
  // The target is null between fights, and ShowRank() dereferences the record without a check of
  // its own.
  if (!target_ || !target_->GetRecord()) return;
  ShowRank();
  UIBattleControllerUnitElement::ShowDriverCoolTime(BattleManager::Instance().GetSelectedUnitId(),
                                                    *DriverUnitSkillCooltimeDimImage,
                                                    *DriverUnitSkillRemainCooltimeText);
  ShowHint();
  if (target_->IsInDungeon()) UpdateDungeonStatus();
}

// Shows a hint about the next step, unless an alert already shows it.
void UIBattleController::ShowHint() {
  const bool isAiming = AimingPanel->isActiveSelf(), hasBirds = target_->HasBirdsLeft();
  const UICommonMessage* alert = UICommonMessage::Shown();
  const bool isTold = !hasBirds && alert && alert->MessageObject->object().isActive();
  const bool isWon = target_->GetAliveMonsterCount() == 0;
  // The hint appears while aiming or until the first unit is on the field. If the birds have run
  // out and an alert is visible, it waits until that alert is gone. Once no monster is alive, it
  // stays hidden.
  Hint->object().setActive((isAiming || target_->GetUnitCount() == 0) && !isTold && !isWon);
  const std::string_view key = HintKeyFor(hasBirds, isAiming);
  // Runs every frame, so the text is changed only when the key differs.
  if (Hint->TextKey != key) Hint->Change(key);
}

void UIBattleController::ShowRank() {
  const std::int32_t elapsed = target_->GetRecord()->GetBattleElapsedTime();
  const std::int32_t rank = StarsFor(*target_->GetRow(), elapsed);
  // With a rank of 2, images 0 and 1 are on and the rest are off. std::cmp_less compares the
  // unsigned index with the signed rank by value, so a negative rank would light none.
  for (std::size_t i = 0; i < RankStarImages.size(); ++i) RankStarImages[i]->object().setActive(std::cmp_less(i, rank));
  // 125 seconds become "2:05".
  ElapsedTimeText->setText(formatText("{0}:{1:D2}", elapsed / 60, elapsed % 60));
}

void UIBattleController::UpdateDungeonStatus() {
  const Fighter* boss = target_->GetBossMonster();
  // Without a boss the gauge is full. The lower limit of 1 prevents a division by zero.
  BossHpGaugeImage->setFillAmount(
      boss ? static_cast<float>(boss->GetHp()) / static_cast<float>(std::max(boss->GetMaxHp(), 1)) : 1);
  const BattleManager& battle = BattleManager::Instance();
  const float share = battle.GetNormalizedRemainTime();
  TimeLimitNiddleBackImage->setFillAmount(share);
  // The needle turns against the remaining share: at 0.75 it stands at (1 - 0.75) * -360 = -90
  // degrees.
  TimeLimitNiddleImage->object().setLocalRotation(fromEuler({0, 0, (1 - share) * -360}));
  TimeLimitNumText->setText(std::to_string(battle.GetRemainTime()));
}

// The same drag gesture serves both modes, so the mode at the moment of the drop decides between
// skill and spawn.
void UIBattleController::Drop(Vec3 position) {
  BattleManager& battle = BattleManager::Instance();
  if (battle.GetMode() == BattleManager::Mode::Skill) return UseDriverSkill(position);
  if (target_) battle.SpawnUnit(*target_, position);
}

// Returns false and shows a message if the driver's skill isn't ready.
bool UIBattleController::IsDriverReady() {
  if (Self().GetDriverUnitRemainSkillCooltime() <= 0) return true;
  Popups::ShowAlertMessage(TextOf("BATTLE_DRIVERSKILL_NOT_READY"));
  return false;
}

void UIBattleController::OnClickDriverSkill() {
  if (IsDriverReady()) UpdateMode(BattleManager::Mode::Skill);
}

void UIBattleController::UseDriverSkill(Vec3 position) {
  // Readiness is tested again, since this public method can be reached without
  // OnClickDriverSkill(). If the group refuses the skill, aiming mode stays on and the player can
  // try another spot.
  if (!target_ || !IsDriverReady()) return;
  if (target_->UseDriverSkill(BattleManager::Instance().GetSelectedUnitId(), position))
    UpdateMode(BattleManager::Mode::Normal);
}

void UIBattleController::OnClickClose() {
  if (!target_) return;
  // The exchange empties target_ before the group leaves battle mode, so a second click finds no
  // target and does nothing.
  if (!target_->IsInDungeon()) return std::exchange(target_, nullptr)->ExitBattleMode();
  const auto leave = [this](Popups::ButtonResult answer) {
    // Cleared before the battle is finished, so that a Hide() that follows doesn't cancel a popup
    // that has already been answered.
    question_ = nullptr;
    if (answer == Popups::ButtonResult::Confirm) BattleManager::Instance().FinishBattle();
  };
  question_ = PooledPopups::Open<UICommonPopup>(SoundClip::EffectUiSmallPopupOpen);
  if (question_) question_->Init(Popups::ButtonType::ConfirmCancel, "", TextOf("BATTLE_CLOSE_DUNGEON"), {this, leave});
}

}  // namespace talvora
