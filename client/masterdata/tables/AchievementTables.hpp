#pragma once

#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/RowPtr.hpp"

namespace talvora {

class Random;
struct Master_Achievement;
struct Master_Achievements;

// The player's missions: daily, weekly and permanent. Similar missions form a group, from which the player usually gets
// only one at a time.
class AchievementTables {
 public:
  class Achievement {
   public:
    explicit Achievement(const Master_Achievement& row);

    Masked<std::int32_t> Active;
    Masked<std::int32_t> ID;
    MaskedEnum<AchievementType> Type;
    MaskedEnum<AchievementSubType> SubType;
    Masked<std::int32_t> Group;
    std::string Title;
    std::string Desc;
    Masked<std::int32_t> LevelConditionMin;
    Masked<std::int32_t> LevelConditionMax;
    Masked<std::int32_t> Priority;
    Masked<std::int32_t> TargetType;
    Masked<std::int32_t> TargetId;
    Masked<std::int32_t> TargetValue;
    Masked<std::int32_t> Reward1_Type;
    Masked<std::int32_t> Reward1_Id;
    Masked<std::int32_t> Reward1_Count;
    Masked<std::int32_t> Reward2_Type;
    Masked<std::int32_t> Reward2_Id;
    Masked<std::int32_t> Reward2_Count;
    std::string GoogleAchievement;

    // True if the player can receive this mission now.
    bool IsOffered() const;
  };

  void SetAchievementData(const Master_Achievements& table);

  RowPtr<Achievement> GetAchievementData(std::int32_t achievementId) const { return achievements_.Get(achievementId); }
  RowList<Achievement> GetAchievementDataWithType(AchievementType achievementType) const;

  // Draws random missions for the player, and returns their ids. Each call may return different ones.
  std::vector<std::int64_t> GetDailyAchievementDataWithConditions(Random& dice) const;
  std::vector<std::int64_t> GetWeeklyAchievementDataWithConditions(Random& dice) const;
  // Returns the ids of the permanent missions that the player receives now: the lowest id of each group. Skips groups
  // from which the player has a weekly mission.
  std::vector<std::int64_t> GetPermanentlyAchievementDataWithConditions() const;

 private:
  std::vector<std::int64_t> DrawAchievements(AchievementType type, std::int32_t count, Random& dice) const;

  OrderedMap<std::int32_t, RowPtr<Achievement>> achievements_;
};

const AchievementTables& AchievementRows();

}  // namespace talvora
