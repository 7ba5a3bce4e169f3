/*
 * Checks what members can do to each other through follows, mates, blocks, messages and mail, and
 * how posts, pages and consent reach the world outside. As switches between sender and recipient
 * with a restart, so the recipient sees what was stored and not what is left in memory. Handlers
 * belong to the current platform or app and are set after the switch. Get also requires that the
 * call succeeds, while Code leaves the verdict to the test. Outward effects such as posts are read
 * from the platform's journal.
 */
#include "client/sdk/platform/core/KIVOSupportPlatform.hpp"
#include "client/sdk/platform/members/KIVOFacebook.hpp"
#include "client/sdk/platform/members/KIVOGameMail.hpp"
#include "client/sdk/platform/members/KIVOMessage.hpp"
#include "client/sdk/platform/members/KIVOOstrel.hpp"
#include "client/sdk/platform/members/KIVOSocial.hpp"
#include "client/sdk/platform/members/KIVOTwitter.hpp"
#include "client/sdk/platform/util/KIVOBip.hpp"
#include "client/sdk/platform/util/KIVOUiLauncher.hpp"
#include "client/sdk/platform/util/KIVOUtil.hpp"
#include "peers/platform/LocalFacebook.hpp"
#include "tests/peers/platform/PlatformTest.hpp"
#include "tests/support/visual/RecordingBackend.hpp"

namespace talvora {
namespace {

using SocialTest = PlatformTest;
using kivo::Texts;

TEST_F(SocialTest, FriendsAtFacebookFindEachOther) {
  const std::int64_t ann = As("Ann");
  As("Bob");
  LocalFacebook facebook(*platform);
  std::string friends;
  facebook.LogIn({}, [](const auto&) {});
  // An error is put in front of the data, so it breaks the comparison below and shows up in its
  // message.
  facebook.QueryFriends([&](const std::string& error, const std::string& json) { friends = error + json; });
  std::map<std::string, std::int64_t> members;
  Game().QueryFacebookFriendsKIVOMemberNos({"Ann", "nobody"}, [&](bool, const auto& found) { members = found; });
  // Delivers the answers to the calls above. A name without a member is left out of the map.
  frames(1);
  EXPECT_TRUE(friends.starts_with(R"({"data":[{"id":"Ann","name":"Ann"},)")) << friends;
  EXPECT_EQ(friends.find("Bob"), std::string::npos);
  EXPECT_EQ(members, (decltype(members){{"Ann", ann}}));
  EXPECT_EQ(Get<std::vector<SocialFriendProfile>>(KIVOSocial::LoadFriends, KIVOSocial::GlobalIdp::Facebook, 0, 1)
                .at(0)
                .GetSocialId(),
            "Ann");
}

TEST_F(SocialTest, ABlockedMemberCannotFollowOrWrite) {
  using namespace KIVOSocial;
  const std::int64_t bob = As("Bob"), ann = As("Ann");
  // The search ignores case, so "bO" finds Bob.
  EXPECT_EQ(Get<MemberNos>(QueryMembersWithNickname, "bO", 0, 9), MemberNos{bob});
  // Nobody can follow themselves. Ann's own number is dropped from the result, and the others are
  // still followed.
  EXPECT_EQ(Get<MemberNos>(FollowMembers, MemberNos{bob, ann, 1001}), (MemberNos{bob, 1001}));
  // The newest comes first, so skipping one entry passes over 1001 and leaves Bob.
  EXPECT_EQ(Get<MemberNos>(QueryFollowingMembers, 1, 9), MemberNos{bob});
  EXPECT_EQ(Get<MemberNos>(QueryFollowingMembersPlayedGame, 10002, 0, 9), MemberNos{1001});
  // Members whom Ann already follows aren't recommended, which is why 1001 is missing.
  EXPECT_EQ(Get<MemberNos>(QueryMembersRecommended, 10001, 0, 9), (MemberNos{1002, 1003, 1004}));
  As("Bob");
  EXPECT_EQ(Get<MemberNos>(QueryFollowers, 0, 9), MemberNos{ann});
  Code(BlockMembers, MemberNos{ann});
  As("Ann");
  // Bob's block has also ended Ann's existing follow, so of two only 1001 is left.
  EXPECT_EQ(Get<std::int32_t>(QueryFollowingMemberCount), 1);
  // A refused follow isn't an error. The call succeeds with an empty list, unlike the message
  // below, which fails with a code.
  EXPECT_EQ(Get<MemberNos>(FollowMembers, MemberNos{bob}), MemberNos());
  EXPECT_EQ(Code(KIVOMessage::SendTextMessage, bob, "hi"), KIVO_RESULT_CODE_BLOCKEDUSER);
}

// The blocks are crossed on purpose: Bob blocks as a mate and Ann tries to follow him, Eve blocks
// in the social module and Ann tries to become her mate. The follow before Bob's block gives it
// something to remove.
TEST_F(SocialTest, ABlockAppliesToBothModules) {
  using namespace KIVOOstrel;
  const std::int64_t bob = As("Bob"), eve = As("Eve"), ann = As("Ann");
  Code(KIVOSocial::FollowMembers, MemberNos{bob});
  As("Bob");
  Code(BlockMates, MemberNos{ann});
  As("Eve");
  Code(KIVOSocial::BlockMembers, MemberNos{ann});
  As("Ann");
  EXPECT_EQ(Get<std::int32_t>(KIVOSocial::QueryFollowingMemberCount), 0);
  EXPECT_EQ(Get<MemberNos>(KIVOSocial::FollowMembers, MemberNos{bob}), MemberNos());
  EXPECT_EQ(Get<std::vector<KIVOOstrelRelationResult>>(ProposeMates, MemberNos{eve}).at(0).Result,
            RelationResultType::AlreadyBlocked);
  // Adding mates at once has no result for each member, so the block fails the whole call.
  EXPECT_NE(Code(RequestAutoAddMates, MemberNos{eve}), Done);
}

TEST_F(SocialTest, MatesAreProposedAcceptedAndBlocked) {
  using namespace KIVOOstrel;
  using enum RelationResultType;
  // Changes the relation to one member and returns the result for that member. A refusal such as
  // NoMate is part of the payload, so the call itself still succeeds.
  const auto verdict = [&](const auto& change, std::int64_t other) {
    return Get<std::vector<KIVOOstrelRelationResult>>(change, MemberNos{other}).at(0).Result;
  };
  const std::int64_t bob = As("Bob"), ann = As("Ann");
  // Without a proposal from Bob there is nothing to accept.
  EXPECT_EQ(verdict(AcceptMates, bob), NoMate);
  EXPECT_EQ(verdict(ProposeMates, bob), Success);
  EXPECT_EQ(verdict(ProposeMates, bob), AlreadyRequested);
  As("Bob");
  EXPECT_EQ(Get<MemberNos>(QueryProposedMates, ProposedType::ToMe, 0, 9), MemberNos{ann});
  EXPECT_EQ(verdict(AcceptMates, ann), Success);
  EXPECT_EQ(verdict(AcceptMates, ann), AlreadyAccepted);
  EXPECT_EQ(verdict(ProposeMates, ann), AlreadyMate);
  // Points add up, so two calls with 7 give 14.
  for (int i = 0; i < 2; ++i) Code(RequestSetSocialPoint, SocialPointType::Add, ann, 7);
  Code(RequestSetExtraData, ann, "met at the market");
  const auto relation = Get<std::vector<KIVOOstrelRelationInfo>>(QueryRelations, MemberNos{ann}).at(0);
  EXPECT_EQ(std::tuple(relation.Code, relation.SocialPoint, relation.ExtraData),
            std::tuple(RelationCode::Mate, 14, "met at the market"));
  // As sets a limit of two mates. Bob has one, and two more would make three. The call is refused
  // as a whole, so the count below is still 1 and not 2.
  EXPECT_NE(Code(RequestAutoAddMates, MemberNos{1001, 1002}), Done) << "one more than the limit";
  EXPECT_EQ(Get<std::int64_t>(QueryOstrelMatesCount), 1);
  EXPECT_EQ(verdict(BlockMates, ann), Success);
  As("Ann");
  // The block ends the relation for both, though Bob alone asked for it.
  EXPECT_EQ(Get<MemberNos>(QueryOstrelMates, 0, 9), MemberNos());
  EXPECT_EQ(verdict(ProposeMates, bob), AlreadyBlocked);
  EXPECT_EQ(verdict(RequestSetFollowers, bob), AlreadyBlocked);
  As("Bob");
  EXPECT_EQ(verdict(CancelBlockMates, ann), Success);
  EXPECT_EQ(verdict(RequestSetFollowers, ann), Success);
  // Bob follows Ann, but her attempt was refused during the block, so the follow isn't mutual.
  EXPECT_EQ(Get<std::int64_t>(QueryFollowingCount, FollowingType::MutualFollow), 0);
}

TEST_F(SocialTest, MessagesPacketsAndPushesReachTheirRecipient) {
  const std::int64_t bob = As("Bob"), ann = As("Ann");
  // The dollar sign separates the fields of packed messages, as in the packet's text below. It has
  // to survive inside a content.
  EXPECT_EQ(Get<KIVOMessage>(KIVOMessage::SendTextMessage, bob, "h$i").GetReceiverMemberNo(), bob);
  Code(KIVOMessage::SendPacket, bob, 4, std::vector<std::uint8_t>{0, 255});
  Code(KIVOMessage::SendPushNotification, bob, "wake up", kivo::Dictionary());
  As("Bob");
  // Everything was sent while Bob was away. His listeners have to be in place before the frames
  // that deliver it.
  Texts heard;
  KIVOEventListener& events = KIVOEventListener::Instance();
  events.MessageReceive.Add([&](const KIVOMessage& message) { heard.push_back(message.GetContent()); });
  events.PacketReceive.Add([&](int, int type, std::int64_t sender, const auto& data) {
    // Packs the type, whether Ann is the sender, the number of bytes and then the bytes. So 4 with
    // {0, 255} becomes "4$true$2$0$255$".
    heard.push_back(NativePluginUtil::MakeMessage(type, sender == ann, data));
  });
  events.PushNotificationReceive.Add([&](const kivo::Dictionary& data) { heard.push_back(data.at("message")); });
  frames(30);
  EXPECT_EQ(heard, (Texts{"h$i", "4$true$2$0$255$", "wake up"}));
  // The packet and the push don't count as messages. Loading the message marks it as read, so the
  // count falls to 0.
  EXPECT_EQ(Get<std::int32_t>(KIVOMessage::QueryNewMessageCount), 1);
  EXPECT_EQ(Get<std::vector<KIVOMessage>>(KIVOMessage::LoadMessagesFromMessageNo, 0, 5).size(), 1u);
  EXPECT_EQ(Get<std::int32_t>(KIVOMessage::QueryNewMessageCount), 0);
  EXPECT_EQ(platform->CountUndeletedObjects(), 0u);
}

TEST_F(SocialTest, MailIsPagedReadChangedAndRemovedByItsOwners) {
  using enum KIVOGameMailBoxType;
  // Loads a page of at most two mails of category 7. With reads set, the loaded mails are marked
  // as read.
  const auto page = [&](KIVOGameMailBoxType box, std::int32_t number, bool reads) {
    return Get<std::vector<KIVOGameMail>, std::int32_t>(KIVOGameMail::LoadGameMails, 7, box, platform->Now(), number, 2,
                                                        reads);
  };
  const std::int64_t bob = As("Bob");
  As("Ann");
  for (const char* text : {"one", "two", "three"}) Code(KIVOGameMail::SendGameMail, bob, 7, text);
  As("Bob");
  // The newest comes first, so page 1 has "three" and "two", and page 2 has "one". The total
  // counts all pages.
  const auto [oldest, total] = page(Incoming, 2, true);
  EXPECT_EQ(std::tuple(oldest.at(0).GetContent(), total), std::tuple("one", 3));
  // Loading page 2 has read one mail, which leaves 3 - 1 = 2.
  EXPECT_EQ(Get<std::int32_t>(KIVOGameMail::QueryNewGameMailCount, 7), 2);
  // Bob received this mail, so he can't remove it from the sender's box.
  EXPECT_NE(Code(KIVOGameMail::RemoveGameMail, oldest[0], Outgoing), Done);
  EXPECT_EQ(Code(KIVOGameMail::RemoveGameMail, oldest[0], Incoming), Done);
  EXPECT_EQ(std::get<1>(page(Incoming, 1, false)), 2);
  As("Ann");
  // Bob's removal affects his own box, so Ann still finds "one" on her page 2. It has been read
  // and can't be changed any more.
  EXPECT_NE(Code(KIVOGameMail::ModifyGameMail, std::get<0>(page(Outgoing, 2, false)).at(0), 7, "late"), Done);
  const auto newest = std::move(std::get<0>(page(Outgoing, 1, false)).at(0));
  // The minimum date stands for a mail that hasn't been read yet, which is what allows the change.
  EXPECT_EQ(newest.GetReceivedDate(), NativePluginUtil::MinimumDate);
  EXPECT_EQ(Code(KIVOGameMail::ModifyGameMail, newest, 7, "3"), Done);
  EXPECT_EQ(newest.GetContent(), "3");
  // Signs in without a new start, so the mail object stays usable and just the member differs.
  SignIn(KIVOOAuthProviderType::Guest);
  EXPECT_NE(Code(KIVOGameMail::ModifyGameMail, newest, 7, "a stranger's"), Done);
}

TEST_F(SocialTest, PostsNeedALoginAndAnExistingPicture) {
  As("Ann");
  EXPECT_FALSE(KIVOFacebook::GetOAuthInfo());
  EXPECT_EQ(Code(KIVOTwitter::Feed, false, "early"), KIVO_RESULT_CODE_NOT_LOGIN);
  // The call with a UI needs no earlier login. After it, the next post fails because of its file
  // and no longer because of the login.
  EXPECT_EQ(Code(KIVOTwitter::FeedByUI, true, "hello"), Done);
  EXPECT_EQ(Code(KIVOTwitter::FeedImage, false, "look", "no such file"), KIVO_RESULT_CODE_NOT_FOUND_FILE);
  // Nothing is drawn in this test, so there is no picture to encode. ScreenShotTest provides one.
  EXPECT_EQ(Code(KIVOFacebook::UploadScreenShot, true, "undrawn"), KIVO_RESULT_CODE_IMAGE_ENCODING);
  EXPECT_EQ(Get<MemberNos>(KIVOTwitter::RequestFriendList, ""), (MemberNos{1002, 1003}));
  EXPECT_EQ(Get<std::string>(KIVOTwitter::RequestUserName, "1003"), "Mina");
  // Facebook has its own login, which the Twitter calls above haven't touched.
  Code(KIVOFacebook::Login, false);
  EXPECT_EQ(KIVOFacebook::GetOAuthInfo().GetConsumerKey(), "local key");
  EXPECT_EQ(Get<std::vector<KIVOFacebookProfile>>(KIVOFacebook::QueryKIVOMemberNos, Texts{"Otto"}).at(0).GetMemberNo(),
            1004);
  // The failed posts have left nothing in the journal.
  EXPECT_EQ(platform->Journal("post"), Texts{"TWITTER hello"});
}

// Replaces the drawing backend with one that returns a red picture of 4 by 3 pixels, so that
// screenshots can be encoded.
class ScreenShotTest : public PlatformTest {
  struct RedScreen : RecordingBackend {
    Picture takePicture() override { return Picture(4, 3, {1, 0, 0, 1}); }
  };
  void configure(AppSettings& settings) override {
    // The base sets the seed and the folders, which the screenshot is saved in.
    PlatformTest::configure(settings);
    settings.draw = std::make_unique<RedScreen>();
  }
};

TEST_F(ScreenShotTest, TheScreenshotIsSavedBeforeItIsPosted) {
  As("Ann");
  EXPECT_EQ(Code(KIVOFacebook::UploadScreenShot, true, "look"), Done);
  EXPECT_EQ(Code(KIVOTwitter::FeedScreenShotByUI, true, "see"), Done);
  EXPECT_EQ(platform->Journal("post"),
            (Texts{"FACEBOOK look [facebookScreenShot.png]", "TWITTER see [twitterScreenShot.png]"}));
  // The width of 4 shows that the saved file holds the picture from the backend.
  EXPECT_EQ(Picture::load(app().folders().data / "twitterScreenShot.png").width(), 4);
}

TEST_F(SocialTest, AFailedConsentPageDoesNotCountAsConsent) {
  As("Ann");
  std::vector<KIVOUtil::KIVODodaResult> answers;
  // The outcome applies to one call, so the first page fails and the second goes through.
  platform->SetNextOutcome(KIVOUtil::DodaWebView, {.code = 1});
  for (int i = 0; i < 2; ++i) KIVOUtil::DodaWebView([&](auto answer) { answers.push_back(answer); });
  frames(1);
  EXPECT_NE(answers.at(0), KIVOUtil::KIVODodaResult::Agree);
  EXPECT_EQ(answers.at(1), KIVOUtil::KIVODodaResult::Agree);
}

TEST_F(SocialTest, TheTermsAndTheOptionsShareOneConsent) {
  Start();
  platform->OnTermsView = [](bool, auto close) { close({.agreed = true, .allowsAdPush = true}); };
  KIVOUtil::ShowTermsView(true, {});
  // The extra parentheses keep the macro from splitting its arguments at the comma in the
  // template's list. The terms cover ads in general, so the night stays false.
  EXPECT_EQ((Get<bool, bool>(KIVOMessage::GetAdPushAgreement)), std::tuple(true, false));
  Texts notices;
  platform->OnDialog = [&](const LocalPlatform::Dialog& dialog, auto) {
    notices.push_back(dialog.subject + " " + dialog.values.at(0));
  };
  // Ads were already allowed, so the night is the one change and gives a single notice.
  Code(KIVOMessage::SetAdPushAgreement, true, true, true);
  EXPECT_EQ(notices, Texts{"PUSH_NIGHT 2023-11-14"});
  Start();
  // Nobody has signed in, so the consent is kept for the device and survives the restart.
  EXPECT_EQ((Get<bool, bool>(KIVOMessage::GetAdPushAgreement)), std::tuple(true, true));
}

TEST_F(SocialTest, OnlyWebPagesOpenAndTheirClosingIsReported) {
  As("Ann");
  std::string heard;
  KIVOEventListener::Instance().UiShow.Add([&] { heard += "shown "; });
  KIVOEventListener::Instance().UiClose.Add([&] { heard += "closed "; });
  LocalPlatform::Page opened;
  platform->OnWebView = [&](LocalPlatform::Page page) {
    // One page is open at a time, so a new one closes the page before it. The first page finds no
    // onClose to call.
    if (opened.onClose) opened.onClose();
    opened = std::move(page);
  };
  // A refused page never reaches the handler, so it adds nothing to what is heard.
  EXPECT_FALSE(KIVOUiLauncher::LaunchWebPage("file:///etc/passwd"));
  EXPECT_TRUE(KIVOUiLauncher::LaunchWebPage("http://portal.talvora.test/news"));
  // The host is replaced by the local one from the settings, and the path is kept.
  EXPECT_EQ(opened.url, "http://127.0.0.1:1/news");
  frames(2);
  EXPECT_EQ(heard, "shown ");
  KIVOUiLauncher::LaunchWebPage("http://portal.talvora.test/community");
  frames(2);
  EXPECT_EQ(heard, "shown closed shown ") << "the second page has replaced the first, and is open";
  opened.onClose();
  frames(2);
  EXPECT_EQ(heard, "shown closed shown closed ");
}

TEST_F(SocialTest, ChannelsAndLogsReachTheJournalAndUnknownKeysFail) {
  using namespace KIVOSupportPlatform;
  As("Ann");
  std::string heard;
  // The event's callback stays registered and answers both switches, while the callbacks of the
  // popups are used once.
  UC::SetChangeAccountEvent([&](const KIVOResult&) { heard += "changed "; });
  for (int i = 0; i < 2; ++i) UC::SwitchAccount();
  // Without a dialog handler, the popup quits at once.
  UC::ShowQuitPopup([&] { heard += "quit "; });
  platform->OnDialog = [](const auto&, auto answer) { answer(false); };
  // Declining means that this callback never runs. Wandou's popup does call back, with false. The
  // count below shows that the unused callback is released too.
  UC::ShowQuitPopup([&] { heard += "quit again "; });
  Wandou::ShowQuitPopup([&](bool quits) { heard += quits ? "yes" : "no"; });
  Bilibili::SendRoleInfo("7", "Ann");
  KIVOBip::ReportGameLogData("login", {{"level", "3"}});
  frames(1);
  EXPECT_EQ(heard, "changed changed quit no");
  EXPECT_EQ(KIVOCallbackHandler::Instance().Count(), 1u) << "only the event's callback remains";
  EXPECT_EQ(platform->Journal("role"), Texts{"29 7 Ann"});
  EXPECT_EQ(platform->Journal("game log"), Texts{"login level=3"});
  // An unknown key throws in the caller, so it can't pass as a call without an answer.
  EXPECT_THROW(platform->Call(PlatformModule::Util, 99, -1, ""), std::invalid_argument);
  EXPECT_THROW(platform->Get(PlatformModule::Ui, 2, "0$"), std::invalid_argument);
}

}  // namespace
}  // namespace talvora
