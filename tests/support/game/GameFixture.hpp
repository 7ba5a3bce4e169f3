#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <string>

#include "apps/playthrough/runner/Stage.hpp"
#include "tests/support/TestFolder.hpp"

namespace talvora {

// The whole game with its packed content, against servers in this process, on a clock that moves with the frames. For
// what a play-through can't say in its script. A step that can't be done throws, which ends the test as a failure.
//   Enter();  UIShop::Open();  Tap("UIShop/ButtonBuy");  Until("UIShopRewardPopup");  Agree();
class GameFixture : public testing::Test {
 protected:
  static constexpr double Patience = 30;  // seconds of the game

  GameFixture();

  // Through all that the start asks. Prepare the player with Servers() before.
  void Enter();
  // Starts anew, and compares the player whom the server knows with the one that the game held.
  void Agree();

  // `what` is a name, a path or a shown text, as Eyes::findAll takes it.
  void Tap(const std::string& what);
  void Type(const std::string& field, const std::string& text);
  bool IsShown(const std::string& what);
  void Until(const std::string& what);
  void Until(const std::function<bool()>& isMet);
  void Wait(double seconds) { Player().wait(seconds); }

  void Refuse(const std::string& request, int code = 8193);  // once
  void ExpectError(const std::string& part);
  Peers& Servers() { return stage.Servers(); }
  Hands& Player() { return stage.Playing().Player(); }

  const TestFolder folder;
  playthrough::Stage stage;
};

}  // namespace talvora
