/*
 * Runs player accounts, tokens, profiles and migration against a test cloud with two sessions, mia
 * and tom. Says() makes callbacks that note a word and their arguments, and Heard() returns the
 * notes since its last call, joined by semicolons. The expected strings therefore check the
 * results as well as their order.
 */
#include "client/sdk/cloud/identity/IdentityToSessionMigration.hpp"
#include "tests/client/sdk/cloud/TestCloud.hpp"

namespace talvora::Zumbra {
namespace {

using IdentityTest = TestCloud;

TEST_F(IdentityTest, LinkedNetworkSignsInAndIsFound) {
  const auto account = MorvaleAccountNetworkCredentialsBuilder::Create("mia@example.org", "hunter2");
  Player player(*mia), other = tom->GetCurrentPlayer();
  PlayerData data;
  data.SetPublic("name", "Mia");
  data.SetPrivate(TextMap{{"diary", "dear"}});
  player.SetData(data, Says("stored"), Says("failed"));
  player.AddNetwork(account, Says("linked"), Says("failed"));
  player.AddNetwork(DummyNetworkCredentialsBuilder::Create("mia"), Says("linked"), Says("failed"));
  player.AddNetwork(DummyNetworkCredentialsBuilder::Create("mia2"), Says("linked"), Says("failed"));
  other.AddNetwork(account, Says("linked"), Says("failed"));
  // The last two fail for different reasons: Mia already has a dummy network, which gives 2, and
  // Tom asks for an account that is linked to Mia, which gives 1.
  EXPECT_EQ(Heard(), "stored; linked; linked; failed 2; failed 1");
  EXPECT_EQ(Spelled(Player(player).GetNetworks()), "[2=mia,3=mia@example.org]");
  // The password must not appear as plain text in the cloud's file.
  EXPECT_EQ(app().files().read(app().folders().data / "cloud/cloud.json").value().find("hunter2"), std::string::npos);

  tom->FindPlayers(Session::IdType::DummyId, {"mia", "nobody"}, Says("found"), Says("failed"));
  // Others see only the public data, so the diary is missing, and an unknown ID is left out
  // without an error.
  EXPECT_EQ(Heard(), "found [mia=[name=Mia]]");

  Session elsewhere(Parameters());
  elsewhere.Login(MorvaleAccountNetworkCredentialsBuilder::Create("mia@example.org", "guess"), Says("in"),
                  Says("failed"));
  elsewhere.Restore("made up", Says("in"), Says("failed"));
  elsewhere.Login(account, Says("in"), Says("failed"));
  elsewhere.Restore(Says("in"), Says("failed"));
  // In order, these are a wrong password, an unknown token, a login that works and an attempt to
  // restore a session that is already logged in.
  EXPECT_EQ(Heard(), "failed 0; failed 1; in; failed 5");
  EXPECT_EQ(Spelled(elsewhere.GetCurrentPlayer().GetData().GetPrivate()), "[diary=dear]");

  player.RemoveNetwork(NetworkProvider::ProviderDummy, Says("unlinked"), Says("failed"));
  player.RemoveNetwork(NetworkProvider::ProviderDummy, Says("unlinked"), Says("failed"));
  EXPECT_EQ(Heard(), "unlinked; failed 0");
}

TEST_F(IdentityTest, AccessTokensExpireAndAttachedSessionsAskForOne) {
  const AccessToken first = mia->GetAccessToken();
  Session attached(Parameters());
  // An attached session asks this function for its token instead of logging in. The function
  // refers to first, which therefore has to outlive the session's calls.
  attached.Attach([&] { return first.GetToken(); }, Says("failed"));
  EXPECT_EQ(Heard(), "");
  EXPECT_EQ(attached.GetAccountId(), mia->GetAccountId());

  clock->time += std::chrono::hours(2);
  EXPECT_TRUE(first.IsExpired());
  // The function still returns the old token, so the call fails. Updating Mia's session gives her
  // a token that is valid at the new time.
  attached.FindPlayers(Session::IdType::PlayerId, {}, Says("found"), Says("failed"));
  mia->UpdateAccessToken([&](AccessToken token) { Say("expired", token.IsExpired()); }, Says("failed"));
  EXPECT_EQ(Heard(), "failed 0; expired 0");
}

TEST_F(IdentityTest, SessionSharesItsParametersAndProfile) {
  // The session's own GetParams() returns a copy, so this locale is lost. The base class gives
  // access to the shared parameters, where the build ID stays.
  mia->GetParams().SetLocale("copy");
  mia->IdentitySessionBase::GetParams().SetBuildId("view");
  EXPECT_EQ(mia->GetParams().GetLocale(), "");
  EXPECT_EQ(mia->GetParams().GetBuildId(), "view");
  mia->SetProfileField("level", Variant(3));
  mia->SetProfileFields({{"name", Variant("Mia")}, {"pays", Variant(false)}});
  EXPECT_EQ(Session(SessionSharedPtr(mia->SharedPtr())).GetProfileFieldsAsJson(),
            R"({"level":3,"name":"Mia","pays":false})");
}

TEST_F(IdentityTest, OldIdentityCanBeMigratedOnce) {
  cloud().SetSamples(R"({"migratableIdentity": "veteran"})");
  ASSERT_TRUE(IdentityToSessionMigration::HasMigratableIdentity());
  std::unique_ptr<Session> session;
  const auto keep = [&](std::unique_ptr<Session> made) { session = std::move(made); };
  IdentityToSessionMigration migration(Parameters());
  migration.LoginMigratableIdentity(DummyNetworkCredentialsBuilder::Create("stranger"), keep, Says("failed"));
  migration.RestoreMigratableIdentity(keep, Says("failed"));
  migration.RestoreMigratableIdentity(keep, Says("failed"));
  // The stranger's credentials don't match the old identity, and the second restore fails because
  // the first one has used it up. The restore in between only fills session and notes nothing.
  EXPECT_EQ(Heard(), "failed 1; failed 1");
  ASSERT_TRUE(session);
  EXPECT_TRUE(session->GetCurrentPlayer().IsMigrated());
  session->FindPlayers(Session::IdType::DummyId, {"veteran"}, Says("found"), Says("failed"));
  EXPECT_EQ(Heard(), "found [veteran=[]]");
}

TEST_F(IdentityTest, GamesServiceProvidesCredentials) {
  GameCenterNetworkCredentialsBuilder builder;
  builder.Authenticate([&](NetworkCredentials made) { Say(made.GetNetworkProvider()); }, Says("failed"));
  // Set after the first call, so that only the second one fails.
  cloud().SetNextOutcome(Outcome::Fails);
  builder.Authenticate(Says("made"), Says("failed"));
  EXPECT_EQ(Heard(), "1; failed The game service can't be reached.");
}

}  // namespace
}  // namespace talvora::Zumbra
