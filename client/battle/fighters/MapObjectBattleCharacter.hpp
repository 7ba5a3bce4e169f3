#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/battle/fighters/skills/SkillEffect.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "client/ui/home/markers/UIMapHpGauge.hpp"
#include "engine/anim/Animator.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/nav/NavAgent.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

class FighterGroup;
class MapObjectBattleCharacter;

using Fighter = MapObjectBattleCharacter;
using FighterList = std::vector<Ref<Fighter>>;

// A reference to a fighter. Becomes null when the fighter returns to the pool, even if its object is reused.
class FighterRef {
 public:
  FighterRef(Fighter* fighter = nullptr);
  Fighter* Get() const;

 private:
  Ref<Fighter> fighter_;
  std::uint32_t deployment_ = 0;
};

// Base class of birds and monsters. A fighter chooses a skill and a target, runs until the target is within reach,
// performs the skill, and waits for the skill's cool time. Hit points and strength are stored in the player's state.
class MapObjectBattleCharacter : public Component {
 public:
  // Values of the animator's parameter "State".
  enum class State : std::int32_t {
    Idle = 0,
    Walk = 1,
    Run = 2,
    Action1 = 3,  // the first skill
    Action2 = 4,
    Action3 = 5,
    Action4 = 6,
    Action5 = 7,
    Dead = 8,
    Active_UI = 9,
    Drag_UI = 10,
    Intro = 11,
    Max = 12,
    Min = 0,
  };
  using Tier = FighterTier;
  using Role = FighterRole;
  using Skill = SkillTables::Skill;
  using BuffSort = SkillTables::SkillBuffDebuff::Sort;

  // Times refer to the game's clock, Timer.
  struct BuffDebuff {
    RowPtr<SkillTables::SkillBuffDebuff> Row;
    DateTime AppliedTime;  // start of the buff, or time of its last tick
    DateTime FinishTime;
    Masked<std::int32_t> Str;  // strength of the fighter that caused the buff
    BorrowedEffect Effect;
  };
  struct SkillChoice {
    RowPtr<MapObjectBattleCharacter::Skill> Skill;
    Fighter* Target = nullptr;  // null if the fighter can't act
    std::int32_t Index = -1;
  };

  State GetState() const { return state_; }
  void SetState(State state);
  bool IsDead() const { return state_ == State::Dead; }
  bool IsDiying() const { return isDying_; }

  virtual bool isMonster() const { return true; }
  virtual std::int32_t GetId() const { return 0; }
  virtual std::string GetName() const { return {}; }
  virtual Tier GetTier() const { return Tier::Max; }
  virtual Role GetRole() const { return Role::Max; }
  virtual std::int32_t GetLevel() const { return 1; }
  virtual float GetWalkSpeed() const { return 0; }
  virtual float GetRunSpeed() const { return 0; }
  virtual std::int32_t GetSkillRateId() const { return 1; }
  virtual std::int32_t GetSkillCount() const { return 0; }
  virtual std::int32_t GetSkillId(std::int32_t /*index*/) const { return 0; }
  virtual bool CheckResistance(BuffSort) const { return false; }
  std::int32_t GetStr() const;  // strength, including buffs
  float GetRadius() const { return agent_ ? agent_->radius : 0; }
  float GetHeight() const { return agent_ ? agent_->height : 0; }
  // Returns one of the model's attachment points, such as its top. Null if the model doesn't have it.
  Object* GetLink(SkillTables::Link link) const;

  virtual std::int32_t GetHp() const { return 0; }
  virtual std::int32_t GetMaxHp() const { return 0; }
  std::int32_t GetHpPercent() const;
  void InitHp() { SetHp(GetMaxHp()); }
  void SetHp(std::int32_t hp);
  void IncreaseHp(std::int32_t hp);
  void DecreaseHp(std::int32_t hp);
  void TakeDamage(std::int32_t damage);
  virtual void TakeHeal(std::int32_t heal, bool isRevive);
  // Kills the fighter, even if a buff reduces damage.
  void Kill();

  virtual void Disappear() {}
  void Pause(bool pause);
  void SetSpeedRate(float speedRate);

  FighterList& GetAllyList() const;
  FighterList& GetEnemyList() const;
  Fighter* GetSkillTargetMapObjectBattleCharacter() const { return target_.Get(); }
  bool IsTargetDead() const;
  SkillChoice SelectSkill();
  Fighter* FindTarget(const Skill& skill);
  // Performs the skill if the target is within reach, or else runs towards it. Returns false if the fighter can do
  // neither.
  bool SetTarget(Fighter* target);

  // Applies a hit to the target, or to all fighters in the hit's area. `degree` is the direction of a fan or rectangle,
  // and `groundTargetPosition` the centre of an area on the ground.
  void ActionHit(std::int32_t skillId, std::int32_t skillHitId, float degree, Fighter* target,
                 Vec3 groundTargetPosition);
  // `degree` and `offset` are relative to the fighter.
  void ActionFireProjectile(std::int32_t skillId, std::int32_t skillProjectileId, float degree, Vec3 offset,
                            Fighter* target);

  const BuffDebuff* GetBuffDebuff(BuffSort sort) const;
  // `str` is the strength of the fighter that causes the buff.
  void AddBuffDebuff(std::int32_t buffDebuffId, std::int32_t str);
  void RemoveBuffDebuff(BuffSort sort);
  void RemoveAllDebuff();
  void RemoveAllBuffDebuff();

  void ShowShadow();
  void HideShadow();
  // The gauge is hidden at first. These functions do nothing if the fighter has no gauge.
  void AlignHpGauge();
  void ShowHpGauge();
  void HideHpGauge();

  void onDestroyed() override;

 protected:
  // Finds the model's parts, stores the current position as the initial position, and adds a shadow.
  void Init(const std::string& shadowCenterName);
  void LoadHpGauge(UIMapHpGauge::Sort sort);
  float GetOverlayHeight() const;  // height of the gauge and the name above the fighter's feet

  virtual std::int32_t GetBaseStrength() const { return 0; }
  virtual void StoreHp(std::int32_t /*hp*/) {}
  virtual void ResistBuffDebuff(BuffSort) {}
  // Called when the fighter has lost its target, or its cool time is over.
  virtual void ReturnToPost() { SetState(State::Idle); }
  // Called when a stun or restriction no longer keeps the fighter from walking.
  virtual void OnStunEnded() { SetState(State::Idle); }
  virtual void OnDied() {}

  // Call these each frame, in this order. If UpdateBuffs() returns false, the fighter can't act, so skip the others.
  bool UpdateBuffs();
  void UpdateTarget();
  void ChooseAction();
  void UpdateAction();

  void RestoreHp(std::int32_t heal);
  // Ends the action, the cool time and all buffs, and stops the fighter.
  void StopEverything();
  void StopAgent();
  void SetAnimatorState(State state);  // plays the state's animation without changing the state
  bool HasArrived() const;
  // Plans a new path if the current path doesn't lead to the destination.
  void ReplanPathIfNeeded();
  // Invalidates all FighterRefs to this fighter, and clears its own target.
  void InvalidateReferences();
  void ReturnSkillEffectsToPool();

  State state_ = State::Idle;
  bool isDying_ = false;
  bool isPaused_ = false;
  bool isInAction_ = false;  // true from choosing a target until the cool time is over
  Ref<FighterGroup> group_;
  Ref<NavAgent> agent_;
  Ref<Animator> animator_;
  Vec3 initialPosition_{0};
  Quat initialRotation_{1, 0, 0, 0};
  Vec3 destination_{0};

 private:
  friend class FighterRef;

  void StartAgent(float speed);
  void ChaseTarget();
  void FaceTarget();
  float GetReachTo(const Fighter& target) const;
  void SetActionState();
  void StartAction();
  Routine Action(RowPtr<Skill> skill, FighterRef target);
  Routine WaitCoolTime();
  void LoseHp(std::int32_t damage);
  void RecordHpLoss(std::int32_t loss);

  void ProcessBuffDebuff();
  void ApplyImmediateEffect(const SkillTables::SkillBuffDebuff& row, std::int32_t str);

  void LoadShadow(float scale);
  void UpdateShadowPosition();
  void FreeShadow();
  void UpdateHpGauge(std::int32_t hp);
  void FreeHpGauge();

  std::uint32_t deployment_ = 0;
  float speedRate_ = 1;
  NavPath path_;
  RoutineHandle coolTime_;

  RowPtr<Skill> skill_;
  std::int32_t skillIndex_ = 0;
  FighterRef target_;
  // The probabilities of the fighter's skills, cached for these percentages of remaining time and hit points.
  RowPtr<SkillTables::SkillRate> skillRate_;
  std::int32_t timeRate_ = 0, hpRate_ = 0;
  std::vector<Fighter*> candidates_;  // reused buffer

  std::vector<BuffDebuff> buffDebuffs_;  // oldest first, at most one of each BuffSort

  Ref<Object> topPoint_, bottomPoint_, attackPoint_, damagePoint_, shadowPoint_;
  Ref<Object> shadow_;
  Ref<UIMapHpGauge> hpGauge_;
};

}  // namespace talvora
