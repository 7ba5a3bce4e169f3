/*
 * Describes how a battle skill unfolds, as a chain of rows linked by id. A skill has timed steps,
 * each either a hit or a projectile, and a projectile in turn names the hit it causes and possibly
 * a next projectile. Hits carry the damage or healing and the id of a buff or debuff. Separate
 * rows decide which skill is drawn and whom it targets. Rows offer getters only, apart from the
 * player's buffs, and are shared through RowPtr, so loading a table again replaces rows instead of
 * editing them.
 */
#pragma once

#include <map>
#include <set>

#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/RowPtr.hpp"
#include "engine/base/Math.hpp"

namespace talvora {

// The row constructors and setters take these types by reference, so declarations are enough and
// the protocol headers stay out of this one.
struct Master_Buff;
struct Master_Buffs;
struct Master_SkillBase;
struct Master_SkillBases;
struct Master_SkillBuffDebuff;
struct Master_SkillBuffDebuffs;
struct Master_SkillBullet;
struct Master_SkillBullets;
struct Master_SkillHit;
struct Master_SkillHits;
struct Master_SkillRate;
struct Master_SkillRates;
struct Master_SkillTargetting;
struct Master_SkillTargettings;

// The skills of birds and monsters in battle, and the player's temporary buffs.
class SkillTables {
 public:
  // The point on a character that an effect is attached to.
  enum class Link : std::int32_t { Top = 1, Bottom = 2, Attack = 3, Damage = 4, Shadow = 5, Max = 6, Min = 1 };

  // What happens when a skill lands: the area it covers, the amount of damage or healing, an
  // optional buff or debuff, and the effects to play.
  class SkillHit {
   public:
    // Max is one past the last real value, and Min equals the first one, so valid values run from
    // Min up to but not including Max. The other enums with these two names follow the same
    // pattern.
    enum class RangeType : std::int32_t {
      ActorFanShape = 1,
      ActorRectShape = 2,
      Target = 3,
      TargetCircleShape = 4,
      Ground = 5,
      BattleField = 6,
      Max = 7,
      Min = 1,
    };
    // None is a real value here, so Min is 0 and not 1 as in RangeType.
    enum class DamageHealType : std::int32_t { None = 0, Damage = 1, Heal = 2, Max = 3, Min = 0 };

    explicit SkillHit(const Master_SkillHit& row);

    std::int32_t GetId() const { return id_; }
    RangeType GetRangeType() const { return rangeType_; }
    float GetRangeDegree() const { return rangeDegree_; }
    float GetRangeRadius() const { return rangeRadius_; }
    DamageHealType GetDamageHealType() const { return damageHealType_; }
    std::int32_t GetDamageHealAmount() const { return damageHealAmount_; }
    // Tells whether GetMoreDamageHealAmountRate concerns this unit. The rate is returned without
    // regard to the unit, so the caller has to ask here first.
    bool IsMoreDamageHealAmountUnit(std::int32_t unitId) const;
    std::int32_t GetMoreDamageHealAmountRate() const { return moreDamageHealAmountRate_; }
    DamageHealType GetReflectDamageHealType() const { return reflectDamageHealType_; }
    std::int32_t GetReflectDamageHealAmount() const { return reflectDamageHealAmount_; }
    // The id comes from the row's BuffDebuff column.
    std::int32_t GetBuffId() const { return buffId_; }
    std::int32_t GetEffectNameCount() const { return static_cast<std::int32_t>(effectNames_.size()); }
    const std::string& GetEffectName(std::int32_t index) const { return NameAt(effectNames_, index); }
    Link GetEffectLink() const { return effectLink_; }
    Vec3 GetEffectLinkOffset() const { return effectLinkOffset_; }
    const std::string& GetHitSound() const { return hitSound_; }
    bool IsCameraSwing() const { return isCameraSwing_; }

   private:
    Masked<std::int32_t> id_;
    RangeType rangeType_;
    float rangeDegree_;
    float rangeRadius_;
    DamageHealType damageHealType_;
    Masked<std::int32_t> damageHealAmount_;
    // Parsed from one text column with ids separated by semicolons.
    std::vector<Masked<std::int32_t>> moreDamageHealAmountUnitIds_;
    Masked<std::int32_t> moreDamageHealAmountRate_;
    DamageHealType reflectDamageHealType_;
    Masked<std::int32_t> reflectDamageHealAmount_;
    Masked<std::int32_t> buffId_;
    // One text column can name several effects, separated by semicolons. Their order is the order
    // of the indexes in GetEffectName.
    std::vector<std::string> effectNames_;
    Link effectLink_;
    Vec3 effectLinkOffset_;
    std::string hitSound_;
    bool isCameraSwing_;
  };

  // A projectile in flight. It has no damage of its own: that belongs to the hit named by
  // GetSkillHitId, and the caller looks that row up.
  class SkillProjectile {
   public:
    enum class MoveType : std::int32_t { Fixed = 1, Straight = 2, Curved = 3, Piercing = 4, Max = 5, Min = 1 };
    // How the target of the next projectile is chosen, for a projectile that is followed by
    // another.
    enum class NextTargetSelectType : std::int32_t {
      None = 0,
      SelectClosestTargetExceptPreviousTarget = 1,
      SelectPreviousTarget = 2,
      SelectActor = 3,
      Max = 4,
      Min = 0,
    };

    explicit SkillProjectile(const Master_SkillBullet& row);

    std::int32_t GetId() const { return id_; }
    MoveType GetMoveType() const { return moveType_; }
    float GetSpeed() const { return speed_; }
    float GetDistance() const { return distance_; }
    float GetRadius() const { return radius_; }
    float GetHitApplyTime() const { return hitApplyTime_; }
    std::int32_t GetSkillHitId() const { return skillHitId_; }
    // An id and not a pointer, so a chain of projectiles is followed with one GetSkillProjectile
    // call per link.
    std::int32_t GetNextProjectileId() const { return nextProjectileId_; }
    NextTargetSelectType GetNextTargetSelectType() const { return nextTargetSelectType_; }
    float GetNextTargetRange() const { return nextTargetRange_; }
    std::int32_t GetEffectNameCount() const { return static_cast<std::int32_t>(effectNames_.size()); }
    const std::string& GetEffectName(std::int32_t index) const { return NameAt(effectNames_, index); }
    const std::string& GetFireSound() const { return fireSound_; }

   private:
    Masked<std::int32_t> id_;
    MoveType moveType_;
    float speed_;
    float distance_;
    float radius_;
    float hitApplyTime_;
    Masked<std::int32_t> skillHitId_;
    Masked<std::int32_t> nextProjectileId_;
    NextTargetSelectType nextTargetSelectType_;
    float nextTargetRange_;
    std::vector<std::string> effectNames_;
    std::string fireSound_;
  };

  // The root of the chain: who may be targeted, the range and cooldown, the casting effects, and
  // the steps that follow.
  class Skill {
   public:
    enum class ApplyType : std::int32_t { Target = 1, Ground = 2, NonTarget = 3, Max = 4, Min = 1 };
    enum class TargetType : std::int32_t {
      Self = 1,
      AliveAllyExceptSelf = 2,
      AllAliveAlly = 3,
      AllDeadAlly = 4,
      AllAliveEnemy = 5,
      AllDeadEnemy = 6,
      Max = 7,
      Min = 1,
    };

    explicit Skill(const Master_SkillBase& row);

    std::int32_t GetId() const { return id_; }
    ApplyType GetApplyType() const { return applyType_; }
    TargetType GetTargetType() const { return targetType_; }
    // Taken from the column TargettingID, which has the same name as the key of the target rows.
    // Use it with SkillTables::GetSkillTarget.
    std::int32_t GetSkillTargetId() const { return skillTargetId_; }
    float GetRange() const { return range_; }
    float GetCoolTime() const { return coolTime_; }
    std::int32_t GetCastingEffectCount() const { return static_cast<std::int32_t>(castingEffectNames_.size()); }
    const std::string& GetCastingEffectName(std::int32_t index) const { return NameAt(castingEffectNames_, index); }
    const std::string& GetCastingSound() const { return castingSound_; }
    float GetCastingEffectTime() const { return castingEffectTime_; }
    Link GetCastingEffectLink() const { return castingEffectLink_; }
    Vec3 GetCastingEffectLinkOffset() const { return castingEffectLinkOffset_; }
    // A skill has up to five hits or projectiles. If `index` is out of range, the values are empty or 0.
    std::int32_t GetHitOrProjectileCount() const { return static_cast<std::int32_t>(steps_.size()); }
    // False for a projectile, but also for an index out of range. Compare the index with
    // GetHitOrProjectileCount to tell the two apart.
    bool IsHit(std::int32_t index) const { return StepAt(index).IsHit; }
    std::int32_t GetHitOrProjectileId(std::int32_t index) const { return StepAt(index).Id; }
    float GetHitOrProjectileDelayTime(std::int32_t index) const { return StepAt(index).DelayTime; }
    Vec3 GetHitOrProjectileOffset(std::int32_t index) const { return StepAt(index).Offset; }
    float GetHitOrProjectileDegree(std::int32_t index) const { return StepAt(index).Degree; }
    // Returns the hit with this index. For a projectile, returns the hit that it causes.
    RowPtr<SkillHit> GetSkillHit(std::int32_t index) const;
    const std::string& GetIconResourceName() const { return iconResourceName_; }

   private:
    // The defaults matter: a Step without values is the answer for an index out of range.
    struct Step {
      bool IsHit = false;  // false for a projectile
      Masked<std::int32_t> Id;
      float DelayTime = 0;
      Vec3 Offset{};
      float Degree = 0;
    };
    // `kind` is 1 for a hit and 2 for a projectile. Other kinds are ignored.
    void AddHitOrProjectile(std::int32_t kind, std::int32_t id, float delayTime, const std::string& offset,
                            float degree);
    // Accepts any index, including negative ones, and the reference it returns never dangles while
    // the skill exists. The five accessors above rely on this instead of checking the index
    // themselves.
    const Step& StepAt(std::int32_t index) const;
    Masked<std::int32_t> id_;
    ApplyType applyType_;
    TargetType targetType_;
    Masked<std::int32_t> skillTargetId_;
    float range_;
    float coolTime_;
    std::vector<std::string> castingEffectNames_;
    std::string castingSound_;
    float castingEffectTime_;
    Link castingEffectLink_;
    Vec3 castingEffectLinkOffset_;
    // Holds only the used column groups, in table order. It is filled in the constructor and
    // doesn't change afterwards.
    std::vector<Step> steps_;
    std::string iconResourceName_;
  };

  // A temporary effect on a character in battle. It is separate from Buff below, which has its own
  // table and its own ids.
  class SkillBuffDebuff {
   public:
    // Two ranges share one enum: buffs from 1 to 3 and debuffs from 21 to 24. Each has its own
    // Min, and a Max that is one past its end. A new kind must go inside its range, with the Max
    // moved up.
    enum class Sort : std::int32_t {
      ReduceDamageWithAggro = 1,
      StrUp = 2,
      ClearDebuff = 3,
      BuffMax = 4,
      BuffMin = 1,
      Stun = 21,
      Frozen = 22,
      Restriction = 23,
      PoisonOrBurn = 24,
      DebuffMax = 25,
      DebuffMin = 21,
    };

    explicit SkillBuffDebuff(const Master_SkillBuffDebuff& row);

    std::int32_t GetId() const { return id_; }
    Sort GetSort() const { return sort_; }
    std::int32_t GetSuccessRate() const { return successRate_; }
    float GetParameter() const { return parameter_; }
    float GetDuration() const { return duration_; }
    float GetApplyDelay() const { return applyDelay_; }
    const std::string& GetEffectName() const { return effectName_; }
    Link GetEffectLink() const { return effectLink_; }
    Vec3 GetEffectLinkOffset() const { return effectLinkOffset_; }
    const std::string& GetEffectSoundName() const { return effectSoundName_; }
    bool IsRenewal() const { return isRenewal_; }

    // The upper bound is exclusive. Sort 3 is a buff and 21 is a debuff, while 4 and 10 are
    // neither, so a false result here doesn't imply that isDebuff is true.
    bool isBuff() const { return sort_ >= Sort::BuffMin && sort_ < Sort::BuffMax; }
    bool isDebuff() const { return sort_ >= Sort::DebuffMin && sort_ < Sort::DebuffMax; }

   private:
    Masked<std::int32_t> id_;
    Sort sort_;
    Masked<std::int32_t> successRate_;
    float parameter_;
    float duration_;
    float applyDelay_;
    std::string effectName_;
    Link effectLink_;
    Vec3 effectLinkOffset_;
    std::string effectSoundName_;
    bool isRenewal_;
  };

  // The probability of each of a monster's skills, in percent.
  class SkillRate {
   public:
    explicit SkillRate(const Master_SkillRate& row);

    std::int32_t GetSkillRateCount() const { return static_cast<std::int32_t>(rates_.size()); }
    // Throws std::out_of_range for a bad index, unlike the accessors of Skill, which return
    // default values.
    float GetSkillRate(std::int32_t index) const { return rates_.at(index); }
    // Returns the number of skills if none is drawn: the rates may total less than 100.
    std::int32_t GetRandomSkillIndex(const std::set<std::int32_t>& excludedSkillIndexes) const;

   private:
    // Always five entries, one for each skill column of the row, so positions match the columns
    // even if a rate is 0.
    std::vector<float> rates_;
  };

  // Selects a skill's target. The conditions are tried in order until one of them finds a target.
  class SkillTarget {
   public:
    // The numbers are those of the table's condition columns. A 0 there means that the pair is
    // unused, so it has no name here and never becomes a rule.
    enum class Condition : std::int32_t {
      ClosestDistanceWithErrorRange = 1,
      LowestHp = 2,
      SpecificTier = 3,
      SpecificRole = 4,
      ClosestCharacterAttackingClosestSpecificRoleAlly = 5,
      ClosestCharacterHavingBuff = 6,
      NoneTargetWhenSpecificRoleAllyExist = 7,
      LowestHpExceptHealer = 8,
      Max = 9,
      Min = 1,
    };

    explicit SkillTarget(const Master_SkillTargetting& row);

    std::int32_t GetId() const { return id_; }
    std::int32_t GetConditionCount() const { return static_cast<std::int32_t>(rules_.size()); }
    // The index counts only the used conditions. Stay below GetConditionCount, since at() throws
    // beyond it.
    Condition GetCondition(std::int32_t index) const { return rules_.at(index).Condition; }
    std::int32_t GetParameter(std::int32_t index) const { return rules_.at(index).Parameter; }

   private:
    // Keeps a condition together with its parameter, so that dropping unused pairs can't shift one
    // against the other. The enum is written with its class name because the member is also called
    // Condition.
    struct Rule {
      SkillTarget::Condition Condition;
      Masked<std::int32_t> Parameter;
    };

    Masked<std::int32_t> id_;
    std::vector<Rule> rules_;
  };

  // One of the player's temporary buffs. Unlike the battle rows, its plain values are public
  // members, and only the texts go through functions, because they have to be localised.
  class Buff {
   public:
    explicit Buff(const Master_Buff& row);

    Masked<std::int32_t> Id;
    Masked<std::int32_t> Value01;
    Masked<std::int32_t> Value02;
    BuffType Type;
    // True if the row's Icon column isn't 0. The name of the image is in ResourceName.
    bool IsMark;
    std::string ResourceName;

    std::string DescriptionNormal() const { return LocalisedText(descriptionNormal_); }
    std::string DescriptionLessOneMinute() const { return LocalisedText(descriptionLessOneMinute_); }

   private:
    std::string descriptionNormal_;
    std::string descriptionLessOneMinute_;
  };

  void SetSkillData(const Master_SkillBases& table);
  void SetSkillBuffDebuffData(const Master_SkillBuffDebuffs& table);
  void SetSkillHitData(const Master_SkillHits& table);
  void SetSkillProjectileData(const Master_SkillBullets& table);
  void SetSkillRateData(const Master_SkillRates& table);
  void SetSkillTargetData(const Master_SkillTargettings& table);
  void SetBuffData(const Master_Buffs& table);

  RowPtr<Skill> GetSkill(std::int32_t id) const { return skills_.Get(id); }
  RowPtr<SkillBuffDebuff> GetSkillBuffDebuff(std::int32_t id) const { return skillBuffDebuffs_.Get(id); }
  RowPtr<SkillHit> GetSkillHit(std::int32_t id) const { return skillHits_.Get(id); }
  RowPtr<SkillProjectile> GetSkillProjectile(std::int32_t id) const { return skillProjectiles_.Get(id); }
  RowPtr<SkillTarget> GetSkillTarget(std::int32_t id) const { return skillTargets_.Get(id); }
  // `timeRate` and `hpRate` are the remaining battle time and the monster's remaining hit points, in percent.
  RowPtr<SkillRate> GetSkillRate(std::int32_t rateId, std::int32_t timeRate, std::int32_t hpRate) const;
  // Takes the BuffId of the player's buff table. For an effect from a battle, use
  // GetSkillBuffDebuff.
  RowPtr<Buff> GetBuff(std::int32_t id) const { return buffs_.Get(id); }
  // Returns the map itself and not a copy, so a later SetBuffData changes what the reference
  // shows. Don't hold iterators across a reload.
  const OrderedMap<std::int32_t, RowPtr<Buff>>& BuffDictionary() const { return buffs_; }

  // For debugging: each function visits every row of its table.
  void TestSkill() const;
  void TestSkillBuffDebuff() const;
  void TestSkillHit() const;
  void TestSkillProjectile() const;
  void TestSkillRate() const;

 protected:
  // Protected, so that only a derived class can reset the skill tables.
  void InitSkills();

 private:
  // The maps share ownership of their rows with the callers. A RowPtr taken before a reload still
  // points to the old row, while a new lookup by the same id finds the new one.
  OrderedMap<std::int32_t, RowPtr<Skill>> skills_;
  OrderedMap<std::int32_t, RowPtr<SkillBuffDebuff>> skillBuffDebuffs_;
  OrderedMap<std::int32_t, RowPtr<SkillHit>> skillHits_;
  OrderedMap<std::int32_t, RowPtr<SkillProjectile>> skillProjectiles_;
  OrderedMap<std::int32_t, RowPtr<SkillTarget>> skillTargets_;
  // `skillRates_` has three levels of keys: the rate's id, the remaining battle time, and the monster's remaining hit
  // points. The last two are upper bounds in percent.
  using RatesByHp = std::map<std::int32_t, RowPtr<SkillRate>>;
  // The two inner levels are sorted maps because GetSkillRate searches for the first bound that is
  // large enough. For example, the row for time up to 50 and hit points up to 30 is at
  // [id][50][30].
  OrderedMap<std::int32_t, std::map<std::int32_t, RatesByHp>> skillRates_;
  OrderedMap<std::int32_t, RowPtr<Buff>> buffs_;
};

// Skill::GetSkillHit resolves its ids through this instance, so a skill taken from another
// SkillTables object would still find its hits here.
const SkillTables& SkillRows();

}  // namespace talvora
