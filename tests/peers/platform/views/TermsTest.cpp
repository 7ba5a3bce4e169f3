/*
 * Asks the player to accept the terms twice and collects the answers: first the agree button is
 * tapped, then the view is removed without a tap.
 */
#include "apps/playthrough/player/InputSimulator.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "peers/platform/views/ConnectLocalPlatform.hpp"
#include "peers/platform/views/UITermsView.hpp"
#include "tests/client/foundation/TestGame.hpp"

namespace talvora {
namespace {

using TermsTest = TestGame;

TEST_F(TermsTest, ClosingTheTermsCountsAsARefusal) {
  ConnectLocalPlatform(begin(), {});
  std::vector<bool> answers;
  const auto ask = [&] {
    KIVOControlManager::Instance().ShowTermsView(true, [&](bool yes) { answers.push_back(yes); });
  };
  ask();
  frames(10);
  // No answer may arrive while the view is merely open.
  EXPECT_TRUE(answers.empty());
  InputSimulator user{world(), [this] { frames(1); }, 0.1f};
  user.tap("ButtonAgree");
  frames(10);
  EXPECT_EQ(answers, std::vector{true});
  EXPECT_FALSE(UIManager::Instance().IsUiActive<UITermsView>());

  ask();
  frames(10);
  // Removing the view must still call the handler, or whoever asked would wait forever. The second
  // answer is false.
  UIManager::Instance().RemoveUIObject<UITermsView>();
  frames(3);
  EXPECT_EQ(answers, (std::vector{true, false}));
}

}  // namespace
}  // namespace talvora
