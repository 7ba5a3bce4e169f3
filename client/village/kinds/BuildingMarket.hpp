#pragma once

#include "client/village/kinds/BuildingWithScreen.hpp"

namespace talvora {

// The entrance to the trade market. A tap opens the current market or a new one, or shows the earnings of a market that
// has just closed.
class BuildingMarket : public BuildingWithScreen {
 public:
  static constexpr std::string_view ScreenName = "UIMarket";

  BuildingMarket() : BuildingWithScreen(ScreenName) {}
  // Shows an exclamation mark if no market is open and the player can still open one, for free or with a ticket.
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
