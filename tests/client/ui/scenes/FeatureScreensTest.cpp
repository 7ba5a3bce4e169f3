/*
 * Checks the entry points through which shared code opens screens it doesn't know directly: web
 * pages, event buttons, the newsfeed, the loading screen and reward popups. Stub screens take the
 * place of the opened ones and write what they are told into a string. Web pages go through a
 * local platform, whose requests the fixture collects in one line of text. That platform has to be
 * connected, and its service properties loaded, before a page can open.
 */
#include "client/masterdata/MasterData.hpp"
#include "client/masterdata/tables/ScreenTables.hpp"
#include "client/protocol/messages/masterdata/Players.hpp"
#include "client/protocol/messages/masterdata/Quests.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/sdk/platform/bridge/KivoNativeBridge.hpp"
#include "client/ui/framework/core/FeatureScreens.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/framework/core/WebViews.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/scenes/UINetworkError.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "client/ui/scenes/ways/MainUiControls.hpp"
#include "peers/platform/LocalPlatform.hpp"
#include "tests/client/ui/framework/UiFixture.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

using UiType = MainUIControlRow::UiType;

// Stubs for screens in higher-level folders, which record their calls.
struct Told : ScreenBase {
  std::string told;
};

// Keeps the index of the row it was opened for, which shows that the button passed its own row on.
struct UIShopEventPopup : Screen<UIShopEventPopup, Layer::Popup, Told>, IShopEventPopup {
  void Init(RowPtr<MainUIControlRow> row) override { told = "offer " + std::to_string(row->Index); }
  DESCRIBE()
};

// Appends instead of overwriting, so a test can see how often and in which order the newsfeed was
// called.
struct UINewsfeed : Screen<UINewsfeed, Layer::Sub, Told>, INewsfeed {
  void OnCompleteActiveAnimation(UIAnimationMark) override { told += "arrived "; }
  void HideAllContents() override { told += "hide "; }
  DESCRIBE()
};

// Shared by both purchase popups, so that they differ just in their type and a test can tell which
// one was chosen.
struct ToldRewards : Told, IShopRewardPopup {
  void Init(std::string_view message, const Rewards& rewards, Action<>) override {
    told = std::string(message) + " " + std::to_string(rewards.Count());
  }
};
struct UIShopRewardPopup : Screen<UIShopRewardPopup, Layer::Popup, ToldRewards> {
  DESCRIBE()
};
struct UIShopRewardsPopup : Screen<UIShopRewardsPopup, Layer::Popup, ToldRewards> {
  DESCRIBE()
};

struct UIMinimapWhistleRewardPopup : ScreenPart, IWhistleRewardPopup {
  std::string told;
  void Init(const Rewards& rewards, bool, Action<>) override { told = std::to_string(rewards.Count()); }
  DESCRIBE()
};

class FeatureScreensTest : public UiFixture {
 protected:
  // Acts like a tap on an event button. It builds a row with the fixed index 7 and runs the same
  // action that such a row triggers.
  static void Press(UiType type, std::string url = {}) {
    Master_MainUIControl row;
    row.Index = 7;
    row.Type = static_cast<std::int32_t>(type);
    row.URL = std::move(url);
    MainUiControls::ActiveMainUiControl(std::make_shared<MainUIControlRow>(row));
  }
  // Gives the rewards the ids 1 to count, so that no two of them are the same item.
  static Rewards Items(int count) {
    Rewards rewards;
    for (int id = 1; id <= count; ++id) rewards.Append({RewardType::Item, id, 1});
    return rewards;
  }
  LocalPlatform& ConnectPlatform() {
    auto made = std::make_unique<LocalPlatform>(app, LocalPlatformSettings());
    // The reference is taken before the pointer is moved into the bridge, which owns the platform
    // from then on.
    LocalPlatform& platform = *made;
    platform.OnWebView = [this](LocalPlatform::Page page) {
      // Writes a page as its action, a colon and then key=value pairs, each followed by a space. A
      // page without parameters ends at the colon.
      opened += page.action + ":";
      for (const auto& [key, value] : page.parameters) opened += key + "=" + value + " ";
    };
    KivoNativeBridge::Instance().Connect(std::move(made));
    EXPECT_TRUE(KIVOControlManager::Instance().Init());
    return platform;
  }

  std::string opened;
};

TEST_F(FeatureScreensTest, WebPagesOpenOnceThePlatformIsReady) {
  // Asking for a page too early logs an error, which would otherwise count against the test.
  AllowLoggedError("must be called");
  Master_PlayerSettings settings;
  // The address that ShowTermView is expected to open further down.
  settings.Data.emplace_back().InappCancelRight = "https://shop.example/";
  MasterData::Instance().SetPlayerSettingData(settings);
  const LocalPlatform& platform = ConnectPlatform();
  // Neither this page nor the next may open, now or later, because the service properties aren't
  // loaded yet. Both are missing from the expected text.
  Utils::ShowWebView("https://early.example/");
  Utils::LaunchWebView("supports.faq");
  KIVOControlManager::Instance().LoadServiceProperties();
  // Ignored even though the platform is ready, because the address isn't a web address.
  Utils::ShowWebView("file:///etc/passwd");
  Utils::ShowTermView();
  Utils::LaunchWebView("supports.cscenter");
  EXPECT_EQ(opened, "webview:_title=TERM_WITHDRAWAL weburl=https://shop.example/ supports.cscenter:");
  EXPECT_EQ(platform.CountUndeletedObjects(), 0u);
}

TEST_F(FeatureScreensTest, AnEventButtonOpensOnlyWebAddresses) {
  ConnectPlatform();
  KIVOControlManager::Instance().LoadServiceProperties();
  // Writes to the same string as the platform, so the order of web views and browser calls is
  // checked together.
  struct Outside : Tracked, IOutside {
    explicit Outside(std::string& opened) : opened(opened) { SetProvider(*this); }
    void OpenBrowser(const std::string& url) override { opened += "browser:" + url + " "; }
    void OpenAchievements() override { opened += "achievements"; }
    std::string& opened;
  } outside(opened);
  Press(UiType::URLInGame, "https://news.example/");
  Press(UiType::URLInGame, "javascript:alert(1)");
  Press(UiType::URLBrowser, "http://fair.example/");
  Press(UiType::URLBrowser, "file:///etc/passwd");
  // A row of type 9 opens nothing, although its address would be accepted for a web view.
  Press(UiType{9}, "https://news.example/");
  Press(UiType::GoogleAchievement);
  EXPECT_EQ(opened, "webview:weburl=https://news.example/ browser:http://fair.example/ achievements");
}

TEST_F(FeatureScreensTest, AnEventButtonOpensItsOffer) {
  Press(UiType::Popup);
  ASSERT_TRUE(ui.IsUIDimActive("UIShopEventPopup"));
  EXPECT_EQ(ui.FindUI<UIShopEventPopup>()->told, "offer 7");
}

TEST_F(FeatureScreensTest, TheNewsfeedLoadsWhenShownAndHidesForErrorsAndLoading) {
  Press(UiType::Newsfeed);
  const auto* feed = ui.FindUI<UINewsfeed>();
  ASSERT_TRUE(feed);
  // The screen exists at once, but its opening animation hasn't finished, so nothing has been
  // reported yet.
  EXPECT_EQ(feed->told, "");
  Frames(0.6f);
  // The error hides the contents once and the loading screen hides them again, hence two entries
  // in the end.
  ShowUiNetworkError("No answer", -1, {});
  EXPECT_EQ(feed->told, "arrived hide ");
  UILoading::Open();
  EXPECT_EQ(feed->told, "arrived hide hide ");
}

TEST_F(FeatureScreensTest, AStuckLoadingScreenEndsWithAnError) {
  ConnectNetworkErrorHandlers();
  UILoading::Open();
  // The time limit lies between 115 and 125 seconds: no error after the first wait, but one after
  // ten more.
  Frames(115);
  EXPECT_FALSE(UINetworkError::Shown());
  Frames(10);
  EXPECT_TRUE(UINetworkError::Shown());
}

TEST_F(FeatureScreensTest, APurchaseOfMoreThanThreeRewardsIsShownAsAList) {
  Popups::ShowShopRewardPopup("Basket", Items(3));
  // Three rewards still fit the plain popup. The fourth is what switches to the list.
  EXPECT_FALSE(ui.FindUI<UIShopRewardsPopup>());
  Popups::ShowShopRewardPopup("Chest", Items(4));
  ASSERT_TRUE(ui.IsUIDimActive("UIShopRewardPopup") && ui.IsUIDimActive("UIShopRewardsPopup"));
  // The first popup stays open and keeps its own text, so the larger purchase didn't reuse it.
  EXPECT_EQ(ui.FindUI<UIShopRewardPopup>()->told, "Basket 3");
  EXPECT_EQ(ui.FindUI<UIShopRewardsPopup>()->told, "Chest 4");
}

TEST_F(FeatureScreensTest, RecalledGoodsAreShownImmediately) {
  Popups::ShowMinimapWhistleRewardPopup(Items(2));
  // Searched for below the popup layer, because this stub is a ScreenPart and not a screen of its
  // own.
  const auto* popup = ui.LayerRect(UIManager::Layer::Popup).object().getInChildren<UIMinimapWhistleRewardPopup>();
  ASSERT_TRUE(popup);
  EXPECT_EQ(popup->told, "2");
  // No frame has run since the call, so full scale means that there is no opening animation to
  // wait for.
  EXPECT_EQ(popup->object().localScale(), Vec3(1));
  EXPECT_FALSE(ui.IsUIDimActive(popup->object()));
  EXPECT_FALSE(Popups::IsCommonPopupActive());
}

}  // namespace
}  // namespace talvora
