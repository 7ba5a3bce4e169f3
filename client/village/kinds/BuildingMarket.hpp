#pragma once

#include "client/village/kinds/BuildingWithScreen.hpp"

namespace talvora {

// The entrance to the trade market. Opens the last market's result, the current market, or a new market.
class BuildingMarket : public BuildingWithScreen {
 public:
  static constexpr std::string_view ScreenName = "UIMarket";

  BuildingMarket() : BuildingWithScreen(ScreenName) {}
  // Shows an exclamation mark if a reward is waiting or the player can open the market.
  void UpdateExclamationOnOff();

 private:
  void InitMyVillage() override;
  void OnChangeState(Building::State state) override;
  void OnClickMyVillage(Vec2 position) override;
  bool OpenScreen() override;
  Routine OnEnterPopupClosed(bool isConfirmed);

  DESCRIBE()
};

}  // namespace talvora
