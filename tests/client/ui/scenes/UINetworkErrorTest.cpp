/*
 * Checks that each network question or error gets its answer once, even when popups follow each
 * other quickly or the game restarts. Errors are raised through the network manager, after the
 * handlers that turn them into popups are connected. Counters and appended strings reveal answers
 * that are missing, doubled or out of order. Half a second of frames between steps lets popups
 * open and close.
 */
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/scenes/UINetworkError.hpp"
#include "tests/client/ui/framework/UiFixture.hpp"

namespace talvora {
namespace {

using UINetworkErrorTest = UiFixture;

TEST_F(UINetworkErrorTest, AStoppedGameRestartsWhateverErrorFollows) {
  ConnectNetworkErrorHandlers();
  int restarts = 0;
  const Connection connection = GameControl::Instance().Restarting.connect([&] { ++restarts; });
  NetworkManager::Instance().OnError(Error::ResponseError, 503);
  EXPECT_TRUE(GameControl::Instance().IsStopped());
  // Starts as true, so that the expected false can just come from the callback.
  bool retried = true;
  NetworkManager::Instance().AskRetry(Error::NoResponse, RetryQuestion([&](bool retry) { retried = retry; }));
  Frames(0.5f);
  // The point is looked up once and tapped twice. The second tap hits the same spot while the
  // popup closes and must not restart the game again.
  const Vec2 cancel = user.waitForTapPoint("ButtonCancel");
  for (int i = 0; i < 2; ++i) user.tap(cancel);
  Frames(0.5f);
  EXPECT_FALSE(retried);
  EXPECT_EQ(restarts, 1);
}

TEST_F(UINetworkErrorTest, AQuestionHiddenByARestartIsAnsweredWithNo) {
  ConnectNetworkErrorHandlers();
  std::string answer;
  NetworkManager::Instance().AskRetry(Error::NoResponse,
                                      RetryQuestion([&](bool retry) { answer += retry ? "yes" : "no"; }));
  // The question is withdrawn without a tap, yet whoever asked must still get an answer.
  ui.DeactivateAll();
  EXPECT_EQ(answer, "no");
}

TEST_F(UINetworkErrorTest, AnAnswerIsKeptIfTheNextErrorAppearsWhileThePopupCloses) {
  ConnectNetworkErrorHandlers();
  std::string answers;
  NetworkManager::Instance().AskRetry(Error::NoResponse,
                                      RetryQuestion([&](bool retry) { answers += retry ? "yes " : "no "; }));
  Frames(0.5f);
  user.tap("ButtonConfirm");
  // No frame runs between the tap and this call, so the new error arrives while the old question
  // is still closing. The "yes" must not be lost or replaced.
  ShowUiNetworkError("Closed for the night", 503, [&] { answers += "read"; });
  Frames(0.5f);
  // Escape closes the second popup, whose callback then adds "read" after the first answer.
  user.key(Key::Escape);
  Frames(0.5f);
  EXPECT_EQ(answers, "yes read");
}

TEST_F(UINetworkErrorTest, AnErrorShownByACallbackStaysOpenBeforeTheRestart) {
  ConnectNetworkErrorHandlers();
  int restarts = 0;
  const Connection connection = GameControl::Instance().Restarting.connect([&] { ++restarts; });
  // Closing the first popup raises a serious error from within its own callback, so a new popup
  // appears while the old one is finishing.
  ShowUiNetworkError("No answer", -1, [] { NetworkManager::Instance().OnError(Error::ResponseError, 503); });
  // The first confirmation just leads to the second error, with no restart. Confirming that one
  // restarts the game.
  for (const int expected : {0, 1}) {
    Frames(0.5f);
    user.tap("ButtonConfirm");
    Frames(0.5f);
    EXPECT_EQ(restarts, expected);
  }
}

}  // namespace
}  // namespace talvora
