/*
 * Runs one monster from its table row and its battlefield record: patrol, fight, death, revival
 * and regeneration. Init has to find the record, the row and the group first; otherwise row_ stays
 * null and onUpdate does nothing. A living monster's frame goes through buffs, target and choice
 * of action, then either the patrol walk or the action. Overrides such as ReturnToPost and OnDied
 * plug into the base class, and StoreHp writes the hit points to the same record that GetHp reads.
 */
#include "client/battle/fighters/Monster.hpp"

#include "client/battle/fighters/FighterGroup.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/ui/scenes/IWorldMap.hpp"
#include "engine/app/App.hpp"

namespace talvora {

bool Monster::Init(std::int64_t monsterGroupUniqueId, std::int64_t uniqueId) {
  if (row_) MoveTo(initialPosition_, initialRotation_);  // or Init would store the current position as the initial one
  UniqueId = uniqueId;
  MonsterGroupUniqueId = monsterGroupUniqueId;
  group_ = object().getInParents<FighterGroup>();
  record_ = Battlefield().GetMapObjectMonster(monsterGroupUniqueId, uniqueId);
  row_ = record_ ? MonsterRows().GetMonster(record_->Id) : nullptr;
  if (!row_ || !group_) {
    // Cleared even if just the group is missing, because onUpdate, TakeHeal and BattleRegen take a
    // null row_ to mean that the monster can't be used.
    row_ = nullptr;
    SetDeadState();
    return false;
  }
  isDying_ = false;
  StopEverything();
  MapObjectBattleCharacter::Init(row_->GetShadowCenter());

  switch (GetRank()) {
    using Gauge = UIMapHpGauge::Sort;
    case Rank::Normal:
      LoadHpGauge(Gauge::NormalMonster);
      break;
    case Rank::MiddleBoss:
      LoadHpGauge(Gauge::MiddleBossMonster);
      break;
    case Rank::FinalBoss:
      LoadHpGauge(Gauge::FinalBossMonster);
      break;
    case Rank::DungeonBoss:
      break;  // the battle screen shows its gauge
  }
  ShowName();
  if (IsObstacle()) {
    SetState(State::Idle);
    return true;
  }
  // Must follow the base Init, which has just stored the current position as the initial one. A
  // monster restored in mid-fight therefore keeps its post in the camp.
  RestorePosition();
  ChooseDestination();
  // Walk also suits a monster that doesn't patrol: its destination is the initial position, and
  // UpdateWalk makes it Idle on arrival.
  SetState(GetTier() == Tier::DungeonBossMonster ? State::Intro : State::Walk);
  return true;
}

void Monster::onDestroyed() {
  HideName();
  MapObjectBattleCharacter::onDestroyed();
}

// The group's sort and the monster's tier must agree. A BossMonster in a Normal group ranks as
// Normal, and so does a monster whose group has no record.
Monster::Rank Monster::GetRank() const {
  using Sort = MonsterTables::MonsterGroup::Sort;
  const auto* groupRecord = Battlefield().GetMapObjectMonsterGroup(MonsterGroupUniqueId);
  const auto groupRow = groupRecord ? groupRecord->MasterDataMonsterGroup() : nullptr;
  const Sort sort = groupRow ? groupRow->GetSort() : Sort::Normal;
  if (sort == Sort::DungeonBoss && GetTier() == Tier::DungeonBossMonster) return Rank::DungeonBoss;
  if (sort == Sort::MapFinalBoss && GetTier() == Tier::BossMonster) return Rank::FinalBoss;
  if (sort == Sort::MapMiddleBoss && GetTier() == Tier::BossMonster) return Rank::MiddleBoss;
  return Rank::Normal;
}

// If the player left during a fight, the monster continues from its stored position.
void Monster::RestorePosition() {
  const auto* groupRecord = Battlefield().GetMapObjectMonsterGroup(MonsterGroupUniqueId);
  if (groupRecord && groupRecord->GetState() == BattlefieldState::MapObjectMonsterGroup::State::Battle &&
      Battlefield().GetMapObjectUnitCount(MonsterGroupUniqueId) > 0)
    MoveTo(record_->Position, fromEuler(record_->Rotation));
}

void Monster::MoveTo(Vec3 position, const Quat& rotation) {
  object().setPosition(position);
  object().setRotation(rotation);
  if (agent_) agent_->setNextPosition(position);
}

bool Monster::CheckResistance(BuffSort sort) const {
  return row_ && row_->CheckResistance(static_cast<std::int32_t>(sort));
}

void Monster::StoreHp(std::int32_t hp) {
  if (record_) record_->Hp = hp;
}

void Monster::onUpdate() {
  if (!group_ || !row_ || IsObstacle() || isPaused_) return;
  if (IsDead()) return UpdateDeath();
  if (!UpdateBuffs()) return;
  UpdateTarget();
  // Without birds in the group no action is chosen, so a patrol goes on.
  if (group_->GetUnitCount() > 0) ChooseAction();
  if (state_ == State::Walk) return UpdateWalk();
  UpdateAction();
}

void Monster::UpdateWalk() {
  constexpr float PatrolWaitTime = 1;
  if (!HasArrived()) return ReplanPathIfNeeded();
  if (!CanPatrol()) {
    object().setRotation(initialRotation_);
    return SetState(State::Idle);
  }
  // state_ stays Walk, so onUpdate comes back here until the wait is over. With frames of 0.4
  // seconds the timer reads 0.4, 0.8 and 1.2, and the third frame sends the monster on.
  SetAnimatorState(State::Idle);  // the monster looks around before it continues
  patrolWaitTimer_ += world().time().delta;
  if (patrolWaitTimer_ < PatrolWaitTime) return;
  patrolWaitTimer_ = 0;
  ReturnToPost();
}

bool Monster::CanPatrol() const { return group_ && group_->IsPatrol && !group_->WayPoints.empty() && !IsObstacle(); }

// Never chooses the same way point twice in a row, unless there is only one.
void Monster::SetNextWayPointIndex() {
  // Needs at least one way point, which CanPatrol ensures. With four way points and a current
  // index of 1, a drawn 1 is replaced by 3, and other draws are kept.
  const std::int64_t last = std::ssize(group_->WayPoints) - 1;
  const std::int64_t drawn = App::current().random().range(std::int64_t{0}, last);
  currentWaypointIndex_ = static_cast<std::int32_t>(drawn == currentWaypointIndex_ ? last : drawn);
}

void Monster::ChooseDestination() {
  destination_ = initialPosition_;
  if (!CanPatrol()) return;
  SetNextWayPointIndex();
  destination_ = group_->WayPoints[static_cast<std::size_t>(currentWaypointIndex_)];
}

void Monster::ReturnToPost() {
  // A restricted monster can't walk. It stays Idle until OnStunEnded lets it set off again, if it
  // can patrol.
  if (GetBuffDebuff(BuffSort::Restriction)) return SetState(State::Idle);
  ChooseDestination();
  SetState(State::Walk);
}

void Monster::OnStunEnded() { SetState(CanPatrol() ? State::Walk : State::Idle); }

void Monster::OnDied() {
  deathFrame_ = world().time().frame;
  if (group_) group_->MonsterDie(*this);
  isDying_ = true;
  // onUpdate skips obstacles, so UpdateDeath would never hide this one.
  if (IsObstacle()) Disappear();
}

// After a death in frame 100, frame 102 is the first to look at the animation.
void Monster::UpdateDeath() {
  // The animator only starts the death animation in the frame after the monster's death.
  if (!animator_ || world().time().frame <= deathFrame_ + 1 || animator_->isInTransition()) return;
  const StateInfo playing = animator_->currentState();
  // Just an unfinished Dead animation delays the end; if the animator is in another state, the
  // death counts as over.
  if (playing.is("Base Layer.Dead") && playing.normalizedTime < 1) return;
  isDying_ = false;
  if (GetTier() != Tier::DungeonBossMonster) Disappear();
}

void Monster::SetDeadState() {
  // Assigned directly instead of through SetState, since no animation is wanted here.
  state_ = State::Dead;
  StopEverything();
  Disappear();
}

// Deactivates the object but doesn't return it to the pool, because TakeHeal and BattleRegen can
// bring the monster back through Reappear.
void Monster::Disappear() {
  isDying_ = false;
  HideShadow();
  HideHpGauge();
  HideName();
  object().setActive(false);
  ReturnSkillEffectsToPool();
}

void Monster::TakeHeal(std::int32_t heal, bool isRevive) {
  if (!IsDead()) return RestoreHp(heal);
  // A heal of 0 doesn't revive the monster, because a living monster without hit points couldn't be killed.
  if (!isRevive || heal < 1 || !row_) return;
  RestoreHp(heal);
  Reappear();
  // Disappear has removed both gauge and name, and Reappear restores neither, so the group's mode
  // decides which one to show.
  group_->GetMode() == FighterGroup::Mode::Battle ? ShowHpGauge() : ShowName();
  StandOrPatrol();
  group_->MonsterRevive(*this);
}

void Monster::RegenHp() {
  if (row_) TakeHeal(row_->GetRecoveryPerSecond() / 10, false);
}

void Monster::BattleRegen(bool isShowName) {
  if (!row_) return;
  isInAction_ = false;
  InitHp();
  isShowName ? ShowName() : ShowHpGauge();
  Reappear();
  // A living monster keeps its position; the steps below are for one that has to leave
  // State::Dead.
  if (!IsDead()) return;
  MoveTo(initialPosition_, initialRotation_);
  StandOrPatrol();
}

void Monster::Reappear() {
  isDying_ = false;
  object().setActive(true);
  ShowShadow();
  SetSpeedRate(1);
}

void Monster::StandOrPatrol() { CanPatrol() ? ReturnToPost() : SetState(State::Idle); }

// Returns null if there is no world map, so callers must check the result.
UIMapObjectName* Monster::ShowTextPlate(UIMapObjectName::MapObjectType type, std::string_view textKey) {
  UIMapObjectName* plate = IWorldMap::Current() ? MapMarker::Spawn<UIMapObjectName>() : nullptr;
  if (plate) plate->Init(type, textKey, &object(), Up * GetOverlayHeight());
  return plate;
}

void Monster::ShowName() {
  using Plate = UIMapObjectName::MapObjectType;
  // A plate that is already there is kept, so repeated calls don't spawn a second one.
  if (namePlate_ || !row_) return;
  const Rank rank = GetRank();
  const Plate type = rank == Rank::Normal       ? Plate::NormalMonster
                     : rank == Rank::MiddleBoss ? Plate::MiddleBossMonster
                                                : Plate::FinalBossMonster;
  namePlate_ = ShowTextPlate(type, row_->GetNameTextKey());
}

void Monster::HideName() { ReturnToPool(namePlate_); }

void Monster::ResistBuffDebuff(BuffSort) {
  UIMapObjectName* plate = ShowTextPlate(UIMapObjectName::MapObjectType::ResistBuffDebuff, "BATTLE_RESIST_BUFFDEBUFF");
  if (plate && GetTier() == Tier::DungeonBossMonster) plate->SetFontSizeDouble();
}

}  // namespace talvora
