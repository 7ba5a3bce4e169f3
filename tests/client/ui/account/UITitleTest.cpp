/*
 * Opens a newsfeed and then the title background, and checks that the title has told the feed to
 * hide its contents.
 */
#include "client/ui/account/UITitle.hpp"
#include "client/ui/framework/core/FeatureScreens.hpp"
#include "tests/client/ui/framework/UiFixture.hpp"

namespace talvora {
namespace {

// Draws nothing and records the hide call in a flag.
struct UINewsfeed : Screen<UINewsfeed, Layer::Sub>, INewsfeed {
  void OnCompleteActiveAnimation(UIAnimationMark) override {}
  void HideAllContents() override { showsContents = false; }
  bool showsContents = true;
  DESCRIBE()
};

using UITitleTest = UiFixture;

TEST_F(UITitleTest, NoAdvertisementCoversIt) {
  const UINewsfeed& feed = UINewsfeed::Open();
  UITitleBackground::Open();
  EXPECT_FALSE(feed.showsContents);
}

}  // namespace
}  // namespace talvora
