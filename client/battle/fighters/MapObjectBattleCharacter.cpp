/*
 * Runs a fighter through battle: its hit points, its states, its movement on the navigation mesh
 * and its cycle of actions. ChooseAction() picks a skill and a target, and SetTarget() attacks at
 * once or starts a run. UpdateAction() then chases the target, waits for the action clip to end
 * and starts the cool time. `isInAction_` blocks a new choice until that time is over. SetState()
 * ties the parts together, because it informs the animator, steers the agent, starts the skill and
 * handles death.
 */
#include "client/battle/fighters/MapObjectBattleCharacter.hpp"

#include <algorithm>

#include "client/battle/fighters/FighterGroup.hpp"
#include "client/battle/fighters/skills/Casting.hpp"
#include "client/battle/fighters/skills/HitShapes.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "engine/scene/World.hpp"

namespace talvora {
namespace {

constexpr NameHash StateParameter = "State", SpeedParameter = "Speed";
// These names must match the states in the animator, or HasActionEnded() never returns true.
constexpr NameHash ActionClips[] = {"Base Layer.Action1", "Base Layer.Action2", "Base Layer.Action3",
                                    "Base Layer.Action4", "Base Layer.Action5"};
constexpr float WalkStoppingDistance = 3;
constexpr float ShadowScale = 0.3f;  // relative to the fighter's radius

bool IsActionState(Fighter::State state) {
  // This relies on the five action states having consecutive values, as does SetActionState().
  return state >= Fighter::State::Action1 && state <= Fighter::State::Action5;
}

bool HasActionEnded(Animator& animator) {
  const StateInfo playing = animator.currentState();
  // A normalized time of 1 means that the clip has played once. Checking the clip's name keeps an
  // idle animation that has run for long from counting as a finished action.
  return !animator.isInTransition() && playing.normalizedTime >= 1 &&
         std::ranges::any_of(ActionClips, [&](NameHash clip) { return playing.is(clip); });
}

}  // namespace

// Remembers which deployment of the fighter is meant. A reference taken in deployment 4 yields
// null once InvalidateReferences() has raised the number to 5, even though the object still
// exists.
FighterRef::FighterRef(Fighter* fighter) : fighter_(fighter), deployment_(fighter ? fighter->deployment_ : 0) {}

Fighter* FighterRef::Get() const {
  Fighter* fighter = fighter_.get();
  return fighter && fighter->deployment_ == deployment_ ? fighter : nullptr;
}

void MapObjectBattleCharacter::Init(const std::string& shadowCenterName) {
  const auto link = [this](std::string_view path) {
    Object* point = object().child(path);
    if (point) point->setLocalRotation(fromEuler(Vec3(0)));
    return point;
  };
  topPoint_ = link("Model/Link_Top");
  bottomPoint_ = link("Model/Link_Bottom");
  attackPoint_ = link("Model/Link_Attack");
  damagePoint_ = link("Model/Link_Damage");
  shadowPoint_ = MonsterTables::FindShadowTransform(object(), shadowCenterName);
  initialPosition_ = object().position();
  initialRotation_ = object().rotation();
  agent_ = object().get<NavAgent>();
  animator_ = object().getInChildren<Animator>(true);

  if (agent_) {
    agent_->setNextPosition(initialPosition_);
    agent_->stoppingDistance = 0;
  }
  // This needs the shadow point found above.
  LoadShadow(GetRadius() * ShadowScale);
  ShowShadow();
  // Start unpaused and at normal speed, whatever was set before.
  Pause(false);
  SetSpeedRate(1);
}

void MapObjectBattleCharacter::onDestroyed() {
  FreeShadow();
  // The gauge is attached to the map's interface, not to the fighter, so it has to be destroyed
  // separately.
  FreeHpGauge();
}

void MapObjectBattleCharacter::Pause(bool pause) {
  isPaused_ = pause;
  if (animator_) animator_->setEnabled(!pause);
  if (agent_) agent_->setEnabled(!pause);
  for (SkillEffect* effect : object().getAllInChildren<SkillEffect>(true)) effect->setEnabled(!pause);
}

// The animation changes at once. The agent takes on the new rate in the next StartAgent().
void MapObjectBattleCharacter::SetSpeedRate(float speedRate) {
  speedRate_ = speedRate;
  if (animator_) animator_->setFloat(SpeedParameter, speedRate);
}

// The fighter must belong to a group before its lists are requested.
FighterList& MapObjectBattleCharacter::GetAllyList() const {
  return isMonster() ? group_->GetMonsterList() : group_->GetUnitList();
}

FighterList& MapObjectBattleCharacter::GetEnemyList() const {
  return isMonster() ? group_->GetUnitList() : group_->GetMonsterList();
}

std::int32_t MapObjectBattleCharacter::GetStr() const {
  const BuffDebuff* buff = GetBuffDebuff(BuffSort::StrUp);
  // A base strength of 200 with a parameter of 50 gives 150 percent, which is 300.
  return buff ? PercentOf(GetBaseStrength(), buff->Row->GetParameter() + 100) : GetBaseStrength();
}

std::int32_t MapObjectBattleCharacter::GetHpPercent() const {
  // Multiply in 64 bits, because 30,000,000 * 100 doesn't fit in 32. The result is rounded down,
  // so a living fighter with 1 of 300 hit points has 0 percent.
  return GetMaxHp() > 0 ? static_cast<std::int32_t>(std::int64_t{GetHp()} * 100 / GetMaxHp()) : 0;
}

// This doesn't count towards the group's totals. LoseHp() and RestoreHp() record the change as
// well.
void MapObjectBattleCharacter::SetHp(std::int32_t hp) {
  StoreHp(hp);
  UpdateHpGauge(hp);
}

void MapObjectBattleCharacter::IncreaseHp(std::int32_t hp) { SetHp(std::min(GetHp() + hp, GetMaxHp())); }

void MapObjectBattleCharacter::DecreaseHp(std::int32_t hp) { SetHp(std::max(GetHp() - hp, 0)); }

void MapObjectBattleCharacter::TakeDamage(std::int32_t damage) {
  if (GetHp() < 1) return;
  const BuffDebuff* shield = GetBuffDebuff(BuffSort::ReduceDamageWithAggro);
  // With a parameter of 30, the shield turns 100 damage into 70.
  LoseHp(shield ? damage - PercentOf(damage, shield->Row->GetParameter()) : damage);
}

// Calls LoseHp() directly, so that a shield can't reduce the damage.
void MapObjectBattleCharacter::Kill() { LoseHp(GetHp()); }

void MapObjectBattleCharacter::LoseHp(std::int32_t damage) {
  if (IsDead()) return;
  // Record only what was really lost. With 30 hit points left, 50 damage counts as 30.
  const std::int32_t taken = std::min(GetHp(), damage);
  DecreaseHp(taken);
  RecordHpLoss(taken);
  if (GetHp() < 1) SetState(State::Dead);
}

void MapObjectBattleCharacter::TakeHeal(std::int32_t heal, bool /*isRevive*/) {
  if (!IsDead()) RestoreHp(heal);
}

void MapObjectBattleCharacter::RestoreHp(std::int32_t heal) {
  // At 80 of 100 hit points, a heal of 50 restores 20 and is recorded as a loss of -20.
  const std::int32_t healed = std::min(GetMaxHp() - GetHp(), heal);
  IncreaseHp(healed);
  RecordHpLoss(-healed);
}

void MapObjectBattleCharacter::RecordHpLoss(std::int32_t loss) {
  if (group_) (isMonster() ? group_->TotalMonsterHpChange : group_->TotalUnitHpChange) += loss;
}

// Changes only the animation. ChaseTarget() uses this to show a fighter standing while its state
// remains Run.
void MapObjectBattleCharacter::SetAnimatorState(State state) {
  if (animator_) animator_->setInteger(StateParameter, static_cast<int>(state));
}

void MapObjectBattleCharacter::SetState(State state) {
  state_ = state;
  SetAnimatorState(state);
  if (IsActionState(state)) {
    // Stop and turn before the skill starts, because its steps use the fighter's position and
    // direction.
    StopAgent();
    FaceTarget();
    return StartAction();
  }
  switch (state) {
    case State::Intro:
      if (animator_) animator_->speed = 0;
      [[fallthrough]];
    case State::Idle:
      return StopAgent();
    case State::Walk:
      if (!agent_ || !isMonster()) return;
      agent_->stoppingDistance = WalkStoppingDistance;
      return StartAgent(GetWalkSpeed());
    case State::Run:
      if (!agent_) return;
      // Without a target, the agent keeps its previous stopping distance.
      if (const Fighter* target = target_.Get(); target && skill_) agent_->stoppingDistance = GetReachTo(*target);
      return StartAgent(GetRunSpeed());
    case State::Dead:
      // Clean up before OnDied(), so that no routine or buff of the dead fighter is left when it
      // runs.
      StopEverything();
      return OnDied();
    default:
      return;
  }
}

void MapObjectBattleCharacter::StopEverything() {
  // This also stops the cool time, which would have cleared `isInAction_`, so it is cleared here
  // instead.
  stopRoutines(*this);
  RemoveAllBuffDebuff();
  isInAction_ = false;
  StopAgent();
}

void MapObjectBattleCharacter::InvalidateReferences() {
  ++deployment_;
  skill_ = nullptr;
  skillIndex_ = 0;
  target_ = nullptr;
}

void MapObjectBattleCharacter::StopAgent() {
  if (!agent_) return;
  agent_->stop();
  // Detach the agent, so that it doesn't move or turn the fighter while it stands.
  agent_->updatePosition = agent_->updateRotation = false;
}

void MapObjectBattleCharacter::StartAgent(float speed) {
  agent_->speed = speed * speedRate_;
  // The agent was detached while the fighter stood, so first bring it to the fighter's actual
  // position.
  agent_->setNextPosition(object().position());
  agent_->updatePosition = agent_->updateRotation = true;
  // This fails if the agent isn't on the navigation mesh. ReplanPathIfNeeded() then tries again in the next frame.
  if (!agent_->setDestination(destination_)) agent_->resetPath();
  agent_->resume();
}

bool MapObjectBattleCharacter::HasArrived() const {
  // The remaining distance only counts once a complete path has been found.
  return agent_ && !agent_->isPathPending() && agent_->pathStatus() == NavPathStatus::Complete &&
         agent_->remainingDistance() <= agent_->stoppingDistance;
}

void MapObjectBattleCharacter::ReplanPathIfNeeded() {
  if (!agent_ || agent_->isPathPending()) return;
  const NavPathStatus status = agent_->pathStatus();
  // A partial path ends short of the destination. When the fighter reaches that end, it needs a
  // new path.
  const bool isAtADeadEnd = status == NavPathStatus::Partial && agent_->remainingDistance() <= agent_->stoppingDistance;
  if (!agent_->isPathStale() && status != NavPathStatus::Invalid && !isAtADeadEnd) return;
  // If no path can be found, enter the current state again, which restarts the agent for a walking
  // monster or a running fighter.
  if (agent_->isOnNavMesh() &&
      world().service<NavMesh>().findPath(agent_->nextPosition(), destination_, agent_->areaMask, path_))
    agent_->setPath(path_);
  else
    SetState(state_);
}

// Returns whether the fighter can act in this frame. A restriction doesn't prevent that, because
// the fighter can still attack within reach.
bool MapObjectBattleCharacter::UpdateBuffs() {
  ProcessBuffDebuff();
  UpdateShadowPosition();
  return !IsDead() && !GetBuffDebuff(BuffSort::Stun);
}

void MapObjectBattleCharacter::UpdateTarget() {
  if (!isInAction_ || state_ != State::Run) return;
  // `skill_` is set here, because ChooseAction() only begins an action with a target, and
  // SelectSkill() returns a target only together with its skill.
  Fighter* best = FindTarget(*skill_);
  // Keep the current path if the best target is unchanged. If the new target can't be pursued, end
  // the action so that another can be chosen.
  if ((!best || best != target_.Get()) && !SetTarget(best)) isInAction_ = false;
}

void MapObjectBattleCharacter::ChooseAction() {
  if (isInAction_) return;
  const SkillChoice choice = SelectSkill();
  // Set the skill and its index before SetTarget(), which needs them for the reach and for the
  // action state.
  skill_ = choice.Skill;
  skillIndex_ = choice.Index;
  target_ = choice.Target;
  // Check the state again, because SetTarget() can start an action that immediately stuns or kills this fighter.
  isInAction_ = choice.Target && SetTarget(choice.Target) && (state_ == State::Run || IsActionState(state_));
}

bool MapObjectBattleCharacter::SetTarget(Fighter* target) {
  target_ = target;
  if (!target) {
    ReturnToPost();
    return false;
  }
  const float reach = GetReachTo(*target);
  // Compare squares to avoid a square root. A reach of 8 is compared as 64.
  if (GroundDistanceSquared(object().position(), target->object().position()) < reach * reach) {
    SetActionState();
    return true;
  }
  // A restricted fighter can attack within reach, as above, but can't run to a target.
  if (GetBuffDebuff(BuffSort::Restriction)) return false;
  // Set the destination first, because entering Run sends the agent there.
  destination_ = target->object().position();
  SetState(State::Run);
  return true;
}

void MapObjectBattleCharacter::UpdateAction() {
  if (state_ == State::Run) return ChaseTarget();
  if (!IsActionState(state_)) return;
  // Turn in each frame, so that the fighter follows a moving target during its action.
  FaceTarget();
  if (!animator_ || !HasActionEnded(*animator_)) return;
  // The fighter stands idle during the cool time, but `isInAction_` remains true until
  // WaitCoolTime() ends.
  SetState(State::Idle);
  coolTime_ = start(*this, WaitCoolTime());
}

void MapObjectBattleCharacter::ChaseTarget() {
  const Fighter* target = target_.Get();
  if (!target)
    // When a bird joins the battle, it runs a step forward before it has a target.
    return HasArrived() ? SetAnimatorState(State::Idle) : ReplanPathIfNeeded();
  if (!agent_ || agent_->isPathPending()) return;
  // Check the distance to the old destination before following the target. A moving target would otherwise cause a new
  // path request in each frame, and the fighter would never attack.
  const float reach = GetReachTo(*target);
  if (agent_->pathStatus() == NavPathStatus::Complete &&
      GroundDistanceSquared(object().position(), destination_) <= reach * reach)
    return SetActionState();
  const Vec3 goal = target->object().position();
  // The target hasn't moved, so only repair the path if necessary.
  if (goal == destination_) return ReplanPathIfNeeded();
  destination_ = goal;
  agent_->setDestination(goal);
}

void MapObjectBattleCharacter::SetActionState() {
  // Index 0 gives Action1 and index 2 gives Action3, so the index must be from 0 to 4.
  SetState(State{static_cast<std::int32_t>(State::Action1) + skillIndex_});
}

Routine MapObjectBattleCharacter::WaitCoolTime() {
  // A skill without a cool time goes straight on to the lines below.
  if (skill_ && skill_->GetCoolTime() > 0) co_await forSeconds(skill_->GetCoolTime());
  isInAction_ = false;
  ReturnToPost();
}

void MapObjectBattleCharacter::FaceTarget() {
  const Fighter* target = target_.Get();
  // A fighter that targets itself has no direction to turn to.
  if (!target || target == this) return;
  Vec3 angles = toEuler(object().rotation());
  // Replace only the yaw and keep the other two angles.
  angles.y = yawOf(target->object().position() - object().position());
  object().setRotation(fromEuler(angles));
}

float MapObjectBattleCharacter::GetReachTo(const Fighter& target) const {
  // With radii of 1 and 2 and a skill range of 5, the reach is 8. Without a skill, it is just the
  // two radii.
  return GetRadius() + (skill_ ? skill_->GetRange() : 0) + target.GetRadius();
}

bool MapObjectBattleCharacter::IsTargetDead() const {
  const Fighter* target = target_.Get();
  // A target that is gone or has been redeployed counts as dead.
  return !target || target->IsDead();
}

}  // namespace talvora
