#pragma once

#include <map>
#include <memory>
#include <vector>

#include "client/masterdata/Rewards.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "engine/base/Math.hpp"
#include "engine/scene/Ref.hpp"

namespace talvora {

struct Proto_DeployedUnit;

// The monster groups of the current map, their monsters, and the birds that the player has sent against them.
class BattlefieldState {
 public:
  class MapObjectMonster : public Tracked {
   public:
    MapObjectMonster(std::int64_t uniqueId, std::int32_t id, std::int32_t level);

    Masked<std::int64_t> UniqueId;
    Masked<std::int32_t> Id;
    Masked<std::int32_t> Str, MaxHp, Hp;
    Vec3 Position{0};
    Vec3 Rotation{0};  // Euler angles

    std::int32_t Level() const { return level_; }
    // Also updates the strength, and restores all hit points.
    void SetLevel(std::int32_t level);
    void Regen() { Hp = MaxHp; }

   private:
    Masked<std::int32_t> level_;
  };

  class MapObjectMonsterGroup : public Tracked {
   public:
    enum class State : std::int32_t {
      Idle = 0,
      Battle = 1,
      BattleComplete = 2,  // won, but the rewards aren't collected yet
      Regen = 3,
      DungeonRegen = 4,
      Max = 5,
      Min = 0,
    };
    struct BattleReward {
      talvora::RewardType RewardType = RewardType::None;
      Masked<std::int32_t> RewardItemId;
      Masked<std::int32_t> RewardCount;
    };

    MapObjectMonsterGroup(std::int64_t uniqueId, std::int32_t id, std::uint32_t level, State state)
        : uniqueId_(uniqueId), id_(id), level_(level), state_(state) {}

    std::int64_t GetUniqueId() const { return uniqueId_; }
    std::int32_t GetId() const { return id_; }
    std::uint32_t GetLevel() const { return level_; }
    void SetLevel(std::uint32_t level) { level_ = level; }
    // Null if the tables don't have this group at this level.
    RowPtr<MonsterTables::MonsterGroup> MasterDataMonsterGroup() const;

    State GetState() const { return state_; }
    // Also sets the start time of a battle or regeneration to now.
    void SetState(State state);
    // Times are in Unix seconds. An unfinished battle expires an hour after its start.
    void SetBattleStartTime(std::uint64_t time) { battleStartTime_ = time; }
    std::uint64_t GetBattleStartTime() const { return battleStartTime_; }
    std::uint64_t GetBattleRegenTime() const;
    void SetBattleFinishTime(std::uint64_t time) { battleFinishTime_ = time; }
    std::uint64_t GetBattleFinishTime() const { return battleFinishTime_; }
    std::int32_t GetBattleElapsedTime() const;  // duration of the last battle, or of the running one so far, in seconds
    void SetRegenStartTime(std::uint64_t time);
    std::uint64_t GetRegenStartTime() const { return regenStartTime_; }
    std::uint64_t GetRegenFinishTime() const { return regenFinishTime_; }

    // From 1 to 3 stars.
    std::int32_t GetBattleResultRank() const { return battleResultRank_; }
    void SetBattleResultRank(std::int32_t rank) { battleResultRank_ = rank; }
    // Store the stars of a won battle, and determine the rewards. Return false and change nothing if the number of
    // stars is invalid, or if the monster group isn't in the tables.
    [[nodiscard]] bool SetBattleResult(std::int32_t stars, std::int32_t randomRate, std::int32_t randomGold);
    [[nodiscard]] bool SetDungeonBattleResult(std::int32_t stars);
    void InitBattleReward() { battleRewards_.clear(); }
    // Ignores empty rewards.
    void AddBattleReward(RewardType type, std::int32_t itemId, std::int32_t count);
    const std::vector<BattleReward>& GetBattleReward() const { return battleRewards_; }
    Rewards GetSpoils() const;  // the rewards that the player receives
    std::int32_t GetBattleRewardCount() const { return static_cast<std::int32_t>(battleRewards_.size()); }
    // The experience that the result adds to the star bottle.
    std::int32_t GetBattleRewardBottleGoldStar() const;
    // The part of this experience for which the star bottle has room.
    std::int32_t GetReceivableBottleExp() const;
    void ReceiveBattleReward() const;

    // The number of the next bird. Birds are numbered in the order in which they joined the battle.
    std::int32_t GetNextUnitIndex() const { return nextUnitIndex_; }
    void InitNextUnitIndex() { nextUnitIndex_ = 0; }
    void IncreaseNextUnitIndex() { ++nextUnitIndex_; }
    void UpdateNextUnitIndex(std::int32_t unitIndex);

   private:
    Masked<std::int64_t> uniqueId_;
    Masked<std::int32_t> id_;
    Masked<std::uint32_t> level_;
    State state_;
    Masked<std::uint64_t> battleStartTime_, battleFinishTime_, regenStartTime_, regenFinishTime_;
    Masked<std::int32_t> battleResultRank_;
    std::vector<BattleReward> battleRewards_;
    Masked<std::int32_t> nextUnitIndex_;
  };

  // A bird in battle, with the bonus of the cart that brought it.
  class MapObjectUnit : public Tracked {
   public:
    // Sets the level to the player's level for this kind of bird.
    MapObjectUnit(std::int32_t id, std::int32_t index, std::int32_t cartMasterId);
    explicit MapObjectUnit(const Proto_DeployedUnit& record);

    Masked<std::int32_t> Id;
    Masked<std::int32_t> Index;  // within its battle
    Masked<std::int32_t> Level;
    Masked<std::int32_t> Str, MaxHp, Hp;
    Masked<std::int32_t> CartId;  // row id of the cart
    Vec3 Position{0};
    Vec3 Rotation{0};  // Euler angles

   private:
    void SetStats();
  };

  // All records are destroyed when the player leaves the map, so keep a Ref. Adding an id again keeps the existing
  // record. Lookups return null if not found.
  MapObjectMonsterGroup& AddMapObjectMonsterGroup(std::int64_t uniqueId, std::int32_t id, std::uint32_t level,
                                                  MapObjectMonsterGroup::State state);
  MapObjectMonsterGroup* GetMapObjectMonsterGroup(std::int64_t uniqueId) const;
  using MonsterGroups = std::map<std::int64_t, std::unique_ptr<MapObjectMonsterGroup>>;
  const MonsterGroups& GetMapObjectMonsterGroupDictionary() const { return groups_; }
  void RemoveMapObjectMonsterGroup(std::int64_t uniqueId) { groups_.erase(uniqueId); }
  void RemoveAllMonsterGroup() { groups_.clear(); }

  MapObjectMonster& AddMapObjectMonster(std::int64_t groupUniqueId, std::int64_t uniqueId, std::int32_t id,
                                        std::int32_t level);
  MapObjectMonster* GetMapObjectMonster(std::int64_t groupUniqueId, std::int64_t uniqueId) const;
  using Monsters = std::map<std::int64_t, std::unique_ptr<MapObjectMonster>>;
  const Monsters* GetMapObjectMonsterDictionary(std::int64_t groupUniqueId) const;
  void RemoveMapObjectMonsterInMonsterGroup(std::int64_t groupUniqueId) { monsters_.erase(groupUniqueId); }

  // The birds, in the order in which they joined the battle. GetMapObjectUnitList returns null until the first has
  // joined.
  using Units = std::vector<std::unique_ptr<MapObjectUnit>>;
  MapObjectUnit& AddMapObjectUnit(std::int64_t groupUniqueId, MapObjectUnit unit);
  const Units* GetMapObjectUnitList(std::int64_t groupUniqueId) const;
  std::int32_t GetMapObjectUnitCount(std::int64_t groupUniqueId) const;
  void RemoveMapObjectUnits(std::int64_t groupUniqueId);

 protected:
  void ResetBattlefield();

 private:
  MonsterGroups groups_;
  std::map<std::int64_t, Monsters> monsters_;
  std::map<std::int64_t, Units> units_;
};

BattlefieldState& Battlefield();

}  // namespace talvora
