/*
 * Runs the platform's calls for accounts, payments, profiles, rankings and achievements against a
 * LocalPlatform and compares the results. A scenario signs members in one after the other, and As
 * and Start replace the platform, so what a later member sees must have come from stored data. For
 * the same reason, handlers such as OnDialog are set after the start they are meant for. Callbacks
 * run while frames pass, which Code and Get take care of, so results of direct calls are checked
 * after one of these. Time stands still unless a test moves the clock.
 */
#include "client/sdk/platform/core/KIVOCore.hpp"
#include "client/sdk/platform/games/KIVOAchievement.hpp"
#include "client/sdk/platform/games/KIVOGame.hpp"
#include "client/sdk/platform/games/KIVOGameLog.hpp"
#include "client/sdk/platform/games/KIVORanking.hpp"
#include "client/sdk/platform/members/KIVOMyProfile.hpp"
#include "client/sdk/platform/store/InAppItems.hpp"
#include "client/sdk/platform/store/KIVOPayment.hpp"
#include "peers/platform/tickets/Ticket.hpp"
#include "tests/peers/platform/PlatformTest.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

using MemberTest = PlatformTest;
// Sold as a product, and also accepted as a code by Redeem.
const std::string Pinch = "talvora.gem_pinch";

// The guest's number can be recovered from several files. Each round damages a different set of
// them, until nothing is left and the player has to be asked.
TEST_F(MemberTest, AGuestSurvivesDamagedFilesAndIsAskedIfNothingIsLeft) {
  ExpectLoggedError("damaged");
  const auto halve = [&](std::initializer_list<const char*> names) {
    // The path is taken while the app still runs. The files are damaged after end(), so that the
    // running app can't write them again.
    const Path data = app().folders().data;
    end();
    Files files;
    for (const std::string& file : files.list(data)) {
      const bool isNamed = std::ranges::any_of(names, [&](std::string_view name) {
        // A name with a star matches as a prefix, any other name must match fully. So
        // "platform-accounts" spares files with longer names, while "platform-accounts*" includes
        // them.
        return name.ends_with('*') ? file.starts_with(name.substr(0, name.size() - 1)) : file == name;
      });
      // Half a file still exists but can't be read as a whole, which is harder to notice than a
      // missing one. A file of 101 bytes keeps 50.
      if (isNamed) files.truncate(data / file, *files.size(data / file) / 2);
    }
    Start();
  };
  Start();
  const std::int64_t guest = SignIn(KIVOOAuthProviderType::Guest);
  for (const auto& names : {std::initializer_list<const char*>{"preferences*"},
                            {"platform-accounts", "preferences*", "platform-directory"}}) {
    halve(names);
    EXPECT_EQ(SignIn(KIVOOAuthProviderType::Guest), guest) << *names.begin();
  }

  // Both prefixes together leave no usable trace of the guest, neither in the accounts nor in the
  // directory.
  halve({"platform-*", "preferences*"});
  std::vector<std::string> asked;
  platform->OnDialog = [&](const LocalPlatform::Dialog& dialog, auto answer) {
    asked.push_back(dialog.subject);
    // The first question is declined and the second accepted. The third sign-in finds the new
    // guest, so it must not ask, and the list stays at two entries.
    answer(asked.size() > 1);
  };
  EXPECT_EQ(SignIn(KIVOOAuthProviderType::Guest), -1) << "the player declined";
  const std::int64_t anew = SignIn(KIVOOAuthProviderType::Guest);
  EXPECT_EQ(SignIn(KIVOOAuthProviderType::Guest), anew);
  EXPECT_EQ(asked, (std::vector<std::string>{"GUEST_LOST", "GUEST_LOST"}));

  // The directory is intact this time, so the number can still be looked up there.
  halve({"platform-accounts*"});
  EXPECT_EQ(SignIn(KIVOOAuthProviderType::Guest), anew) << "found by the device's id";
}

TEST_F(MemberTest, DeletingAnAccountAffectsOnlyThatMember) {
  using enum KIVOOAuthProviderType;
  // Gives each phone its own folder but the same directory file. Both phones thus know the same
  // members, while a guest account stays tied to its phone.
  const auto on = [&](const char* name, KIVOOAuthProviderType provider) {
    phone = name;
    Start({.DirectoryFile = folder.path / "shared"});
    return SignIn(provider);
  };
  const std::int64_t leaving = on("hers", Guest);
  // Her guest account is linked to Google so that his phone can reach it below.
  Game().RequestMappingToAccount(KIVOMappingType::Google, false, {});
  const auto transferKey = Get<std::string>(CoreFunction::LoadTransferKey);
  const std::int64_t staying = on("his", Guest);
  // Stops the test if Google leads to someone else, because the next call would then delete the
  // wrong member.
  ASSERT_EQ(SignIn(Google), leaving);
  Game().WithdrawAccount();
  frames(3);

  // The key was loaded before the deletion and must not bring the account back.
  EXPECT_EQ(Code(CoreFunction::TransferAccount, transferKey), KIVO_RESULT_CODE_CANNOT_FOUND_ACCOUNT);
  EXPECT_EQ(on("his", Guest), staying) << "his phone does not use her guest account";
  // Her phone has to forget the deleted guest. The new number differs from both others, so no
  // number is used twice.
  const std::int64_t anew = on("hers", Guest);
  EXPECT_NE(anew, leaving);
  EXPECT_NE(anew, staying);
}

TEST_F(MemberTest, PaidItemsWaitUntilTheirDeliveryIsFinished) {
  // The declarations run from left to right, so Ann is the one who is signed in afterwards.
  const std::int64_t bob = As("Bob"), ann = As("Ann");
  std::string offer;
  // The player declines the purchase. The dialog has to name the product, and no delivery may
  // result, which shows as transaction 0.
  platform->OnDialog = [&](const LocalPlatform::Dialog& dialog, auto answer) {
    offer = dialog.values.at(0), answer(false);
  };
  EXPECT_EQ(Code(KIVOPayment::Purchase, Pinch), 0x80008);
  EXPECT_EQ(offer, Pinch);
  EXPECT_EQ(Get<KIVOItemDelivery>(KIVOPayment::RequestItemDelivery).TransactionId, 0);
  // Without a handler, the purchases below go through unasked.
  platform->OnDialog = nullptr;
  EXPECT_EQ(Code(KIVOPayment::Purchase, "nothing"), 0x80002);
  EXPECT_EQ(Code(KIVOPayment::PurchaseAsGift, Pinch, bob), Done);
  EXPECT_EQ(Code(KIVOPayment::Purchase, "talvora.club"), Done);
  // The gift costs 99 and the club 299, which leaves 99,602. The declined purchase and the unknown
  // product cost nothing.
  EXPECT_EQ(Get<std::int64_t>(KIVOPayment::RequestAvailableAmount, ""), 100'000 - 99 - 299);
  // The callback runs during the frame of the next Get, so the offer is checked after it. Ann's
  // own delivery is empty because the gift waits for Bob and the club isn't delivered as an item.
  KIVOPayment::LoadGoogleSubscriptionInfo([&](const auto& all) { offer = all.at(0).sku; });
  EXPECT_TRUE(Get<KIVOItemDelivery>(KIVOPayment::RequestItemDelivery).Items.empty());
  EXPECT_EQ(offer, "talvora.club");

  As("Bob");
  EXPECT_EQ(Code(KIVOPayment::Redeem, kivo::Texts{Pinch}), Done);
  // A code works once. The second attempt must not add a third item to the delivery.
  EXPECT_NE(Code(KIVOPayment::Redeem, kivo::Texts{Pinch}), Done);
  const auto both = Get<KIVOItemDelivery>(KIVOPayment::RequestItemDelivery);
  ASSERT_EQ(both.Items.size(), 2u);
  EXPECT_EQ(both.Items[0].SentMemberNo, ann);
  // The receipt covers the member, the transaction and the items, so the list is built from the
  // delivered sequence numbers in their order.
  const PaidItem paid[]{{both.Items[0].ItemSequence, Pinch}, {both.Items[1].ItemSequence, Pinch}};
  EXPECT_TRUE(CheckReceipt("local platform", bob, both.TransactionId, paid, both.Receipt));
  // Finishes one of the two items. The other must survive Ann's attempt and two restarts, so Bob
  // still finds 2 - 1 = 1.
  EXPECT_TRUE(Game().FinishItemDelivery(both.TransactionId, {paid[0].Sequence}));
  As("Ann");
  EXPECT_FALSE(Game().FinishItemDelivery(both.TransactionId, {paid[1].Sequence}))
      << "the purchase belongs to another member";
  As("Bob");
  EXPECT_EQ(Get<KIVOItemDelivery>(KIVOPayment::RequestItemDelivery).Items.size(), 1u);
}

TEST_F(MemberTest, AGuestNeverLosesPaidItems) {
  Start();
  SignIn(KIVOOAuthProviderType::Guest);
  EXPECT_EQ(Code(KIVOPayment::Purchase, Pinch), Done);
  // The item was bought under the old number and has to follow the guest to the new one.
  EXPECT_EQ(Code(CoreFunction::ChangeGuestMemberNo), Done);
  EXPECT_EQ(Get<KIVOItemDelivery>(KIVOPayment::RequestItemDelivery).Items.size(), 1u);

  ExpectLoggedError("the platform's directory");
  Start({.DirectoryFile = folder.path});  // a folder instead of a file, so the data is only kept in memory
  SignIn(KIVOOAuthProviderType::Guest);
  // A purchase that can't be stored is refused, since a restart would lose the paid item.
  EXPECT_NE(Code(KIVOPayment::Purchase, Pinch), Done);
}

TEST_F(MemberTest, MissingColumnsAreAddedToAnOlderFile) {
  const Path file = folder.path / "older";
  // The temporary creates the file, drops the column and closes the file at the end of the
  // statement, before the second Directory opens it.
  Directory(file).Execute("ALTER TABLE member DROP COLUMN takes_pushes");
  Directory directory(file);
  EXPECT_TRUE(directory.IsPersistent());
  // The rows are older than the added column, so the value comes from its default.
  EXPECT_TRUE(directory.QueryValue("SELECT takes_pushes FROM member").Flag());
}

TEST_F(MemberTest, AFailingStoreKeepsThePrices) {
  As("Ann");
  std::vector<bool> answers;
  // Outcomes are used up in order, one for each call. The empty one lets the first load succeed,
  // so that the failure hits the second.
  platform->SetNextOutcome(KIVOPayment::LoadGoogleIabProductInfos, {});
  platform->SetNextOutcome(KIVOPayment::LoadGoogleIabProductInfos, {.code = 1});
  for (int i = 0; i < 2; ++i)
    Game().LoadStoreProductInfos({Pinch, "unknown"}, [&](bool success) { answers.push_back(success); });
  const auto catalogue = Get<std::vector<KIVOPaymentProductInfo>>(KIVOPayment::LoadProductInfos);
  EXPECT_EQ(answers, (std::vector{true, false}));
  // The price comes from the first load. Neither the failed second load nor the unknown product
  // has removed it.
  EXPECT_GT(InAppItems::Instance().GetPriceFloat(Pinch), 0);
  EXPECT_EQ(catalogue.at(0).GetItemInfoList().at(0).ItemQuantity, 60);
  EXPECT_EQ(catalogue.at(0).GetPrice(), InAppItems::Instance().GetItem(Pinch)->CurrencyCode == "KRW" ? 1000 : 0.99);
}

TEST_F(MemberTest, OthersSeeOnlyWhatAMemberAllows) {
  const std::int64_t ann = As("Ann");
  {
    const auto me = Get<KIVOMyProfile>(KIVOMyProfile::LoadMyProfile);
    std::int32_t age = 0;
    KIVOEventListener::Instance().MyProfileBirthDateChange.Add([&](std::int32_t years) { age = years; });
    EXPECT_EQ(Code(KIVOMyProfile::ReportNickname, me, "Annie"), Done);
    // The profile is const here, yet a successful report changes the data it refers to, so no
    // second load is needed.
    EXPECT_EQ(me.GetNickname(), "Annie");
    // 2001 was no leap year, so this date doesn't exist.
    EXPECT_NE(Code(KIVOMyProfile::ReportBirthDate, me, 2001, 2, 29), Done);
    // From 2000 to 2023 are 23 years, less one because the clock stands at 14 November.
    EXPECT_EQ(Code(KIVOMyProfile::ReportBirthDate, me, 2000, 11, 15), Done);
    EXPECT_EQ(age, 22) << "the birthday is tomorrow";
    EXPECT_EQ(Code(KIVOMyProfile::ReportGender, me, KIVOGender::Female), Done);
    EXPECT_EQ(Code(KIVOMyProfile::ConfirmToExposeGender, me, true), Done);
    EXPECT_EQ(Code(KIVOMyProfile::RequestCertificationNo, me, "555"), Done);
    EXPECT_NE(Code(KIVOMyProfile::ReportPhoneNo, me, 1), Done);
    // A wrong number doesn't use up the one that was sent. The first four characters of the
    // message are skipped to reach it.
    EXPECT_EQ(Code(KIVOMyProfile::ReportPhoneNo, me, std::stoi(platform->Journal("sms").at(0).substr(4))), Done);
    EXPECT_EQ(me.GetPhoneNo(), "555");
    EXPECT_EQ(Code(KIVOMyProfile::DeleteProfileImage, me), Done);
    EXPECT_EQ(Code(CoreFunction::Logout), Done);
    EXPECT_EQ(me.GetPhoneNo(), "");
  }
  As("Ann");
  As("Bob");
  {
    // The last number gives no profile and no error, so three numbers lead to two profiles.
    const auto profiles = Get<std::vector<KIVOProfile>>(KIVOProfile::LoadProfiles, MemberNos{ann, 1200, ann + 1});
    ASSERT_EQ(profiles.size(), 2u);
    EXPECT_EQ(profiles[0].GetNickname(), "Annie");
    EXPECT_EQ(profiles[0].GetLastLoginDate(), clock->time);
    EXPECT_EQ(profiles[0].GetProfileImageURL(false), "http://127.0.0.1:1/portraits/kivo.png");
    EXPECT_EQ(profiles[1].GetProfileImageURL(false), "http://127.0.0.1:1/portraits/1200.png");
    EXPECT_FALSE(profiles[0].GetDetailedProfile());
    const auto details = Get<KIVODetailedProfile>(KIVOProfile::LoadDetailedProfile, profiles[0]);
    // Ann has allowed others to see her gender but not her age, which is therefore 0. Loading the
    // details also attaches them to the profile itself.
    EXPECT_EQ(details.GetAge(), 0);
    EXPECT_EQ(profiles[0].GetDetailedProfile().GetGender(), KIVOGender::Female);
    EXPECT_EQ(details.GetPlayedGameNoList(), std::vector{10001});
  }
  EXPECT_EQ(platform->CountUndeletedObjects(), 0u);
  Start();
  EXPECT_EQ(Code(KIVOProfile::LoadProfiles, MemberNos{ann}), KIVO_RESULT_CODE_NOT_LOGIN);
}

TEST_F(MemberTest, TheBestScoreOfAPeriodIsRanked) {
  using Period = KIVORankingPeriod;
  using Scores = std::vector<KIVOScore>;
  const std::int64_t ann = As("Ann");
  // The lower second score is accepted but doesn't replace 50.5.
  for (const double score : {50.5, 20.0}) EXPECT_EQ(Code(KIVORanking::ReportRankingScore, score, 1, "x"), Done);
  EXPECT_NE(Code(KIVORanking::ReportRankingScore, 1.0, 9, ""), Done);
  const std::int64_t bob = As("Bob");
  Code(KIVORanking::ReportRankingScore, 30.0, 1, "");
  const auto ranking = Get<KIVORanking>(KIVORanking::LoadRanking, 1);
  EXPECT_EQ(ranking.GetPeriods().size(), 4u);
  // 14 November 2023 is a Tuesday, so the week ends at midnight before Monday, the 20th.
  EXPECT_EQ(NativePluginUtil::FormatDate(ranking.GetResetDate(Period::Weekly)), "20231120000000");
  // Writes a page as text: the member's own grade, then name, score and change of grade for each
  // row. Grade 0 means that the member isn't in this ranking.
  const auto page = [&](auto query, auto among, Period period) {
    const auto [own, scores] = Get<KIVOScore, Scores>(query, ranking, among, period, 1, 10);
    std::string rows = "me " + std::to_string(own.GetGrade());
    for (const KIVOScore& row : scores)
      rows += (row.GetMemberNo() == ann ? ", Ann " : ", Bob ") + FormatQueryResult(row.GetScore()) + " " +
              FormatQueryResult(row.GetChangeGrade());
    return rows;
  };
  EXPECT_EQ(page(KIVORanking::QueryScoresByScope, KIVORankingScope::All, Period::Daily), "me 2, Ann 50.5 0, Bob 30 0");
  // Bob and Ann aren't friends, so he is alone and first. In the next query he isn't among the
  // given members and gets 0.
  EXPECT_EQ(page(KIVORanking::QueryScoresByScope, KIVORankingScope::Friend, Period::Daily), "me 1, Bob 30 0");
  EXPECT_EQ(page(KIVORanking::QueryScoresByScopeInMembers, MemberNos{ann}, Period::Total), "me 0, Ann 50.5 0");
  EXPECT_EQ(Get<Scores>(KIVORanking::QueryScoresAroundMemberNo, ranking, bob, Period::Daily, 5, 0).size(), 2u);

  clock->time += std::chrono::days(1);
  Code(KIVORanking::ReportRankingScore, 10.0, 1, "");
  // The new day starts empty, so 10 counts although Bob had 30 before. He rises from grade 2 to 1,
  // a change of 1.
  EXPECT_EQ(page(KIVORanking::QueryScoresByScope, KIVORankingScope::All, Period::Daily), "me 1, Bob 10 1");
  EXPECT_EQ(page(KIVORanking::QueryPreviousScoresByScope, KIVORankingScope::All, Period::Daily),
            "me 2, Ann 50.5 0, Bob 30 0");
  EXPECT_EQ(
      Get<Scores>(KIVORanking::QueryScores, ann, std::vector<KIVORankingKey>{{1, Period::Daily}, {1, Period::Weekly}})
          .at(0)
          .GetExtraData(),
      "x");
}

TEST_F(MemberTest, AchievementsAndDaysPlayedAreStored) {
  const DateTime first = std::chrono::floor<std::chrono::seconds>(clock->time);
  const std::int64_t ann = As("Ann");
  for (const char* id : {"first_win", "first_win"}) EXPECT_EQ(Code(KIVOAchievement::ReportAchievement, id), Done);
  EXPECT_NE(Code(KIVOAchievement::ReportAchievement, "unknown"), Done);
  clock->time += std::chrono::days(2);
  As("Ann");
  const auto [all, score, count, achievedScore, achievedCount] =
      Get<std::vector<KIVOAchievement>, int, int, int, int>(KIVOAchievement::LoadAchievements, 10001, ann);
  // Three achievements are worth 80 together. The one reported twice counts once, with 20.
  EXPECT_EQ(std::tuple(score, count, achievedScore, achievedCount), std::tuple(80, 3, 20, 1));
  EXPECT_TRUE(all.at(1).IsAchieved());
  const auto logs = Get<std::vector<KIVOGameLog>>(KIVOGameLog::LoadGameLogs, std::vector{10001, 10002}, ann);
  // Ann hasn't played the second game, so it has no log.
  ASSERT_EQ(logs.size(), 1u);
  EXPECT_EQ(logs[0].GetFirstPlayedDate(), first);
  EXPECT_EQ(logs[0].GetLastPlayedDate(), clock->time);
  const auto games = Get<std::vector<KIVOGame>>(KIVOGame::LoadGames, 1, 5);
  // The app can't be launched, and the attempt leaves no entry in the journal. The second call
  // falls back to the store.
  EXPECT_FALSE(games.at(0).LaunchApp("me"));
  EXPECT_TRUE(games.at(0).LaunchAppOrStore("me"));
  EXPECT_EQ(platform->Journal("launch"), kivo::Texts{"store GOOSERACE me"});
}

}  // namespace
}  // namespace talvora
