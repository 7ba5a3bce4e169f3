#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <string>

#include "apps/playthrough/runner/Simulation.hpp"
#include "tests/support/TestFolder.hpp"

namespace talvora {

// Runs the whole game with its packed content and local servers. The clock moves with the frames. Use this for tests
// that a play-through's script can't express. If a step fails, it throws, so the test fails.
//   Enter();  UIShop::Open();  Tap("UIShop/ButtonBuy");  Until("UIShopRewardPopup");  Agree();
class GameFixture : public testing::Test {
 protected:
  static constexpr double Patience = 30;  // seconds of game time

  GameFixture();

  // Starts the game and answers all its popups. Call Servers() first to prepare the player.
  void Enter();
  // Restarts the game, and checks that the player's data is the same as before.
  void Agree();

  // `what` is a name, a path or a text on the screen: see Eyes::findAll.
  void Tap(const std::string& what);
  void Type(const std::string& field, const std::string& text);
  bool IsShown(const std::string& what);
  void Until(const std::string& what);
  void Until(const std::function<bool()>& isMet);
  void Wait(double seconds) { Player().wait(seconds); }

  void Refuse(const std::string& request, int code = 8193);  // refuses the next one
  void ExpectError(const std::string& part);
  Peers& Servers() { return simulation.Servers(); }
  InputSimulator& Player() { return simulation.StartedDevice().Player(); }

  const TestFolder folder;
  playthrough::Simulation simulation;
};

}  // namespace talvora
