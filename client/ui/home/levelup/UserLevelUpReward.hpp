#pragma once

#include <cstdint>
#include <vector>

namespace talvora {

// One thing that a level of the player opens.
struct UserLevelUpReward {
  enum class Kind : std::int32_t {
    NewBuilding = 1,
    UpgradeBuilding,  // Value: the building's level
    BuildingLimit,    // Value: how many more he may have
    NewCart,
    NewItem,
    MakeFriend,  // Value: how many more he may have
  };

  Kind Type;
  std::int32_t Id = 0, Value = 0;

  static std::vector<UserLevelUpReward> AllOf(std::int32_t level);
};

}  // namespace talvora
