/*
 * Plays the sun or moon game through its screen and checks the stake, the payout and what happens
 * when gold or gems are short. Begin() prepares a player and opens the screen; Agree() compares
 * the game with the server in the tests that complete a game.
 */
#include "client/state/player/PlayerState.hpp"
#include "client/ui/commerce/gamble/UIGamble.hpp"
#include "engine/assets/AssetPath.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

// The player is at level 8, where the stake is 130 gold.
class GambleTest : public GameFixture {
 protected:
  void Begin(const std::string& player) {
    Servers().PrepareNextPlayer("like settled\nneighbours quiet\n" + player);
    Enter();
    Tap("Main_Sun_Or_Moon");
    Until("UIGamble/Start");
    Wait(1);
  }
  static void UseAllTries() {
    while (Actions::StartGamble()) {
    }
  }
  // The sprite names are put in lower case before the search, so the text passed in must be in
  // lower case too.
  int CountBars(const std::string& sprite) {
    int count = 0;
    for (const std::string bar : {"Bar1", "Bar2", "Bar3"})
      count +=
          AssetPath::toLower(Player().screenReader().find(bar + "/Side")->get<Image>()->sprite().name).find(sprite) !=
          std::string::npos;
    return count;
  }
};

TEST_F(GambleTest, RequiresTwiceTheStakeInGold) {
  Begin("gold 260\n");
  EXPECT_TRUE(Actions::CanStartGamble());
  Self().SetGoods(Currency::Gold, 259);
  // The gold check comes first: the prompt for 260 appears whether a try is left or not.
  for (const int tries : {1, 0}) {
    Self().SetGambleCount(tries);
    Tap("UIGamble/ButtonChallenge");
    EXPECT_TRUE(IsShown("GoldPopup/260"));
    Tap("GoldPopup/ButtonOk");
  }
}

TEST_F(GambleTest, OnlyTheFirstChoiceCountsAndTheBarsMatchTheGold) {
  Begin("");
  for (int game = 1; game <= 3; ++game) {
    const std::int64_t before = Self().Gold();
    Tap(game == 1 ? "UIGamble/ButtonChallenge" : "UIGamble/ButtonMore");
    Wait(game == 1 ? 5.6 : 0);  // in the first game, the countdown ends just after the tap
    UIGamble::Find()->OnClickSun();
    // This second choice must have no effect; if it counted, the gold would follow the moons and
    // not match the suns below.
    UIGamble::Find()->OnClickMoon();
    Until("UIGamble/Result");
    Wait(0.5);  // until the pictures have moved
    EXPECT_EQ(Self().GetGambleCount(), 5 - game);
    const int suns = CountBars("gamble_sun");
    EXPECT_EQ(CountBars("gamble_moon"), 3 - suns);
    // No sun loses 260 gold and one sun loses 130, while two suns win at least 130 and three at
    // least 260.
    if (suns < 2)
      EXPECT_EQ(Self().Gold() - before, -130 * (2 - suns));
    else
      EXPECT_GE(Self().Gold() - before, 130 * (suns - 1));
  }
  Agree();
}

TEST_F(GambleTest, GameForGemsCountsEvenIfThePlayerLeaves) {
  Begin("");
  UseAllTries();
  Tap("UIGamble/ButtonChallenge");
  Tap("GemPopup/ButtonOk");
  Until([] { return Self().Gem() == 148; });
  EXPECT_NE(Self().Gold(), 12'000);
  EXPECT_FALSE(IsShown("UIGamble/Result"));
  Agree();
}

TEST_F(GambleTest, PromptRemainsOpenIfGemsAreMissing) {
  Begin("gems 1\n");
  UseAllTries();
  Tap("UIGamble/ButtonChallenge");
  Tap("GemPopup/ButtonOk");
  Tap("UICommonPopup/Cancel");
  EXPECT_TRUE(IsShown("GemPopup"));
  EXPECT_EQ(Self().Gem(), 1);
}

}  // namespace
}  // namespace talvora
