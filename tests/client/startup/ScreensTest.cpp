/*
 * Checks the loading bar and the guest reminder on their own, without starting the whole game. The
 * bar is fed by callbacks that read local variables, so a test changes a variable and runs some
 * frames to move it. The reminder reports through two callbacks, and their order in one list shows
 * which answers were accepted.
 */
#include "client/foundation/time/Timer.hpp"
#include "client/ui/account/UIPopupGuestWarning.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "tests/client/foundation/TestGame.hpp"

namespace talvora {
namespace {

using ScreensTest = TestGame;

TEST_F(ScreensTest, TheLoadingBarIncludesSourcesThatAreAddedLater) {
  Object& screen = world().create("UILoading");
  // The screen stays inactive until Init has run, so the bar doesn't start working without its
  // settings.
  screen.setActive(false);
  UILoading& loading = screen.add<UILoading>();
  std::int32_t done = 50;
  loading.Init(0, 4, false);
  screen.setActive(true);
  loading.AddDelegate([] { return 1.0f; });
  loading.AddDelegate([] { return 100; }, [&] { return done; });
  loading.AddDelegate([&] { return done - 50; }, [] { return 50; });  // a total of 0 counts as no progress
  // The sources give 1, 50 / 100 and 0, which is 1.5. Init announced four sources, so the missing
  // one counts as 0 and the bar shows 1.5 / 4 = 0.375.
  frames(3);
  EXPECT_FLOAT_EQ(loading.Progress(), 1.5f / 4);

  // Now the second source gives 100 / 100 and the third 50 / 50, so with the fourth the sum is 4 /
  // 4. A full bar also lets go of its sources.
  done = 100;
  loading.AddDelegate([] { return 1.0f; });
  frames(5);
  EXPECT_EQ(loading.Progress(), 1);
  EXPECT_EQ(loading.DelegateCount, 0);
}

TEST_F(ScreensTest, TheLoadingBarKeepsItsProgressWhileHidden) {
  Object& screen = world().create("UILoading");
  screen.setActive(false);
  UILoading& loading = screen.add<UILoading>();
  float done = 0.75f;
  loading.Init(0, 1, false);
  loading.AddDelegate([&] { return done; });
  screen.setActive(true);
  frames(3);
  screen.setActive(false);
  done = 0.25f;
  // No frame runs before the check, so it sees the progress that was kept while hidden and not the
  // lower value of the source.
  screen.setActive(true);
  EXPECT_FLOAT_EQ(loading.Progress(), 0.75f);
  done = 0.8f;
  frames(5);
  EXPECT_FLOAT_EQ(loading.Progress(), 0.8f);
}

TEST_F(ScreensTest, TheGuestReminderAcceptsOneAnswerAndStoresTheTime) {
  const Preferences& preferences = app().preferences();
  std::vector<std::string> answers;
  const auto open = [&]() -> UIPopupGuestWarning& {
    auto* popup = UIManager::Instance().ActivateUI<UIPopupGuestWarning>();
    popup->Init([&] { answers.push_back("closed"); }, [&] { answers.push_back("account"); });
    return *popup;
  };
  UIPopupGuestWarning& popup = open();
  popup.OnClickOk();
  // The first click has already answered, so this one must be ignored. Otherwise "closed" would
  // appear twice in the list.
  popup.OnClickDim();
  frames(5);
  EXPECT_FALSE(preferences.has(UIPopupGuestWarning::KeyGuestMappingLastTime));

  // Cancelling stores the time of the reminder, while accepting above stored none.
  open().OnClickCancel();
  frames(5);
  EXPECT_EQ(preferences.getText(UIPopupGuestWarning::KeyGuestMappingLastTime), std::to_string(Timer::GetUnixTime()));
  EXPECT_EQ(answers, (std::vector<std::string>{"account", "closed"}));
}

}  // namespace
}  // namespace talvora
