#pragma once

#include <array>
#include <string_view>

#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/RowPtr.hpp"

namespace talvora {

class Object;
struct Master_Monster;
struct Master_MonsterGroup;
struct Master_MonsterGroupDrop;
struct Master_MonsterGroupDrops;
struct Master_MonsterGroups;
struct Master_Monsters;

// The monsters on maps and in dungeons, their groups, and their drops.
class MonsterTables {
 public:
  class Monster {
   public:
    explicit Monster(const Master_Monster& row);

    std::int32_t GetId() const { return id_; }
    std::string GetName() const { return LocalisedText(name_); }
    const std::string& GetNameTextKey() const { return name_; }
    const std::string& GetResourceName() const { return resourceName_; }
    FighterRole GetRole() const { return role_; }
    FighterTier GetTier() const { return tier_; }
    std::int32_t GetStr() const { return str_; }
    std::int32_t GetHp() const { return hp_; }
    std::int32_t GetWalkSpeed() const { return walkSpeed_; }
    std::int32_t GetRunSpeed() const { return runSpeed_; }
    std::int32_t GetStrFactor() const { return strFactor_; }
    std::int32_t GetHpFactor() const { return hpFactor_; }
    std::int32_t GetRecoveryPerSecond() const { return recoveryPerSecond_; }
    std::int32_t GetSkillRateId() const { return skillRateId_; }
    std::int32_t GetSkillCount() const { return static_cast<std::int32_t>(skillIds_.size()); }
    std::int32_t GetSkillId(std::int32_t index) const { return skillIds_.at(index); }
    float GetShadowScale() const { return shadowScale_; }
    const std::string& GetShadowCenter() const { return shadowCenter_; }
    const std::vector<std::int32_t>& GetRegistanceList() const { return resistances_; }
    bool CheckResistance(std::int32_t buffDebuffId) const;
    std::int32_t GetRewardExp() const { return rewardExp_; }

   private:
    Masked<std::int32_t> id_;
    std::string name_;
    std::string resourceName_;
    FighterRole role_;
    FighterTier tier_;
    Masked<std::int32_t> str_;
    Masked<std::int32_t> hp_;
    Masked<std::int32_t> walkSpeed_;
    Masked<std::int32_t> runSpeed_;
    Masked<std::int32_t> strFactor_;
    Masked<std::int32_t> hpFactor_;
    Masked<std::int32_t> recoveryPerSecond_;
    Masked<std::int32_t> skillRateId_;
    std::vector<Masked<std::int32_t>> skillIds_;
    float shadowScale_;
    std::string shadowCenter_;
    std::vector<std::int32_t> resistances_;
    Masked<std::int32_t> rewardExp_;
  };

  // A group of monsters, for a range of player levels.
  class MonsterGroup {
   public:
    enum class Sort : std::int32_t {
      Normal = 1,
      Single = 2,
      MapMiddleBoss = 3,
      MapFinalBoss = 4,
      DungeonBoss = 5,
      ObstacleDealerRangeDealer = 6,
      ObstacleRangeDealer = 7,
      Max = 8,
      Min = 1,
    };
    static constexpr std::int32_t MaxBattleResultRank = 3;
    // Seconds after which an unfinished battle counts as over.
    static constexpr std::int32_t BattleStateRegenSecondTime = 3600;

    explicit MonsterGroup(const Master_MonsterGroup& row);

    std::int32_t GetId() const { return id_; }
    Sort GetSort() const { return sort_; }
    std::int32_t GetPlayerLevelMin() const { return playerLevelMin_; }
    std::int32_t GetPlayerLevelMax() const { return playerLevelMax_; }
    std::int32_t GetMonsterIdCount() const { return static_cast<std::int32_t>(monsterIds_.size()); }
    std::int32_t GetMonsterId(std::int32_t index) const;  // 0 if the index is out of range
    // A victory within these times, in seconds, earns two or three stars.
    std::int32_t GetRank2SecondTimeLimit() const { return rankTimeLimits_[0]; }
    std::int32_t GetRank3SecondTimeLimit() const { return rankTimeLimits_[1]; }
    // `index` is the number of stars minus 1.
    std::int32_t GetRewardDropId(std::int32_t index) const { return rewardDropIds_.at(index); }
    std::int32_t GetRank1Exp() const { return rankExps_[0]; }
    std::int32_t GetRank2Exp() const { return rankExps_[1]; }
    std::int32_t GetRank3Exp() const { return rankExps_[2]; }
    std::int32_t GetRegenSecondsTime() const { return regenSecondsTime_; }
    std::int32_t GetRange() const { return range_; }
    std::int32_t GetCollider() const { return collider_; }
    std::int32_t GetIconDistance() const { return iconDistance_; }
    std::int32_t GetPrisonType() const { return prisonType_; }
    std::string GetName() const { return LocalisedText(name_); }
    const std::string& GetNameTextKey() const { return name_; }
    const std::string& GetResourceName() const { return resourceName_; }

    // Returns the group's strength, which grows with the player's level.
    std::int32_t GetBattlePower() const;

   private:
    Masked<std::int32_t> id_;
    Sort sort_;
    Masked<std::int32_t> playerLevelMin_;
    Masked<std::int32_t> playerLevelMax_;
    std::vector<Masked<std::int32_t>> monsterIds_;
    std::array<Masked<std::int32_t>, 2> rankTimeLimits_;
    std::array<Masked<std::int32_t>, 3> rewardDropIds_;
    std::array<Masked<std::int32_t>, 3> rankExps_;
    Masked<std::int32_t> regenSecondsTime_;
    Masked<std::int32_t> range_;
    Masked<std::int32_t> collider_;
    Masked<std::int32_t> iconDistance_;
    Masked<std::int32_t> prisonType_;
    std::string name_;
    std::string resourceName_;
  };

  // One of the possible drops of a defeated group.
  class MonsterGroupDrop {
   public:
    explicit MonsterGroupDrop(const Master_MonsterGroupDrop& row);

    std::int32_t GetId() const { return id_; }
    std::int32_t GetRate() const { return rate_; }  // weight among the drops with the same id
    std::int32_t GetRewardTypeCount() const { return static_cast<std::int32_t>(rewards_.size()); }
    // If the index is out of range, the reward is empty.
    RewardType GetRewardType(std::int32_t index) const { return RewardAt(index).Type; }
    std::int32_t GetRewardItemId(std::int32_t index) const { return RewardAt(index).ItemId; }
    std::int32_t GetRewardCount(std::int32_t index) const { return RewardAt(index).Count; }

   private:
    struct Reward {
      RewardType Type;
      Masked<std::int32_t> ItemId, Count;
    };
    void AddReward(std::int32_t rewardType, std::int32_t rewardItemId, std::int32_t rewardCount);
    Reward RewardAt(std::int32_t index) const;

    Masked<std::int32_t> id_;
    Masked<std::int32_t> rate_;
    std::vector<Reward> rewards_;
  };

  void SetMonsterData(const Master_Monsters& table);
  // Call SetMonsterData first, because groups skip monsters that aren't in the table.
  void SetMonsterGroupData(const Master_MonsterGroups& table);
  void SetMonsterGroupDropData(const Master_MonsterGroupDrops& table);

  RowPtr<Monster> GetMonster(std::int32_t id) const { return monsters_.Get(id); }
  RowPtr<MonsterGroup> GetMonsterGroup(std::int32_t id, std::uint32_t playerLevel) const;
  // `rate` is the random number that the server has drawn.
  RowPtr<MonsterGroupDrop> GetMonsterGroupDrop(std::int32_t id, std::int32_t rate) const;

  // Finds the part of a model that the shadow is attached to. Searches the direct children first. Null if not found.
  static Object* FindShadowTransform(const Object& model, std::string_view name);

  // For debugging. TestMonster instantiates each monster's model, to find missing ones.
  void TestMonster() const;
  void TestMonsterGroupDrop() const;

 protected:
  void InitMonsters();

 private:
  OrderedMap<std::int32_t, RowPtr<Monster>> monsters_;
  OrderedMap<std::int32_t, RowList<MonsterGroup>> monsterGroups_;
  OrderedMap<std::int32_t, RowList<MonsterGroupDrop>> monsterGroupDrops_;
};

const MonsterTables& MonsterRows();

}  // namespace talvora
