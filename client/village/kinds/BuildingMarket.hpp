#pragma once

#include "client/village/kinds/BuildingWithScreen.hpp"

namespace talvora {

// The door to the trade market: to the result of the last one, to the one that is open, or to a new one.
class BuildingMarket : public BuildingWithScreen {
 public:
  static constexpr std::string_view ScreenName = "UIMarket";

  BuildingMarket() : BuildingWithScreen(ScreenName) {}
  // Its count is that of the openings which the player can still afford.
  void UpdateExclamationOnOff();

 private:
  void InitMyVillage() override;
  void OnChangeState(Building::State state) override;
  void OnClickMyVillage(Vec2 position) override;
  bool OpenScreen() override;
  Routine OnAnswerEnter(bool isConfirmed);

  DESCRIBE()
};

}  // namespace talvora
