#pragma once

#include <cstdint>
#include <vector>

namespace talvora {

// Something that a new player level unlocks.
struct UserLevelUpReward {
  enum class Kind : std::int32_t {
    NewBuilding = 1,
    UpgradeBuilding,  // Value: level of the building
    BuildingLimit,    // Value: number of additional buildings
    NewCart,
    NewItem,
    MakeFriend,  // Value: number of additional friends
  };

  Kind Type;
  std::int32_t Id = 0, Value = 0;

  static std::vector<UserLevelUpReward> GetRewardsForLevel(std::int32_t level);
};

}  // namespace talvora
