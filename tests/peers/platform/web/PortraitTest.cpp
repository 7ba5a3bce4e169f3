/*
 * Loads pictures through the platform after entering the game, first by member number into the
 * texture cache and then through a profile's own callback. Both arrive later, so the test runs
 * until they do.
 */
#include "client/foundation/assets/WebTextureCache.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/sdk/platform/members/KIVOMyProfile.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

using PortraitTest = GameFixture;

TEST_F(PortraitTest, PicturesComeFromTheLocalServers) {
  Enter();
  KIVOControlManager& platform = KIVOControlManager::Instance();
  platform.LoadProfile({1001});
  Until([] { return WebTextureCache::Instance().GetTexture(1001) != nullptr; });

  std::optional<KIVOResult> result;
  TexturePtr picture;
  const auto load = [&](const KIVOMyProfile& profile) {
    // Without the reset, the second wait would end at once on the first result.
    result.reset();
    profile.LoadMyProfileImage([&](const KIVOResult& ending, TexturePtr texture) {
      result = ending;
      picture = std::move(texture);
    });
    Until([&] { return result.has_value(); });
  };
  load(*platform.MyProfile());
  EXPECT_TRUE(result->IsSuccess());
  EXPECT_NE(picture, nullptr);

  load(KIVOMyProfile());  // an empty profile without a URL
  EXPECT_EQ(result->GetCode(), -1);
  EXPECT_EQ(result->GetMessage(), "Failed to response profile image");
  EXPECT_NE(result->GetDomain(), "");
  // The variable still held the first picture, so null shows that the failure passed no texture.
  EXPECT_EQ(picture, nullptr);
}

}  // namespace
}  // namespace talvora
