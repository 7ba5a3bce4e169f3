#pragma once

#include "client/foundation/GameConst.hpp"
#include "client/village/objects/VillageBuilding.hpp"

namespace talvora {

// The star bottle. The fuller it is, the more stars it shows. When it is full, a tap exchanges the experience for a
// reward.
class BuildingStarBottle : public VillageBuilding {
 public:
  static constexpr int MaxStars = GameConst::Village::StarBottleStarCount - 1;
  static int StarsFor(std::int64_t bottleExp, std::int64_t price);  // 0 if there is no price

 private:
  void OnChangeState(Building::State state) override;
  void OnClickMyVillage(Vec2 position) override;
  void UpdateBottle();
  Routine Shoot();

  RoutineHandle shot_;

  DESCRIBE()
};

}  // namespace talvora
