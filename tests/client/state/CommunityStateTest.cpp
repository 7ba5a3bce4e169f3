/*
 * Feeds server answers about friends, gem gifts, village visits, guilds and notices into the
 * client's state, then checks the resulting lists, counters and change signals. The tests based on
 * StateTest call the managers directly and move the clock by hand. The one based on RequestTest
 * runs the whole GameDataManager frame by frame and counts the requests that reach the server
 * object. Signals matter as much as values here: an update that changes nothing has to stay
 * silent.
 */
#include "client/masterdata/MasterData.hpp"
#include "client/masterdata/tables/CommunityTables.hpp"
#include "client/masterdata/tables/GuildTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/protocol/messages/community/VillageVisits.hpp"
#include "client/protocol/messages/masterdata/Quests.hpp"
#include "client/protocol/messages/records/Guilds.hpp"
#include "client/state/GameDataManager.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/PlayerGoods.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/state/social/GuildState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "tests/client/state/GrownPlayer.hpp"
#include "tests/client/state/RequestTest.hpp"
#include "tests/client/state/StateTest.hpp"

namespace talvora {
namespace {

Proto_Friend player(std::int64_t id, std::int64_t lastLogin) {
  Proto_Friend record;
  record.UserID = id;
  record.Name = "P" + std::to_string(id);
  record.LastLogin = lastLogin;
  return record;
}

using CommunityStateTest = StateTest;

TEST_F(CommunityStateTest, FriendsAreSorted) {
  QueryFriendListResponse answer;
  // Friends are ordered by their last login, latest first: 300, 200, 100 gives the ids 2, 3, 1.
  // The waiting entry with the user id 0 is dropped, so one of the two remains.
  answer.Friends = {player(1, 100), player(2, 300), player(3, 200)};
  answer.WaitFriends = {player(0, 0), player(9, 50)};
  answer.TodayFPCount = 4;
  Friends().SetFriendList(answer);
  const auto ids = [&] {
    std::vector<std::int64_t> ids;
    for (const auto& each : Friends().All()) ids.push_back(each->UserId);
    return ids;
  };
  EXPECT_EQ(ids(), (std::vector<std::int64_t>{2, 3, 1}));
  EXPECT_EQ(Friends().WaitFriends().size(), 1u);

  int changes = 0;
  Friends().OnChangeFriends.Add([&] { ++changes; });
  // Friend 1 is already listed. The newer login of 400 replaces the old one of 100 and moves the
  // entry from the end to the front.
  Proto_Friend mutual = player(1, 400);
  mutual.EachOtherStatus = 1;
  Friends().AddFriend(mutual);
  EXPECT_EQ(ids(), (std::vector<std::int64_t>{1, 2, 3})) << "listed once, with the new record";
  EXPECT_TRUE(Friends().IsFriendEachOther(1));
  // Removing an unknown id raises no signal, so the two changes come from AddFriend and from the
  // removal of friend 2.
  Friends().RemoveFriend(77);
  Friends().RemoveFriend(2);
  EXPECT_EQ(changes, 2);
  EXPECT_FALSE(Friends().IsFriend(2));

  const auto first = Friends().GetFriend(3);
  EXPECT_FALSE(first->IsCanReceive());
  // A step of 86,400 seconds crosses exactly one midnight, whatever the time of day at Start is.
  pass(86'400);
  EXPECT_TRUE(first->IsCanReceive()) << "on the next day";
  first->OnReceiveFriendPoint();
  EXPECT_FALSE(first->IsCanReceive()) << "once a day";
}

TEST_F(CommunityStateTest, GiftsChangeOnlyWhenTheyDiffer) {
  auto& gems = Friends().FriendReceiveGem();
  int changes = 0;
  gems.OnChange.Add([&] { ++changes; });
  QueryTownRecvGemListResponse answer;
  answer.TodaySendCount = 3;
  answer.Users.resize(2);
  gems.SetData(answer);
  // An equal answer must not signal again. The comparison covers the contents of the entries and
  // not just their number, as the changed nickname below shows.
  gems.SetData(answer);
  EXPECT_EQ(changes, 1);
  EXPECT_EQ(gems.GetReceiveCount(), 2);
  EXPECT_EQ(gems.GetSendCount(), 7);
  answer.Users[1].Nickname = "New";
  gems.SetData(answer);
  EXPECT_EQ(changes, 2);
  // Receive empties the list and signals. The answer that was already known therefore differs from
  // the current state again, which brings the count from 2 to 4.
  gems.Receive();
  gems.SetData(answer);
  EXPECT_EQ(changes, 4) << "the same friends have sent gems again";
}

TEST_F(CommunityStateTest, EndingAVisitClearsItsData) {
  FriendTownDecoDataResponse answer;
  answer.UserID = 5;
  answer.Carts.resize(1);
  // A visited village's cart is looked up by the UID of its building, not by its own id.
  answer.Carts[0].BuildingUID = 8;
  answer.BuildingList.resize(3);
  Friends().SetFriendTownDeco(answer);
  EXPECT_FALSE(Game().IsMyVillage());
  EXPECT_FALSE(Friends().FriendTownDecoData().IsMyVillage()) << "even if the answer contains no level";
  EXPECT_TRUE(Friends().GetFriendTownDecoCart(8));
  // During the visit, the building manager lists the friend's three buildings in place of the
  // player's own.
  EXPECT_EQ(Buildings().BuildingDatas().size(), 3u);
  Friends().ClearFriendTownDeco();
  EXPECT_TRUE(Game().IsMyVillage());
  EXPECT_TRUE(Friends().FriendTownDecoData().IsMyVillage());
  EXPECT_FALSE(Friends().GetFriendTownDecoCart(8));
}

TEST_F(CommunityStateTest, GuildsAndTheirMissions) {
  auto& guilds = Guilds();
  using Order = GuildState::GuildManager::MemberSortingOrder;
  Proto_GuildInfo info;
  info.GUID = "g";
  info.Level = 1;
  info.Exp = 950;
  info.GuildMaster = 3;
  // The manager shares this object with the test, so the experience and stars that a mission adds
  // can be read from it directly.
  const auto guild = std::make_shared<GuildState::GuildInfo>(info);
  guilds.SetMyGuildInfo(guild);
  EXPECT_TRUE(guilds.AreGuildQuestsStale());

  // The player comes first and master 3 second, before levels are compared: member 5 has level 9
  // and still follows them. A plain byte comparison of the names would put "Zoe" before "émile",
  // because the bytes of "é" are larger than "Z".
  Self().MemberId = 2;
  const char* names[]{"Zoe", "d", "c", "émile", "a"};
  std::vector<Proto_UserBrief> members(5);
  for (int i = 0; i < 5; ++i) {
    members[i].UserID = i + 1;
    members[i].Name = names[i];
    members[i].Level = i == 4 ? 9 : 1;
  }
  // The first member is sent twice and must be listed once.
  members.push_back(members[0]);
  guilds.SetMyGuildMembers(members);
  const auto ids = [&] {
    std::vector<std::int64_t> ids;
    for (const auto& member : guilds.GetMyGuildMemberInfos()) ids.push_back(member->GetId());
    return ids;
  };
  EXPECT_EQ(ids(), (std::vector<std::int64_t>{2, 3, 5, 4, 1})) << "the player, the master, then by level and name";
  members[0].UserID = 7;
  guilds.AddMyGuildMemberInfo(std::make_shared<GuildState::GuildMemberInfo>(members[0], 0, 1000));
  // Sorting by contribution gives the player no special place: member 7, who has contributed 1000,
  // comes first. The others keep the order they had.
  guilds.SortMyGuildMemberInfo(Order::ContributionGold);
  EXPECT_EQ(ids(), (std::vector<std::int64_t>{7, 2, 3, 5, 4, 1}));

  constexpr std::int32_t Timber60 = 101;
  guilds.SetGuildQuests({MakeRecord<Proto_GuildMissionProgress>(Timber60, false, 1)});
  EXPECT_FALSE(guilds.AreGuildQuestsStale());
  const std::int32_t timber = GuildRows().GetGuildQuest(Timber60)->GetTargetItemId();
  Items().AddMaterialItem(timber, 100, false);
  guilds.CompleteGuildQuest(Timber60);
  // The second call must do nothing. The mission takes 60 of the 100 items once, and the
  // experience goes from 950 to the limit of 1000.
  guilds.CompleteGuildQuest(Timber60);
  EXPECT_EQ(Items().GetItemCount(timber), 40) << "once";
  EXPECT_EQ(guild->GetGuildExp(), 1000u) << "experience stops at the amount that the level requires";
  EXPECT_EQ(guild->GetGuildStar(), 10u);
  // Taking 11 stars from 10 stops at zero.
  guild->DecreaseGuildStar(11);
  EXPECT_EQ(guild->GetGuildStar(), 0u);
}

TEST_F(CommunityStateTest, EachRewardHasAnInventory) {
  const std::int32_t maker = PiggyRows().GetPiggyIdListByPiggyType(PiggyType::MAKE).front();
  EXPECT_EQ(ExpandMethods::ConvertInventoryType({RewardType::Piggy, maker, 1}), InventoryType::MakePiggy);
  EXPECT_EQ(ExpandMethods::ConvertInventoryType({RewardType::Item, 20002, 1}), InventoryType::Product);
  EXPECT_EQ(ExpandMethods::ConvertInventoryType({RewardType::Gold, 0, 1}), InventoryType::Material);
}

TEST_F(RequestTest, GiftsAndNoticesAreRefreshed) {
  GameDataManager::Instance().Init([] {});
  frames(5);
  ASSERT_TRUE(GameDataManager::Instance().isReady());
  // Plays the given number of seconds, one frame per second, and returns how many gift requests
  // were sent in that time. The list is cleared first, so earlier requests don't count.
  const auto refreshes = [&](std::int32_t seconds) {
    server->asked.clear();
    for (; seconds > 0; --seconds) {
      clock->time += std::chrono::seconds(1);
      frames(1, 1);
    }
    return std::ranges::count(server->asked, "QueryTownRecvGemListRequest");
  };
  EXPECT_EQ(refreshes(3), 1);
  // The first request falls into seconds 1 to 3, and the next one must come after second 593 but
  // by second 613, which is an interval of roughly ten minutes.
  EXPECT_EQ(refreshes(590), 0);
  EXPECT_EQ(refreshes(20), 1);
  // Counts the last 20 seconds only, since the list was cleared when they began.
  EXPECT_EQ(std::ranges::count(server->asked, "InGameNoticeListRequest"), 1);
}

TEST_F(CommunityStateTest, ActiveNoticesRepeatOneAtATime) {
  const auto start = static_cast<std::int32_t>(Timer::GetUnixTime());
  Master_Notices notices;
  // Times are given relative to the start of the test. The ids count up from 1, because the notice
  // is already in the list when its size is read.
  const auto add = [&](const char* text, std::int32_t from, std::int32_t until, std::int32_t interval) {
    Master_Notice& notice = notices.Data.emplace_back();
    notice.NoticeID = static_cast<std::int32_t>(notices.Data.size());
    notice.Notice = text;
    notice.StartTime = start + from;
    notice.EndTime = start + until;
    notice.RepeatTime = interval;
  };
  add("first", -1, 50, 20);
  add("second", -1, 40, 10);
  add("later", 60, 70, 100);

  NoticeSchedule schedule;
  std::vector<std::pair<int, std::string>> shown;
  int second = 0;
  // Notes the second of each change. The counter is raised before the schedule is updated, so the
  // first notice appears at second 1.
  schedule.OnChange.Add([&] { shown.emplace_back(second, schedule.GetShownNotice()); });
  while (second < 90) {
    if (second % 15 == 0) {  // a refresh doesn't change when a notice is shown
      MasterData::Instance().SetInGameNoticeData(notices);
      schedule.SetNotices(CommunityRows().InGameNotices());
    }
    ++second;
    clock->time += std::chrono::seconds(1);
    // Postponing replaces the update in these two seconds and lengthens the display by as much:
    // "later" stays from 61 to 68, where the other notices stay for five seconds.
    second == 62 || second == 63 ? schedule.Postpone() : schedule.Update();
  }
  // "first" and "second" are both due at the beginning, but the second has to wait until the first
  // is gone. Neither appears after its end at 50 and 40, and "later" has an interval too long for
  // a repetition.
  const decltype(shown) expected{{1, "first"},   {6, ""},  {12, "second"}, {17, ""}, {22, "first"}, {27, ""},
                                 {34, "second"}, {39, ""}, {43, "first"},  {48, ""}, {61, "later"}, {68, ""}};
  EXPECT_EQ(shown, expected);
}

}  // namespace
}  // namespace talvora
