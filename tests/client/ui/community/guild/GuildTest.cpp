/*
 * Tests the guild screen: membership, donations, the master's tools, and the assignment of areas,
 * birds and drivers for a war. The fixture keeps a guild description that the test server returns
 * on each query, so a change to it reaches the client with its next fetch. Several tests change
 * this data behind the client's back and check when it fetches again. Others call popups directly,
 * or change the server's own guild, which is separate from the fixture's copy.
 */
#include "client/protocol/messages/community/GuildMembers.hpp"
#include "client/protocol/messages/community/GuildQueries.hpp"
#include "client/protocol/messages/community/GuildWar.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/social/GuildMembership.hpp"
#include "client/state/social/GuildState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/community/guild/common/GuildViews.hpp"
#include "client/ui/community/guild/troops/UIGuildBattleManageDeploymentPopup.hpp"
#include "client/ui/community/guild/war/GuildBattlePopups.hpp"
#include "client/ui/community/guild/war/UIGuildBattleManageDefenceAreaPopup.hpp"
#include "peers/host/Peers.hpp"
#include "peers/player/Guilds.hpp"
#include "peers/server/GameServer.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

// The test server returns the guild as set by each test, so that it can have states that are hard to reach by playing.
class GuildTest : public GameFixture {
 protected:
  void SetUp() override {
    Servers().PrepareNextPlayer("like settled\nneighbours quiet\nguild Acorns\n");
    Enter();
    guild.GUID = Self().GuildGUID;
    guild.Name = "Acorns";
    guild.Level = 5;  // limits the guild to 2,500 stars
    guild.GuildMaster = Self().MemberId;
    // The handler copies the guild on each request, so tests can change it later, while the client
    // keeps what it fetched before.
    Servers().Game().Handle<QueryGuildInfoRequest>([this](Session&, const auto&, auto& answer) {
      ++fetches;
      answer.GuildInfo = guild;
    });
  }
  void OpenGuild() {
    Tap("ButtonGuild");
    Until("Info/Members/Card");
  }
  void CloseGuild() {
    Tap("MainFrame/Close");
    Until([] { return !UIGuild::Shown(); });
  }
  void RemovePlayerFromGuild() {
    const std::int64_t player = Self().MemberId;
    // Changes the server's guild without telling the client, which finds out through a later
    // request.
    Servers().Game().RunAs(player, [player](Session& session) { RequireGuild(session).Remove(player); });
  }
  template <class Part>
  static Part& Get() {
    // The argument includes inactive parts, so popups can be reached before they are shown. The
    // guild screen must exist.
    return *UIGuild::Find()->object().getInChildren<Part>(true);
  }
  template <class Popup, class Widget = Text>
  static Widget& WidgetOf(const char* path) {
    return *Get<Popup>().object().child(path)->template get<Widget>();
  }

  Proto_GuildInfo guild;
  // Atomic, because the handler that counts may run on another thread than the test.
  std::atomic<int> fetches = 0;
};

TEST_F(GuildTest, MembersCannotLeaveOrBeRemovedDuringAWar) {
  // The season ID puts the guild into a war. It has to be set before the screen opens and fetches.
  guild.GuildWarSeasonID = 3;
  OpenGuild();
  Tap("ButtonMasterGuildManage");
  Tap("Info/Members/Banish");
  Until("Nobody can be banished while the guild is attacking.");
  Tap("Common/ButtonConfirm");
  Get<UIGuildBattleNeedMoreMemberPopup>().Show();
  EXPECT_TRUE(IsShown("Find more members to take part in the war."));
  Tap("NeedMoreMembers/ButtonConfirm");

  // Another player becomes master. The update time of 0 then makes the client's copy outdated, so
  // that reopening the screen fetches the change.
  guild.GuildMaster = 1;
  CloseGuild();
  Guilds().SetMyGuildUpdateTime(0);
  OpenGuild();
  Tap("ButtonMemberGuildQuit");
  Until("Nobody can leave while the guild is attacking.");
  EXPECT_FALSE(IsShown("Common/ButtonCancel"));
  Tap("Common/ButtonConfirm");
  Wait(0.2);
  EXPECT_TRUE(Self().HasJoinedGuild);
}

TEST_F(GuildTest, WarPageDoesNotMarkTheMembersAsFetched) {
  OpenGuild();
  Tap("TabSearch");
  Until("Search/Details");
  // Lets the fetched guild become outdated, so that the war page has a reason to fetch it.
  Wait(21);
  const int before = fetches;
  Tap("TabWar");
  // The war page fetches once, and the info page fetches again because the members still count as
  // outdated: two in total. Switching back and forth right after that adds none.
  Until([&] { return fetches == before + 1; });
  Tap("TabInfo");
  Until([] { return !Guilds().AreMembersStale(); });
  EXPECT_EQ(fetches, before + 2);

  Tap("TabWar");
  Tap("TabInfo");
  Wait(0.2);
  EXPECT_EQ(fetches, before + 2);
}

TEST_F(GuildTest, PageIsKeptUnlessThePlayerClosesTheScreen) {
  OpenGuild();
  Tap("TabWar");
  // Deactivating the object isn't the same as closing it: the war page comes back. After a real
  // close the main frame is hidden at first, which is checked without waiting.
  UIGuild::Find()->object().setActive(false);
  UIGuild::Open();
  Until("War/Own");

  CloseGuild();
  UIGuild::Open();
  EXPECT_FALSE(IsShown("UIGuild/MainFrame"));
}

TEST_F(GuildTest, PreviousGuildIsNotShownAfterJoiningAnother) {
  OpenGuild();
  CloseGuild();
  // The GUID stays the same, so the client can't tell the guilds apart by it and has to drop the
  // old data on joining.
  guild.Name = "Teapot";
  GuildMembership::Instance().Join(guild.GUID, false);
  Refuse("QueryGuildMembersRequest");
  Tap("ButtonGuild");
  Tap("TabSearch");
  Tap("TabInfo");
  EXPECT_FALSE(IsShown("Info/Head/Acorns"));
  EXPECT_TRUE(IsShown("Info/Head/Teapot"));
}

TEST_F(GuildTest, AcceptingAnApplicantOutdatesTheMemberList) {
  // The server has no applicant 77, so this handler accepts the request with an empty answer.
  Servers().Game().Handle<AcceptGuildMemberRequest>([](Session&, const auto&, auto&) {});
  OpenGuild();
  Actions::AcceptGuildApplicant(77);
  Wait(0.3);
  EXPECT_TRUE(Guilds().AreMembersStale());
}

TEST_F(GuildTest, ShortListsOpenAtTheirFirstRow) {
  OpenGuild();
  Tap("ButtonMasterGuildManage");
  Tap("ButtonMasterGuildMasterEntrust");
  auto& rows = *UIGuild::Find()->object().child("Popup/Master/Successors/Frame/List/Viewport/Content");
  // Imitates a list that was scrolled before it was closed.
  rows.get<RectTransform>()->setAnchoredPosition(Vec2(0, 300));
  Tap("Successors/Close");
  Tap("ButtonMasterGuildMasterEntrust");
  Wait(0.3);
  EXPECT_EQ(rows.get<RectTransform>()->anchoredPosition().y, 0);
}

TEST_F(GuildTest, DonationIsLimitedByTheGuildsSpaceAndThePlayersGold) {
  // The guild holds up to 2,500 stars. At 2,450 the 50 that still fit replace the usual minimum of
  // 100. At 9,000 the space would be negative and counts as 0. The player's gold is the other
  // limit, as with 1,234.
  const struct {
    std::int64_t stars, gold;
    int least, most;
  } cases[]{
      {0, 12000, 100, 2500}, {0, 1234, 100, 1234}, {2450, 12000, 50, 50}, {2500, 12000, 0, 0}, {9000, 12000, 0, 0}};
  for (const auto& each : cases) {
    guild.Gold = each.stars;
    Guilds().SetMyGuildInfo(std::make_shared<GuildState::GuildInfo>(guild));
    Self().SetGoods(Currency::Gold, each.gold);
    const auto range = Actions::GetDonationRange();
    EXPECT_EQ(std::pair(range.Min, range.Max), std::pair(each.least, each.most)) << each.stars << " " << each.gold;
  }

  // This leaves space for 250 stars. One step down from there gives 200, a round hundred, not 150.
  guild.Gold = 2250;
  OpenGuild();
  Tap("ButtonAllDonation");
  Tap("Donation/Max");
  EXPECT_TRUE(IsShown("Donation/Gift/250"));
  Tap("Donation/Minus");
  EXPECT_TRUE(IsShown("Donation/Gift/200"));
  Refuse("GuildDonationRequest");
  Tap("Donation/ButtonConfirm");
  Wait(0.3);
  // Still the 12,000 gold from the last case of the table.
  EXPECT_EQ(Self().Gold(), 12000);
}

TEST_F(GuildTest, RefusalsChangeNothing) {
  guild.Message = "Old\nnews";
  guild.Open = true;
  Servers().Game().Handle<QueryGuildAppliedMembersRequest>([](Session&, const auto&, auto& answer) {
    Proto_UserBrief applicant;
    applicant.UserID = 77;
    // The same applicant twice must give a single row.
    answer.AppliedUsers = {applicant, applicant};
  });
  OpenGuild();

  // The server refuses this, because the player is only the guild's master in the client's data.
  Tap("ButtonMasterAcceptMember");
  Tap("Applicants/Accept");
  Tap("Applicants/Closed");
  Until("Applicants/Open/Check");
  EXPECT_TRUE(OwnGuild()->IsFreeJoin());
  EXPECT_EQ(UIGuild::Find()->object().child("Popup/Master/Applicants/Frame/List/Viewport/Content")->children().size(),
            1u);
  Tap("Applicants/ButtonConfirm");

  Refuse("RefreshGuildMissionProgressRequest", 400);
  Tap("ButtonAllQuest");
  Tap("ButtonMasterGuildManage");  // only visible when the missions are closed

  Tap("Notice/Edit");
  Type("NoticeEditor/Input", "New");
  Tap("NoticeEditor/ButtonConfirm");
  Wait(0.3);
  EXPECT_TRUE(IsShown("NoticeEditor"));
  EXPECT_EQ(OwnGuild()->GetNotice(), "Old\nnews");
  // The notice is drawn with a space in place of the line break.
  EXPECT_TRUE(IsShown("Info/Notice/Old news"));
}

TEST_F(GuildTest, RefusalsFetchWhatOthersHaveChanged) {
  // The applicant is in the first answer and missing from later ones, as if someone else had dealt
  // with the request.
  Servers().Game().Handle<QueryGuildAppliedMembersRequest>([first = true](Session&, const auto&, auto& answer) mutable {
    if (std::exchange(first, false)) answer.AppliedUsers.emplace_back().UserID = 77;
  });
  OpenGuild();
  Tap("ButtonMasterAcceptMember");
  Tap("Applicants/Accept");
  Until("Nobody is waiting to join.");
  Tap("Applicants/ButtonConfirm");

  // The guild fills up after the client has fetched it, so the client still offers a donation. The
  // refusal makes it fetch the new total.
  guild.Gold = 2500;
  Refuse("GuildDonationRequest", 8216);
  Tap("ButtonAllDonation");
  Tap("Donation/ButtonConfirm");
  Until("2,500 / 2,500");
  EXPECT_TRUE(IsShown("Your guild can't hold that many more stars now."));
}

TEST_F(GuildTest, NewMasterSeesTheMasterButtonsAfterFailingToLeave) {
  guild.GuildMaster = 1;
  OpenGuild();
  Tap("ButtonMemberGuildQuit");
  // The player becomes master while the question is open. The refusal leads to a fetch, which
  // brings the master's buttons.
  guild.GuildMaster = Self().MemberId;
  Refuse("LeaveGuildRequest", 8196);
  Tap("Common/ButtonConfirm");
  Until("ButtonMasterGuildManage");
}

TEST_F(GuildTest, RemovedMemberIsToldWhenOpeningTheMissions) {
  OpenGuild();
  RemovePlayerFromGuild();
  Tap("ButtonAllQuest");
  Until("Common/Acorns");
}

TEST_F(GuildTest, RemovedMemberSeesTheMessageOnce) {
  OpenGuild();
  RemovePlayerFromGuild();
  GameControl::Instance().Restart();
  Enter();
  Tap("ButtonGuild");
  Until("Common/Acorns");
  Tap("Common/ButtonConfirm");
  // The message has been confirmed, so the next opening goes straight to the page for players
  // without a guild.
  CloseGuild();
  Tap("ButtonGuild");
  Until("TabCreate");
  EXPECT_FALSE(IsShown("UIGuild/Common"));
}

TEST_F(GuildTest, ScreenClosesIfTheApplicationCannotBeChecked) {
  int changes = 0;
  GuildMembership::Instance().OnChangeGuild.Add([&] { ++changes; });
  // Only the client's data says that the player is waiting for an answer; on the server the
  // membership continues. The second opening therefore finds the guild and reports one change.
  Self().HasJoinedGuild = false;
  Self().HasRequestedGuildJoin = true;
  Refuse("QueryJoinedGuildRequest");
  Tap("ButtonGuild");
  Until([] { return !UIGuild::Shown(); });
  EXPECT_FALSE(Self().HasJoinedGuild);

  OpenGuild();
  EXPECT_TRUE(IsShown("TabWar"));
  EXPECT_EQ(changes, 1);
}

TEST_F(GuildTest, AreasAreAssignedBySectorAndLocation) {
  using Area = UIGuildBattleManageDefenceAreaPopup;
  std::vector<std::int64_t> sent;
  Servers().Game().Handle<AssignUserToOutpostRequest>(
      [&](Session&, const auto& request, auto&) { sent = {request.SectorID, request.LocationID, request.UserID}; });
  Servers().Game().Handle<RetractUserFromOutpostRequest>(
      [&](Session&, const auto& request, auto&) { sent = {request.SectorID, request.LocationID}; });
  OpenGuild();
  Tap("TabWar");
  Tap("ButtonDefence");
  // Area 302 is location 2 of sector 3: 302 / 100 = 3, and the remainder is 2.
  Tap("Area302");

  Get<Area>().SetAreaState(Area::AreaState::Deployable);
  // The extra parentheses keep the macro from splitting its argument at the comma of the template.
  // The button is disabled until a member is chosen.
  EXPECT_FALSE((WidgetOf<Area, Button>("Frame/Sheet/ButtonRight").isInteractable()));
  Tap("WarArea/Members/Clover");
  Tap("WarArea/ButtonRight");
  Wait(0.3);
  EXPECT_EQ(sent, (std::vector<std::int64_t>{3, 2, Self().MemberId}));

  // Taking a member back names no user, so two numbers are sent instead of three.
  Get<Area>().SetAreaState(Area::AreaState::Deploying);
  Tap("WarArea/ButtonLeft");
  Wait(0.3);
  EXPECT_EQ(sent, (std::vector<std::int64_t>{3, 2}));
}

TEST_F(GuildTest, AreaButtonsDependOnItsStateAndThePlayersRole) {
  using Area = UIGuildBattleManageDefenceAreaPopup;
  using enum Area::AreaState;
  // The expected text joins the labels of the active buttons in the order single, left, right, and
  // then the message. A master who has chosen nobody for area 201 gets two disabled buttons:
  // (Cancel request)|(Ask for birds)|Choose a member.
  const struct {
    bool isMaster;
    std::uint32_t area;
    Area::AreaState state;
    bool hasChosen;
    const char* offer;  // labels of the buttons; disabled ones are in brackets
  } cases[]{
      {false, 201, Deployable, false, ""},
      {false, 101, Assignable, false, "Decline|Send birds|Send your birds here."},
      {false, 101, Deployed, false, "(Decline)|Send birds|Send your birds here."},
      {true, 101, Deploying, false, "(Decline)|Send birds|Send your birds here."},
      {true, 404, Assignable, false, "Add this area|Add this area first, then you can defend it."},
      {true, 201, Deployable, false, "(Cancel request)|(Ask for birds)|Choose a member."},
      {true, 201, Deployable, true, "(Cancel request)|Ask for birds|Ask this member to send birds."},
      {true, 201, Deploying, true, "Cancel request|(Ask for birds)|The birds are on their way."},
      {true, 201, Deployed, true, ""},
  };
  OpenGuild();
  Area& popup = Get<Area>();
  popup.Show();
  for (const auto& each : cases) {
    Self().IsGuildMaster = each.isMaster;
    popup.Init(each.area, UIGuild::BattleMode::Defence);
    if (each.hasChosen) popup.SetSelectedMemberID(Self().MemberId);
    popup.SetAreaState(each.state);
    std::string offer;
    for (const char* path : {"Frame/Sheet/ButtonSingle", "Frame/Sheet/ButtonLeft", "Frame/Sheet/ButtonRight"}) {
      const Button& button = WidgetOf<Area, Button>(path);
      if (!button.object().isActiveSelf()) continue;
      const std::string label = button.object().getInChildren<Text>()->text();
      offer += (button.isInteractable() ? label : "(" + label + ")") + "|";
    }
    EXPECT_EQ(offer + WidgetOf<Area>("Frame/Sheet/Message").text(), each.offer);
  }
}

TEST_F(GuildTest, ServerStoresTheMastersChanges) {
  const std::int64_t player = Self().MemberId;
  // Here the player has to be master on the server too, or it would refuse the changes.
  Servers().Game().RunAs(player, [&](Session& session) { RequireGuild(session).Master = player; });
  OpenGuild();
  Tap("TabWar");
  Tap("ButtonDefence");
  Tap("Area201");
  Tap("WarArea/ButtonSingle");
  Tap("AddAreaResult/ButtonConfirm");
  Tap("WarArea/Close");
  Wait(0.3);  // the next close button is at the same position
  Tap("WarMap/Close");
  Tap("TabInfo");
  Tap("ButtonMasterGuildManage");
  Tap("Explanation/Edit");
  std::string farmers;  // short enough for the field, but too many bytes for the server
  while (farmers.size() < 1200) farmers += "👩🏽‍🌾";
  Type("ExplanationEditor/Input", farmers);
  Tap("ExplanationEditor/ButtonConfirm");
  Until([this] { return !IsShown("ExplanationEditor"); });
  Tap("Info/Members/Banish");
  Tap("Master/Banish/ButtonConfirm");
  Until("Common");
  EXPECT_EQ(Guilds().GetMyGuildMemberInfos().size(), 13u);
  Servers().Game().RunAs(player, [&](Session& session) {
    const Guild& kept = RequireGuildAsMaster(session);
    EXPECT_EQ(kept.Outposts.size(), 2u);
    // One farmer has 15 bytes, so the text has 80 x 15 = 1,200. The server keeps 990 = 66 x 15,
    // which cuts between two emojis and not inside one.
    EXPECT_EQ(kept.Description, farmers.substr(0, 990));
    EXPECT_EQ(kept.Members.size(), 13u);
  });
}

TEST_F(GuildTest, SlotsAcceptOnlyBirdsThatThePlayerOwns) {
  OpenGuild();
  auto& popup = Get<UIGuildBattleManageDeploymentPopup>();
  popup.Show();
  popup.SetState(UIGuildBattleManageDeploymentPopup::State::Unit);
  const auto taken = [&] {
    return std::ranges::count_if(popup.object().getAllInChildren<UIGuildBattleManageUnitDeployedElement>(false),
                                 [](const auto* slot) { return slot->object().child("Unit")->isActiveSelf(); });
  };
  const auto kinds = GuildBirds::OwnedKinds();
  // Looks for a kind that is owned exactly twice, so the third tap must be ignored.
  const auto doves = std::ranges::find(kinds, 2, GuildBirds::OwnedCount);
  ASSERT_NE(doves, kinds.end());
  for (int tap = 0; tap < 3; ++tap) Get<UIGuildBattleManageUnit>().SetUnit(*doves);
  EXPECT_EQ(taken(), 2);
  // Offers more birds than fit, so that the 10 slots are the limit.
  for (const std::int32_t kind : kinds)
    for (int tap = 0; tap < 8; ++tap) Get<UIGuildBattleManageUnit>().SetUnit(kind);
  EXPECT_EQ(taken(), 10);
  // Emptying a slot moves the later birds up, so the gap is at the end: 9 birds remain in slots 1
  // to 9.
  Tap("Slot3");
  EXPECT_TRUE(IsShown("Slot9/Unit"));
  EXPECT_FALSE(IsShown("Slot10/Unit"));
}

TEST_F(GuildTest, LockedBirdCannotBeTheDriver) {
  Buildings().GetOwnBuilding(BuildingType::BirdCamp)->Level = 1;  // herons need level 2
  OpenGuild();
  auto& popup = Get<UIGuildBattleManageDeploymentPopup>();
  popup.Show();
  popup.Init(101);
  Tap("WarTroops/Drivers/Goose");
  Tap("WarTroops/Drivers/Heron");
  EXPECT_TRUE(IsShown("DriverTab/Driver/Goose"));
}

TEST_F(GuildTest, ShowsTheLastLoginAndChecksGuildNames) {
  const auto ago = [](std::int64_t minutes) {
    return LastLoginLine(Timer::ConvertUnixTimeToDateTime(static_cast<std::uint64_t>(Timer::Now() - minutes * 60)));
  };
  // A login in the future, as with clocks that differ, counts as now. 49 hours and 5 minutes are
  // rounded down to 2 days.
  EXPECT_EQ(ago(-5), "Just now");
  EXPECT_EQ(ago(59), "Came by 59 min ago");
  EXPECT_EQ(ago(49 * 60 + 5), "Came by 2 d ago");

  using enum Actions::GuildNameFault;
  // Three UTF-16 units are too few, four are enough. 도토리 has three despite its 9 bytes, while two
  // pigs have four.
  for (const char* name : {"Owl", "도토리"}) EXPECT_EQ(Actions::FindGuildNameFault(name), TooShort) << name;
  for (const char* name : {"도토리들", "🐷🐷", "👩‍🌾1️⃣"})
    EXPECT_EQ(Actions::FindGuildNameFault(name), None) << name;
  // Blanks, tags, and invisible or direction-changing characters are refused. A zero-width joiner
  // is accepted inside an emoji, as in the farmer above, but not at the end of a name.
  for (const char* name : {"Owls ", "<b>Owls", "Owls\u202E", "Owl\u200B", "Owl\u2028", "Owl\u3164", "Owl\u2800",
                           "👩‍🌾 1️⃣", "Owls1\u200D", "Owls🐷\u200D"})
    EXPECT_EQ(Actions::FindGuildNameFault(name), BadLetter) << name;
}

}  // namespace
}  // namespace talvora
