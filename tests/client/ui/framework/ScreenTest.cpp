/*
 * Tests the base class of screens through UIStall, a small screen with signals, an answer for its
 * opener, a slow operation and required widgets. The tests open, close, hide, remove and reopen it
 * in awkward orders. They check that each callback comes exactly once, that signals arrive only
 * while it is shown, and that unwanted taps are ignored with a reason in the log.
 */
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "tests/client/ui/framework/UiFixture.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

struct Purse {
  Signal<int> OnChangeGold;
};

class UIStall : public Screen<UIStall, Layer::Popup> {
 public:
  void Init(Action<bool> onClose) { answer_.SetCallback(std::move(onClose)); }
  // The callback names the screen as well as the method, so it can be dropped when the screen is
  // destroyed before the popup is answered.
  void AskToSell() { Popups::ShowCommonPopup(Popups::ButtonType::ConfirmCancel, "Sell?", {this, &UIStall::Sell}); }
  std::string seen;

 private:
  // Runs at each showing, so the subscriptions must end when the screen is hidden, or the second
  // showing would receive every signal twice. Refresh takes no argument, and the amount is dropped
  // for it.
  void OnShown() override {
    Listen(world().service<Purse>().OnChangeGold, &UIStall::Refresh);
    Listen(world().service<Purse>().OnChangeGold, [this](int gold) { seen += std::to_string(gold) + " "; });
  }
  void Refresh() { seen += "gold "; }
  void Sell(Popups::ButtonResult) { seen += "sold "; }
  void OnClickBuy() {
    seen += "buy ";
    // The answer must be set before Close. The opener receives it when the closing ends.
    answer_.Set(true);
    Close();
  }
  Routine OnClickWeigh() {
    // The token lives in the coroutine, so taps are blocked for the whole second, or until the
    // routine is stopped by hiding the screen.
    const auto busy = BlockTaps();
    seen += "weigh ";
    co_await forSeconds(1);
  }

  Ref<Text> TextGold, TextHint;
  // False is what the opener gets when the screen closes in any other way than through OnClickBuy.
  Answer<bool> answer_{*this, false};

  DESCRIBE(FIELDS(TextGold), OPTIONAL_FIELDS(TextHint), OPERATIONS(OnClickBuy, OnClickWeigh))
};

class ScreenTest : public UiFixture {
 protected:
  UIStall& OpenFor(std::string asker) {
    UIStall& stall = UIStall::Open();
    stall.Init([this, asker](bool bought) { answers += asker + (bought ? ":yes " : ":no "); });
    return stall;
  }
  std::string answers;
};

TEST_F(ScreenTest, ReceivesSignalsOnlyWhileShown) {
  Signal<int>& news = app.world().service<Purse>().OnChangeGold;
  UIStall& stall = UIStall::Open();
  // Opening a screen that is already shown must not subscribe it again: signal 1 arrives once, 2
  // is missed while hidden, and 3 arrives after reopening.
  UIStall::Open();
  news(1);
  ui.DeactivateAll();
  news(2);
  UIStall::Open();
  news(3);
  EXPECT_EQ(stall.seen, "gold 1 gold 3 ");
}

TEST_F(ScreenTest, EachCallbackIsCalledOnceHoweverTheScreenCloses) {
  OpenFor("replaced");
  // Setting a new callback answers the old one with no. The buyer's yes waits for the end of the
  // closing.
  OpenFor("buyer").object().send("OnClickBuy");
  EXPECT_EQ(answers, "replaced:no ");
  // Reopening ends the closing at once, which delivers the buyer's yes before the new callback is
  // set. Hiding and removing the screen then each answer their opener with no.
  OpenFor("hidden");  // while the screen is still closing
  Frames(0.5f);
  EXPECT_TRUE(UIStall::Shown());
  ui.DeactivateAll();
  OpenFor("removed");
  ui.RemoveUIObject<UIStall>();
  Frames(0.5f);
  EXPECT_EQ(answers, "replaced:no buyer:yes hidden:no removed:no ");
}

TEST_F(ScreenTest, ACallbackMayOpenTheScreenAgain) {
  UIStall& stall = UIStall::Open();
  // Runs while the closing is being finished. The rest of that work must not hide the reopened
  // screen, leave it shrunk, or answer the callback just set.
  stall.Init([this](bool) { OpenFor("second"); });
  stall.Close();
  Frames(1);
  EXPECT_TRUE(stall.IsShown());
  EXPECT_EQ(stall.object().localScale(), Vec3(1));
  EXPECT_EQ(answers, "");
  stall.object().send("OnClickBuy");
  Frames(0.5f);
  EXPECT_EQ(answers, "second:yes ");
}

TEST_F(ScreenTest, ACallbackMayHideTheScreenFromTheNextCaller) {
  UIStall::Open().Init([this](bool) { ui.DeactivateAll(); });
  // Setting this callback answers the first one, which hides the screen in the middle of the call.
  // The new opener must still get its no, as no later closing would bring it.
  OpenFor("next");
  EXPECT_EQ(answers, "next:no ");
}

TEST_F(ScreenTest, OpeningAClosingScreenCompletesTheClosing) {
  int completed = 0;
  UIStall::Open().Close({.anim = UIAnimationType::SlideUp, .onComplete = [&] { ++completed; }});
  Frames(0.1f);
  // Completes the closing immediately. The abandoned animation must neither call back again nor
  // hide the screen later.
  UIStall::Open();
  EXPECT_EQ(completed, 1);
  Frames(1);
  EXPECT_EQ(completed, 1);
  EXPECT_TRUE(UIStall::Shown());
}

TEST_F(ScreenTest, TapsAreIgnoredDuringASecondTouchAndWhileBusyOrClosing) {
  UIStall& stall = UIStall::Open();
  Frames(0.5f);
  user.press({640, 360}, 2);
  user.tap("OnClickBuy");
  user.release(2);
  Frames(0.1f);
  user.tap("OnClickWeigh");
  user.tap("OnClickBuy");
  // Stops the routine and releases its block, so the next OnClickBuy works. The one after that
  // comes while the screen is closing and is ignored.
  ui.DeactivateAll();  // while OnClickWeigh is running
  UIStall::Open();
  stall.object().send("OnClickBuy");
  stall.object().send("OnClickBuy");
  EXPECT_EQ(stall.seen, "weigh buy ");
}

TEST_F(ScreenTest, TheLogSaysWhyATapIsIgnored) {
  std::string log;
  const auto hear = [&](LogLevel, std::string_view line) { log += std::string(line) + "\n"; };
  const int listener = Log::addListener(hear, LogLevel::Debug);
  const auto expect = [&](const char* reason) {
    EXPECT_NE(log.find(reason), log.npos) << "\"" << reason << "\" is missing:\n" << log;
    // Emptied after each check, so that a reason can't be satisfied by an earlier line.
    log.clear();
  };
  Object& stall = UIStall::Open().object();
  Button& buy = *stall.descendant("OnClickBuy")->get<Button>();
  Frames(0.5f);
  user.press({5, 5}, 2);
  user.tap("OnClickBuy");
  expect("another finger is down");
  user.release(2);
  buy.setInteractable(false);
  user.tap("OnClickBuy");
  expect("it is disabled");
  buy.setInteractable(true);
  auto blocked = ui.BlockTouches();
  Frames(0.5f);
  // Tapped by position, because the dim now covers the button. The log names the source file that
  // asked for the block.
  user.tap(*user.screenReader().centreOf(buy.object()));
  expect("tap on UIDim: it blocks taps for ScreenTest.cpp:");
  blocked.reset();
  user.tap("OnClickWeigh");
  user.tap("OnClickBuy");
  expect("its screen is busy");
  Frames(1.5f);
  user.tap("OnClickBuy");
  stall.send("OnClickWeigh");  // sent directly, because the button is shrinking
  expect("its screen is closing");
  // The listener refers to local variables and must not outlive the test.
  Log::removeListener(listener);
}

// The address sanitizer reports a callback to the destroyed screen.
TEST_F(ScreenTest, APopupDoesntCallADestroyedScreen) {
  UIStall::Open().AskToSell();
  // The popup stays open without its screen. Its button must still close it.
  ui.RemoveUIObject<UIStall>();
  Frames(0.5f);
  user.tap("ConfirmButton");
  Frames(0.5f);
  EXPECT_FALSE(Popups::IsCommonPopupActive());
}

TEST_F(ScreenTest, ATemplateWithoutARequiredWidgetIsReported) {
  const auto original = std::make_shared<Template>(app.world(), "UIStall");
  // The template has neither text. Only TextGold is expected in the log, because TextHint is
  // declared optional.
  original->root().add<RectTransform>();
  original->root().add<UIStall>();
  AssetManager::Instance().AddToDictionary("UI/Common/UIStall", Asset(original));
  ExpectLoggedError("doesn't set UIStall.TextGold");
  UIStall::Open();
}

}  // namespace
}  // namespace talvora
