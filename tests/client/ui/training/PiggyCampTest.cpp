/*
 * Closes the piggy camp's screens in code while an icon is flying or a press is held, then checks
 * the gold. Both tests start from what SetUp leaves: 1000 gold, the camp open and the gatherers
 * selected. Each one opens the closed screen again to show that it still works.
 */
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "client/ui/training/piggies/UIPiggyLevelUp.hpp"
#include "client/ui/training/piggies/UIPointerElement.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

// The game can close a screen at any time. A player can't, in the middle of an animation or a press, so these tests do
// it in code.
class PiggyCampTest : public GameFixture {
 protected:
  void SetUp() override {
    Servers().PrepareNextPlayer("like new\nlevel 4\ntutorial over\nneighbours quiet\ngold 1000\npiggy Woodcutter 5\n");
    Enter();
    Until("ButtonBuilding");
    OpenCamp();
    Tap("UIPiggyTrainingCamp/Gatherers");
  }
  static void OpenCamp() {
    Destinations::OpenPiggyTrainingCamp(Buildings().GetOwnBuilding(BuildingType::PiggyCamp)->UniqueId);
  }
  static std::int64_t Gold() { return Self().Gold(); }
};

TEST_F(PiggyCampTest, ClosingTheCampDuringAFlightKeepsTheGold) {
  Tap("UIPiggyTrainingCamp/Sell");
  Tap("Sale/PIG_11_Woodcutter/Plus");
  Tap("Sale/Confirm");
  ASSERT_TRUE(IsShown("UIPiggyIcon"));
  // The sale brings 30 gold, so the total must be 1000 + 30 = 1030 at once, although the icon is
  // gone before its flight ends.
  UIManager::Instance().DeactivateUI("UIPiggyTrainingCamp");
  EXPECT_FALSE(IsShown("UIPiggyIcon"));
  EXPECT_EQ(Gold(), 1030);

  OpenCamp();
  Tap("UIPiggyTrainingCamp/Close");
  Until([this] { return !IsShown("UIPiggyTrainingCamp"); });
  Agree();
}

TEST_F(PiggyCampTest, ClosingTheLevelUpStopsFeeding) {
  Tap("UIPiggyTrainingCamp/TrainGatherers");
  PointerEvent press;
  // No release follows, so the press is still held when the screen closes. Feeding has cost 60
  // gold by then; if it went on, the two seconds below would bring the total under 940.
  UIPiggyLevelUp::Find()->object().getInChildren<UIPointerElement>()->onPointerDown(press);
  Wait(0.2);
  UIManager::Instance().DeactivateUI("UIPiggyLevelUp");
  Tap("UIPiggyTrainingCamp/TrainGatherers");
  Wait(2);
  EXPECT_EQ(Gold(), 940);
  Agree();
}

}  // namespace
}  // namespace talvora
