/*
 * Plays guild life with a few players on one server and reads the outcome back through queries or
 * the server's own records. Each test starts with a guild of a master and one member, whose id the
 * fixture keeps for later requests. Where a state would take long to reach by requests, such as a
 * full guild or much experience, the tests edit the stored records instead. One test also runs the
 * client's guild state beside the server and compares the two.
 */
#include "client/actions/social/Guild.hpp"
#include "client/protocol/messages/community/FriendCarts.hpp"
#include "client/protocol/messages/community/GuildMembers.hpp"
#include "client/protocol/messages/community/GuildMissions.hpp"
#include "client/protocol/messages/community/GuildQueries.hpp"
#include "client/protocol/messages/community/GuildWar.hpp"
#include "client/protocol/messages/community/Mail.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/social/GuildState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "peers/player/Guilds.hpp"
#include "tests/peers/player/CommunityServerTest.hpp"

namespace talvora {
namespace {

using Ids = std::vector<std::int64_t>;
using Names = std::vector<std::string>;

// Ann is the master of the guild "Owls", and Bob is a member.
class GuildTest : public CommunityServerTest {
 protected:
  void SetUp() override {
    CommunityServerTest::SetUp();
    // The server makes up the guild's id, so it has to be kept here. The guild is founded open,
    // which is why Bob is a member at once and needn't be accepted.
    owls = Do(Ann, Founding("Owls")).CreatedGuildGUID;
    EXPECT_EQ(Do(Bob, Joining(owls)).JoinedGuildGUID, owls);
  }

  // Joining a guild that isn't open only leaves an application, which its master has to accept.
  static CreateGuildRequest Founding(std::string name, bool isOpen = true) {
    return With(&CreateGuildRequest::Name, std::move(name), &CreateGuildRequest::Open, isOpen);
  }
  static JoinGuildRequest Joining(std::string guild) { return With(&JoinGuildRequest::GuildGUID, std::move(guild)); }
  static GuildDonationRequest Donation(std::int32_t gold) { return With(&GuildDonationRequest::Amount, gold); }

  // Asks as Bob, who is a member at each of the calls, even in the tests where Ann has left.
  Proto_GuildInfo Owls() { return Do(Bob, With(&QueryGuildInfoRequest::GUID, owls)).GuildInfo; }
  void ChangeOwls(const std::function<void(Guild&)>& change) {
    // The register is shared by all players, so it is stored under 0 instead of a player's id.
    Change<GuildRegister>(0, [&](GuildRegister& guilds) { change(guilds.Get(owls)); });
  }
  static Ids IdsOf(const std::vector<Proto_UserBrief>& players) {
    Ids ids;
    for (const Proto_UserBrief& player : players) ids.push_back(player.UserID);
    return ids;
  }
  template <class Request>
  Names Listed(std::int64_t member, Request request) {
    Names names;
    for (const Proto_GuildBrief& guild : Do(member, request).Guilds) names.push_back(guild.Name);
    return names;
  }

  std::string owls;
};

TEST_F(GuildTest, ApplicantsCanBeAcceptedAndTheMasterCanChange) {
  // Founding costs 10,000 gold. The next test uses this price to make a player one coin too poor.
  EXPECT_EQ(User(Ann).Gold, StartGold - 10'000);
  // Must come after Bob has joined and before Cat tries, so that Cat becomes an applicant.
  Do(Ann, CloseGuildRequest());
  Do(Ann, With(&ChangeGuildMessageRequest::Message, "Hoot"));
  const std::string larks = Do(Dan, Founding("Larks", false)).CreatedGuildGUID;
  EXPECT_EQ(Do(Cat, Joining(owls)).JoinedGuildGUID, "");
  Do(Cat, Joining(larks));
  // Cat applies to the Owls for the second time, with an application to the Larks in between. The
  // list of applicants must still name Cat just once.
  Do(Cat, Joining(owls));
  EXPECT_TRUE(User(Cat).PendingGuildApplication);
  EXPECT_EQ(Do(Cat, QueryJoinedGuildRequest()).GuildID, "");

  EXPECT_EQ(IdsOf(Do(Ann, QueryGuildAppliedMembersRequest()).AppliedUsers), Ids{Cat});
  Do(Ann, With(&AcceptGuildMemberRequest::UserID, Cat));
  EXPECT_EQ(CodeOf(Dan, With(&AcceptGuildMemberRequest::UserID, Cat)), Code::NOT_FOUND)
      << "Cat's other applications are withdrawn";
  EXPECT_EQ(User(Cat).JoinedGuild, owls);
  EXPECT_FALSE(User(Cat).PendingGuildApplication);

  // The mastership has to be handed over first, because a master can't leave while there are other
  // members.
  Do(Ann, With(&ChangeGuildMasterRequest::UserID, Cat));
  Do(Ann, LeaveGuildRequest());
  EXPECT_EQ(IdsOf(Do(Bob, With(&QueryGuildMembersRequest::GUID, owls)).GuildMembers), (Ids{Bob, Cat}));
  const Proto_GuildInfo info = Owls();
  EXPECT_EQ(std::tuple(info.GuildMaster, info.GuildMasterName, info.MemberCount, info.Message, info.Open),
            std::tuple(Cat, "Cat", 2, "Hoot", false));

  Do(Cat, With(&ExpelGuildMemberRequest::UserID, Bob));
  EXPECT_EQ(User(Bob).JoinedGuild, "");
  // The guild is still closed, so the expelled Bob becomes an applicant. Dismissing the guild must
  // then clear his pending application as well as Cat's membership.
  Do(Bob, Joining(owls));
  Do(Cat, DismissGuildRequest());
  EXPECT_EQ(User(Cat).JoinedGuild, "");
  EXPECT_FALSE(User(Bob).PendingGuildApplication);
}

TEST_F(GuildTest, ForbiddenRequestsAreRefusedAndChangeNothing) {
  Do(Ann, CloseGuildRequest());
  Do(Cat, Joining(owls));
  const std::string larks = Do(Dan, Founding("Larks")).CreatedGuildGUID;
  // One coin less than the price of a guild, so Cat's valid attempt to found one fails only for
  // money.
  Change(Cat, [](PlayerRecord& player) { player.User.Gold = 9'999; });
  Change(Bob, [](PlayerRecord& player) { player.User.Gold = 150; });
  // Saves the guild register and all four players as bytes, so that a refused request is also
  // caught when it changes a field that no check mentions. The first snapshot has to follow the
  // last deliberate change above.
  const auto everything = [&] {
    std::vector<Bytes> states;
    Change<GuildRegister>(0, [&](GuildRegister& guilds) { states.push_back(guilds.Save()); });
    for (const auto member : {Ann, Bob, Cat, Dan})
      Change(member, [&](PlayerRecord& player) { states.push_back(player.Save()); });
    return states;
  };
  const auto before = everything();
  const auto refused = [&](std::int64_t member, const auto& request, Code code) {
    EXPECT_EQ(CodeOf(member, request), code) << request.GetName() << " of player " << member;
  };

  using Assign = AssignUserToOutpostRequest;
  const auto assigning = [](std::int32_t sector, std::int64_t member) {
    return With(&Assign::SectorID, sector, &Assign::LocationID, 1, &Assign::UserID, member);
  };
  // Runs the master's requests once for a member without the right and once for a player outside
  // the guild. Most of them would be valid if Ann sent them, such as accepting the applicant Cat,
  // so the code depends on the sender's role.
  for (const auto& [member, code] : {std::pair(Bob, Code::FORBIDDEN), {Cat, Code::NOT_A_MEMBER}}) {
    refused(member, DismissGuildRequest(), code);
    refused(member, OpenGuildRequest(), code);
    refused(member, CloseGuildRequest(), code);
    refused(member, LevelUpGuildRequest(), code);
    refused(member, QueryGuildAppliedMembersRequest(), code);
    refused(member, With(&AcceptGuildMemberRequest::UserID, Cat), code);
    refused(member, With(&DenyGuildApplicationRequest::UserID, Cat), code);
    refused(member, With(&ExpelGuildMemberRequest::UserID, Ann), code);
    refused(member, With(&ChangeGuildMasterRequest::UserID, member), code);
    refused(member, With(&ChangeGuildMessageRequest::Message, "mine"), code);
    refused(member, With(&ChangeGuildDescriptionRequest::Description, "mine"), code);
    refused(member, PurchaseOutpostRequest(), code);
    refused(member, assigning(1, Bob), code);
    refused(member, RetractUserFromOutpostRequest(), code);
  }
  // Cat has only applied, and isn't a member.
  refused(Cat, LeaveGuildRequest(), Code::NOT_A_MEMBER);
  refused(Cat, Donation(100), Code::NOT_A_MEMBER);
  refused(Cat, RefreshGuildMissionProgressRequest(), Code{400});
  refused(Cat, Joining("nowhere"), Code::NOT_FOUND);
  refused(Cat, Founding("Wrens"), Code::NOT_ENOUGH_MONEY);
  // Names are compared without regard to case. Cat can't afford a guild, so this code also shows
  // that the name is checked before the gold.
  refused(Cat, Founding("OWLS"), Code::DUPLICATE_REQUEST);
  for (const char* name : {"Owl", "부엉이", "Barn Owls"}) refused(Cat, Founding(name), Code::PARAMETER_OUT_OF_RANGE);
  // A master has no rights in other guilds.
  refused(Dan, With(&ExpelGuildMemberRequest::UserID, Bob), Code::NOT_FOUND);
  refused(Dan, With(&AcceptGuildMemberRequest::UserID, Cat), Code::NOT_FOUND);
  refused(Dan, With(&QueryGuildMembersRequest::GUID, owls), Code::NOT_A_MEMBER);
  // Cat is only an applicant, and the mastership can only go to a member.
  refused(Ann, With(&ChangeGuildMasterRequest::UserID, Cat), Code::NOT_FOUND);
  refused(Ann, With(&ExpelGuildMemberRequest::UserID, Ann), Code::INVALID_PARAMETER);
  refused(Ann, LeaveGuildRequest(), Code::FORBIDDEN);
  refused(Ann, LevelUpGuildRequest(), Code::INVALID_OBJECT_STATE);
  refused(Ann, Founding("Wrens"), Code::INVALID_OBJECT_STATE);
  refused(Ann, assigning(1, Dan), Code::NOT_FOUND);
  // Sector 2 hasn't been bought yet, so the outpost is missing although Bob is a member. The line
  // before fails for the opposite reason: Dan isn't a member.
  refused(Ann, assigning(2, Bob), Code::MISSING_OBJECT);
  refused(Ann, Donation(501), Code::MAX_REACHED);
  refused(Bob, Joining(larks), Code::INVALID_OBJECT_STATE);
  // A negative amount must not turn a donation into a withdrawal.
  refused(Bob, Donation(-100), Code::MAX_REACHED);
  refused(Bob, Donation(99), Code::MAX_REACHED);
  // The amount itself is acceptable, but Bob has only 150 gold.
  refused(Bob, Donation(200), Code::NOT_ENOUGH_MONEY);
  refused(Bob, With(&CompleteGuildMissionRequest::MissionId, 101), Code::MISSING_OBJECT);
  refused(Bob, RetreatFromAssignedOutpostRequest(), Code::MISSING_OBJECT);
  EXPECT_EQ(everything(), before);
}

TEST_F(GuildTest, GuildsAreRankedAndSearchedAndCanBeFull) {
  const std::string larks = Do(Cat, Founding("Meadowlarks", false)).CreatedGuildGUID;
  // A single point of experience is enough to pass the Owls, who have none.
  Change<GuildRegister>(0, [&](GuildRegister& guilds) { guilds.Get(larks).Exp = 1; });
  using Range = QueryGuildsInRankingRangeRequest;
  EXPECT_EQ(Listed(Dan, With(&Range::From, 1, &Range::To, 100)), (Names{"Meadowlarks", "Owls"}));
  // Ranks count from 1 and both ends are included, so 2 to 2 is exactly the second guild.
  EXPECT_EQ(Listed(Dan, With(&Range::From, 2, &Range::To, 2)), Names{"Owls"});
  // The keyword may be any part of a name, while the name search below needs the whole name. Both
  // ignore case.
  EXPECT_EQ(Listed(Dan, With(&QueryGuildKeywordSearchRequest::Keyword, "LARK")), Names{"Meadowlarks"});
  EXPECT_EQ(Listed(Dan, With(&QueryGuildNameSearchRequest::Name, "owls")), Names{"Owls"});
  EXPECT_EQ(Listed(Dan, With(&QueryGuildNameSearchRequest::Name, "Meadow")), Names{});
  // A closed guild is listed too, because it still takes applications.
  EXPECT_EQ(Listed(Dan, QueryJoinableGuildRequest()), (Names{"Owls", "Meadowlarks"}));

  // Keeps Ann and Bob and adds eight entries with the filler id 99, which makes the ten members
  // that a guild of level 1 can hold.
  ChangeOwls([](Guild& guild) { guild.Members.resize(10, 99); });
  EXPECT_EQ(Listed(Dan, QueryJoinableGuildRequest()), Names{"Meadowlarks"});
  EXPECT_EQ(CodeOf(Dan, Joining(owls)), Code::MAX_REACHED);
  ChangeOwls([](Guild& guild) { guild.Exp = 1000; });
  // Uses up all 1,000 points and raises the member limit, so Dan fits in as the eleventh. The Owls
  // then rank first with 0 points against 1, because the level counts before the experience.
  Do(Ann, LevelUpGuildRequest());
  Do(Dan, Joining(owls));
  const Proto_GuildInfo info = Owls();
  EXPECT_EQ(std::tuple(info.Level, info.Exp, info.Rank), std::tuple(2, 0, 1));
}

TEST_F(GuildTest, ClientAndServerAgreeOnMissionsAndDonations) {
  // The mission is worth 30 points, which brings the guild to exactly 1,000.
  ChangeOwls([](Guild& guild) { guild.Exp = 970; });
  const auto missions = Do(Bob, RefreshGuildMissionProgressRequest()).MissionsInProgress;
  ASSERT_EQ(missions.size(), 3u);
  EXPECT_EQ(Do(Bob, RefreshGuildMissionProgressRequest()).MissionsInProgress, missions)
      << "missions are only drawn once a day";
  const auto delivery = With(&CompleteGuildMissionRequest::MissionId, 101);  // 60 timber
  // Replaces the drawn missions with a known one, since the draw can't be relied on to contain it.
  Change<GuildMissions>(Bob, [](GuildMissions& own) {
    using Mission = Proto_GuildMissionProgress;
    own.Missions = {With(&Mission::GuildQuestId, 101, &Mission::RandomBoxCount, 1)};
  });
  // One timber too few must be refused without taking the 59. With 125, the delivery takes 60 and
  // leaves 65.
  SetMaterial(Bob, Timber, 59);
  EXPECT_EQ(CodeOf(Bob, delivery), Code::NOT_ENOUGH_NUMBER_OF_OBJECTS);
  SetMaterial(Bob, Timber, 125);
  Change<PlayerRecord>(Bob, [](PlayerRecord& own) { own.User.GuildBoxes = 2; });

  EnterGame(Bob);
  auto& guilds = Guilds();
  // The client gets the guild as it was before the delivery. Its 1,000 points and 10 gold below
  // therefore come from its own sum in CompleteGuildQuest and not from the server's answer to a
  // later query.
  guilds.SetMyGuildInfo(std::make_shared<GuildState::GuildInfo>(Owls()));
  guilds.SetGuildQuests(Do(Bob, RefreshGuildMissionProgressRequest()).MissionsInProgress);
  // The delivery has to survive a dropped message and still be counted only once on both sides.
  peers.Game().Faults.Add({.What = Fault::Kind::Drop, .Request = "CompleteGuildMissionRequest"});
  guilds.CompleteGuildQuest(Do(Bob, delivery).MissionId);
  EXPECT_EQ(std::tuple(Owls().Exp, Owls().Gold), std::tuple(1000, 10));
  EXPECT_EQ(guilds.GetMyGuildInfo()->GetGuildExp(), 1000u);
  EXPECT_EQ(guilds.GetMyGuildInfo()->GetGuildStar(), 10u);
  EXPECT_EQ(Items().GetItemCount(Timber), 65);
  EXPECT_EQ(Do(Bob, InventoryDataRequest()).MaterialList.at(0).Amount, 65);

  // 450 is accepted, 100 more is refused, 40 still fits and 0 is never a donation. That makes 490,
  // and with the mission's 10 gold the guild holds 500.
  for (const std::int32_t gold : {450, 100, 40, 0}) {  // the second donation is too large
    GameClient& bob = GameOf(Bob);
    EXPECT_EQ(bool(bob.Await(Actions::Donate(gold))), gold == 450 || gold == 40);
  }
  EXPECT_EQ(CodeOf(Bob, With(&GuildDonationRequest::Amount, 1)), Code::MAX_REACHED);
  EXPECT_EQ(Owls().Gold, 500);
  EXPECT_EQ(Self().Gold(), StartGold - 490);
  EXPECT_EQ(User(Bob).Gold, StartGold - 490);

  // The mission's box and the two boxes of earlier missions arrive by mail, and can be collected.
  const auto mails = Do(Bob, With(&MailDataRequest::MailKind, std::uint8_t{2})).MailList;
  ASSERT_EQ(mails.size(), 3u);
  Do(Bob, With(&MailReceiveRequest::MailId, mails[0].MailId));

  // Leaving and joining again must not reopen a mission that was completed today.
  Do(Bob, LeaveGuildRequest());
  Do(Bob, Joining(owls));
  EXPECT_EQ(CodeOf(Bob, delivery), Code::INVALID_OBJECT_STATE);
  SkipDays(1);
  const auto next = Do(Bob, RefreshGuildMissionProgressRequest()).MissionsInProgress;
  // Counts the missions that aren't completed, so all three of the new day must be open.
  EXPECT_EQ(std::ranges::count(next, false, &Proto_GuildMissionProgress::Completed), 3);

  // The guild keeps the experience that exceeds the previous level.
  Do(Ann, LevelUpGuildRequest());
  EXPECT_EQ(std::pair(Owls().Level, Owls().Exp), std::pair(2, std::int64_t{30}));
}

TEST_F(GuildTest, AGuildGetsANewMasterWhenItsMasterLeavesTheGame) {
  Do(Cat, Joining(owls));
  // Closes the guild after Cat has joined, so that Dan is only an applicant when he leaves the
  // game. His application must go with him.
  Do(Ann, CloseGuildRequest());
  Do(Dan, Joining(owls));
  Do(Dan, UserLeaveRequest());
  Do(Ann, UserLeaveRequest());
  EXPECT_EQ(User(Ann).JoinedGuild, "");
  // The mastership passes to Bob, although Cat is a member too.
  EXPECT_EQ(Owls().GuildMaster, Bob);
  EXPECT_EQ(IdsOf(Do(Bob, QueryGuildAppliedMembersRequest()).AppliedUsers), Ids{});
  Do(Cat, UserLeaveRequest());
  Do(Bob, UserLeaveRequest());
  // The guild ends with its last member, so its id is no longer found.
  EXPECT_EQ(CodeOf(Ann, Joining(owls)), Code::NOT_FOUND);
}

TEST_F(GuildTest, APassingCartShowsItsOwnersGuild) {
  bool wasMember = false;
  // The owner of the cart is drawn at random, so this repeats until a member's cart passes. Carts
  // of other players seen on the way must show no guild.
  for (int carts = 0; carts < 200 && !wasMember; ++carts) {
    const auto cart = Do(Cat, RandomFriendCreateRequest());
    wasMember = cart.UserID == Ann || cart.UserID == Bob;
    EXPECT_EQ(cart.GuildName, wasMember ? "Owls" : "");
  }
  EXPECT_TRUE(wasMember);
}

TEST_F(GuildTest, AGuildCanHaveTenOutpostsDefendedByMembers) {
  // A guild starts with one outpost, so nine purchases fill it up to ten.
  for (int bought = 0; bought < 9; ++bought) Do(Ann, PurchaseOutpostRequest());
  EXPECT_EQ(CodeOf(Ann, PurchaseOutpostRequest()), Code::MAX_REACHED);
  using Assign = AssignUserToOutpostRequest;
  const auto last = With(&Assign::SectorID, 4, &Assign::LocationID, 4, &Assign::UserID, Bob);
  Do(Ann, last);
  Do(Bob, RetreatFromAssignedOutpostRequest());
  // Assigning Bob again shows that his retreat has freed the place. This time he leaves the guild
  // instead, which must end the assignment too, so that he has nothing to retreat from after he
  // rejoins.
  Do(Ann, last);
  Do(Bob, LeaveGuildRequest());
  Do(Bob, Joining(owls));
  EXPECT_EQ(CodeOf(Bob, RetreatFromAssignedOutpostRequest()), Code::MISSING_OBJECT);
}

}  // namespace
}  // namespace talvora
