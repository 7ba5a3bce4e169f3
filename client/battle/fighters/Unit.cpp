/*
 * Runs one of the player's birds from its entry into a fight until it goes back to the pool. Init
 * copies the numbers, StartBattle joins a group and starts a short run forward, and onUpdate then
 * alternates between choosing an action and carrying it out. Death leads to a delayed Disappear,
 * which cuts the ties to group and record.
 */
#include "client/battle/fighters/Unit.hpp"

#include "client/battle/fighters/FighterGroup.hpp"
#include "client/battle/fighters/skills/HitShapes.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "engine/flow/DelayedCalls.hpp"

namespace talvora {

// Disables the navigation agent until Init is called. Screens also display birds, and the agent would move those to the
// ground.
void Unit::onCreated() {
  if (NavAgent* agent = object().get<NavAgent>()) agent->setEnabled(false);
}

void Unit::Init(BattlefieldState::MapObjectUnit& mapObjectUnit) {
  record_ = mapObjectUnit;
  numbers_.emplace(mapObjectUnit);
  // GetId and GetLevel read numbers_, so the copy must be made before these lookups.
  row_ = UnitRows().GetUnit(GetId());
  upgradeRow_ = UnitRows().GetUnitUpgrade(GetId(), static_cast<std::uint32_t>(GetLevel()));

  MapObjectBattleCharacter::Init(row_ ? row_->GetShadowCenter() : "");
  LoadHpGauge(UIMapHpGauge::Sort::Unit);
  ShowHpGauge();
  SetState(State::Idle);
}

void Unit::StartBattle(FighterGroup& monsterGroup) {
  constexpr float ArrangeSeconds = 0.5f;
  group_ = monsterGroup;
  monsterGroup.AddUnit(*this);
  if (monsterGroup.GetAliveMonsterCount() < 1) return;
  arrangePositionTime_ = ArrangeSeconds;
  // DirectionOf has length 1, so the destination lies one unit ahead on the ground plane.
  destination_ = object().position() + DirectionOf(yawOf(object().forward()));
  SetState(State::Run);
}

void Unit::onUpdate() {
  if (!group_ || IsDead() || isPaused_ || !UpdateBuffs()) return;
  if (isInAction_) {
    UpdateTarget();
  } else {
    if (arrangePositionTime_ > 0) arrangePositionTime_ -= world().time().delta;
    // With frames of 0.2 seconds, 0.5 falls to 0.3, 0.1 and then below 0, so the third frame may
    // choose.
    if (arrangePositionTime_ <= 0 && group_->GetAliveMonsterCount() > 0) ChooseAction();
  }
  UpdateAction();
}

void Unit::StoreHp(std::int32_t hp) {
  if (numbers_) numbers_->Hp = hp;
  if (record_) record_->Hp = hp;
}

void Unit::OnDied() {
  constexpr float LyingSeconds = 2;
  // The call is made by name and relies on the OPERATIONS entry in the header; rename both
  // together.
  world().service<DelayedCalls>().call(*this, "Disappear", LyingSeconds);
  if (group_) group_->UnitDie(*this);
}

void Unit::Disappear() {
  StopEverything();
  // The object will be reused, so references held by other fighters must become null first.
  InvalidateReferences();
  group_ = nullptr;
  record_ = nullptr;
  HideShadow();
  HideHpGauge();
  if (animator_) animator_->setEnabled(true);  // the animator of a paused bird is disabled
  if (agent_) agent_->setEnabled(false);
  ReturnSkillEffectsToPool();
  ReturnToPool(object());
}

}  // namespace talvora
