#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/sdk/platform/KIVOCore.hpp"
#include "client/sdk/platform/KivoNativeBridge.hpp"
#include "peers/platform/LocalPlatform.hpp"
#include "peers/platform/Ticket.hpp"
#include "tests/client/foundation/TestGame.hpp"

namespace talvora {
namespace {

class SignInTest : public TestGame {
 protected:
  LocalPlatform& start() {
    auto made = std::make_unique<LocalPlatform>(begin(), LocalPlatformSettings{.GameServerUrl = "http://game"});
    LocalPlatform& platform = *made;
    KivoNativeBridge::Instance().Connect(std::move(made));
    return platform;
  }
  static KIVOControlManager& game() { return KIVOControlManager::Instance(); }

  // What the sign-in answers within some frames; none when nothing comes.
  std::optional<bool> signIn(KIVOOAuthProviderType provider) {
    std::optional<bool> answer;
    game().Login(provider, [&](bool success) { answer = success; });
    EXPECT_FALSE(answer) << "answered inside the call";
    frames(5);
    return answer;
  }
};

TEST_F(SignInTest, AnIdentityKeepsItsMemberNumberThroughARestart) {
  start();
  ASSERT_TRUE(game().Init());
  EXPECT_EQ(game().GetMemberNo(), -1);
  ASSERT_EQ(signIn(KIVOOAuthProviderType::Guest), true);
  const std::int64_t guest = game().GetMemberNo();
  EXPECT_TRUE(CheckTicket("local platform", guest, game().GetTicket()));
  ASSERT_EQ(signIn(KIVOOAuthProviderType::Google), true);
  EXPECT_NE(game().GetMemberNo(), guest);
  EXPECT_EQ(game().GetServerAddress(), "http://game");

  start();
  EXPECT_FALSE(game().IsLoggedIn());
  ASSERT_EQ(signIn(KIVOOAuthProviderType::Guest), true);
  EXPECT_EQ(game().GetMemberNo(), guest);
}

}  // namespace
}  // namespace talvora
