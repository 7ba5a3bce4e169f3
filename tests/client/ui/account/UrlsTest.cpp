/*
 * Checks the addresses built for web pages against a table of countries and page types. A platform
 * whose country the test can change is connected to the native bridge, and the settings text
 * supplies the base addresses; both have to be in place before an address is requested.
 */
#include "client/sdk/device/GameSettings.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/sdk/platform/bridge/KivoNativeBridge.hpp"
#include "client/sdk/platform/util/KIVOUtil.hpp"
#include "client/ui/account/Urls.hpp"
#include "peers/platform/LocalPlatform.hpp"
#include "tests/client/foundation/TestGame.hpp"

namespace talvora {
namespace {

class Abroad : public LocalPlatform {
 public:
  using LocalPlatform::LocalPlatform;
  // Answers the country query from the field and passes the others on to the local platform.
  std::string Get(PlatformModule module, std::int32_t query, const std::string& message) override {
    const bool isCountry = PlatformEntry(module, query) == KIVOUtil::GetCountryCode.Entry;
    return isCountry ? country : LocalPlatform::Get(module, query, message);
  }
  std::string country;
};

using UrlsTest = TestGame;

TEST_F(UrlsTest, PagesDependOnTheCountryWhichCannotInjectIntoTheAddress) {
  auto made = std::make_unique<Abroad>(begin(), LocalPlatformSettings{.DownloadUrl = "store"});
  Abroad& platform = *made;
  KivoNativeBridge::Instance().Connect(std::move(made));
  ASSERT_TRUE(KIVOControlManager::Instance().Init());
  GameSettings::Instance().Read("portal P\nin-app I\nterms T\ncommunity world\ncommunity-TW taiwan\n");

  using enum Urls::UrlType;
  struct Case {
    const char* country;
    Urls::UrlType type;
    const char* url;
  };
  // HK has no community entry of its own and gets the general one, while TW gets "community-TW".
  // In the last row, & becomes %26, = becomes %3D and the space %20, so the country can't add a
  // parameter.
  for (const auto& [country, type, url] : {
           Case{"HK", GoodReview, "I/goodReview/goodReview.drevik?sno=-1&lang=tw&gameName=10001"},
           Case{"HK", Community, "world"},
           Case{"TW", Community, "taiwan"},
           Case{"KR", PrivacyPolicy, "T/terms/Halvarn/privacy.drevik"},
           Case{"kr", TermsofUse, "T/terms/agreement.drevik?termsType=Halvarn_global_agree&lang=en"},
           Case{"", MarketUrl, "store"},
           Case{"X&sno=7 é", Coupon, "P/coupon/regist.drevik?local=X%26sno%3D7%20%C3%A9&sno=-1"},
       }) {
    platform.country = country;
    EXPECT_EQ(Urls::GetUrl(type), url);
  }
}

}  // namespace
}  // namespace talvora
