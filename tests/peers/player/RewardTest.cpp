/*
 * Checks how the player server pays rewards, either directly into the player's record or as mail
 * to be claimed later. The tests put a record or mailbox into a known state, send requests with Do
 * or CodeOf, and compare the replies, the stored data and, in some places, the client's own state.
 * Much depends on the server's clock, so hours or days are skipped between requests, and the order
 * of these steps matters. Repeated, early, late and foreign claims must each be refused with their
 * own code.
 */
#include "client/protocol/messages/community/FriendDiscovery.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/protocol/messages/community/Mail.hpp"
#include "client/protocol/messages/community/NewbieQuests.hpp"
#include "client/protocol/messages/community/Notices.hpp"
#include "client/protocol/messages/community/Rankings.hpp"
#include "client/protocol/messages/gameplay/Stands.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/NewbieQuestState.hpp"
#include "peers/player/Mailbox.hpp"
#include "peers/player/NewbieQuests.hpp"
#include "tests/peers/player/CommunityServerTest.hpp"

namespace talvora {
namespace {

using ActionTypes = GameEventSystem::ActionTypes;
using Kind = Mailbox::Kind;

// Tests mail, and the rewards for attendance, videos, newbie quests and rankings.
class RewardTest : public CommunityServerTest {
 protected:
  std::vector<Proto_Mail> Mails(std::int64_t member, Kind kind) {
    return Do(member, With(&MailDataRequest::MailKind, static_cast<std::uint8_t>(kind))).MailList;
  }
  // Claims all mail of one kind. The reply lists just the rewards that were taken: mail that
  // doesn't fit into the storage is left out of it, without an error.
  std::vector<Proto_MailReward> TakeAll(std::int64_t member, Kind kind) {
    return Do(member, With(&MailAllReceiveRequest::MailKind, static_cast<std::uint8_t>(kind))).Rewards;
  }
  static MailReceiveRequest Taking(const Proto_Mail& mail) { return With(&MailReceiveRequest::MailId, mail.MailId); }
  static RewardAddRequest Claim(std::int32_t reward) { return With(&RewardAddRequest::RewardIndex, reward); }
  static GetNewbieRewardRequest QuestClaim(std::int16_t day, std::int32_t quest) {
    return With(&GetNewbieRewardRequest::day, day, &GetNewbieRewardRequest::questId, quest);
  }

  // Replaces the whole action history with this one record, so a count that was set before for
  // another action is gone afterwards.
  void SetCount(std::int64_t member, ActionTypes action, std::int32_t parameter, std::int64_t count) {
    using Action = GameEventSystem::ActionRecord;
    Change(member, [&](PlayerRecord& player) {
      player.Events.ActionHistory.Actions = {With(&Action::ActionType, static_cast<std::int32_t>(action),
                                                  &Action::Param1, parameter, &Action::Param2, count)};
    });
  }

  // Buys at Dan's stand. Each purchase scores one point.
  void BuyAtDansStand(std::int64_t buyer, int times) {
    // Each round gives Dan exactly the one timber that he offers, and the buyer takes it from the
    // same slot. The slot number advances only after the purchase.
    for (; times > 0; --times) {
      using Offer = RegisterGoodsRequest;
      SetMaterial(Dan, Timber, 1);
      Change(Dan, [](PlayerRecord& player) { player.User.MaxSlotCount = 100; });
      Do(Dan, With(&Offer::ItemId, Timber, &Offer::Amount, 1, &Offer::Price, 4, &Offer::SlotId, slot));
      using Buy = BuyGoodsRequest;
      Do(buyer, With(&Buy::userId, Dan, &Buy::ItemId, Timber, &Buy::slotId, slot++));
    }
  }
  // The next slot to use at Dan's stand. It is kept between calls so that no slot is used twice:
  // the ranking test uses 0 for Ann, 1 and 2 for Bob, then 3 and 4 for Ann.
  std::int8_t slot = 0;
};

TEST_F(RewardTest, AMailIsClaimedOnceByItsOwnerBeforeItExpires) {
  Change<Mailbox>(Ann, [](Mailbox& mailbox) {
    mailbox.Deliver(Kind::Gift, {RewardType::Item, Timber, 30}, Wednesday);
    mailbox.Deliver(Kind::Gift, {RewardType::Gold, 0, 70}, Wednesday);
    mailbox.Deliver(Kind::FriendPoint, {RewardType::FriendPoint, 0, 5}, Wednesday, "Bob");
    mailbox.Deliver(Kind::LevelUp, {RewardType::Gem, 0, 3}, Wednesday);
  });
  // The counts are indexed by mail kind. The 2 at index 2 stands for the two gifts, and kinds
  // without mail are listed as 0.
  EXPECT_EQ(Do(Ann, QueryMailCountRequest()).Counts, (std::vector{1, 0, 2, 0, 0, 0, 0, 1}));
  const auto gifts = Mails(Ann, Kind::Gift);
  ASSERT_EQ(gifts.size(), 2u);
  // Another player's mail is reported as missing. Claiming all mail raises no error for Bob, but
  // gives him nothing.
  EXPECT_EQ(CodeOf(Bob, Taking(gifts[1])), Code::MISSING_OBJECT);
  EXPECT_TRUE(TakeAll(Bob, Kind::Gift).empty());

  SetMaterial(Ann, Timber, 100);  // the storage has space for 120
  // 100 + 30 timber would exceed 120, so this gift stays in the mailbox. TakeAll then skips it and
  // takes only the gold, so gifts[1] is gone while gifts[0] can still be claimed.
  EXPECT_EQ(CodeOf(Ann, Taking(gifts[0])), Code::INVENTORY_FULL);
  EXPECT_EQ(TakeAll(Ann, Kind::Gift).size(), 1u);
  EXPECT_EQ(CodeOf(Ann, Taking(gifts[1])), Code::MISSING_OBJECT);
  EXPECT_EQ(User(Ann).Gold, StartGold + 70);
  // 90 + 30 is exactly 120, which still fits.
  SetMaterial(Ann, Timber, 90);
  EXPECT_EQ(Do(Ann, Taking(gifts[0])).Reward.RewardInfo.InventoryAddCount, 30);

  // The client credits the claimed gems itself. Entering the game again replaces its state with
  // the server's, so equal values before and after show that both booked the gems and the action
  // count alike.
  EnterGame(Ann);
  const auto reward = Do(Ann, Taking(Mails(Ann, Kind::LevelUp).at(0))).Reward.RewardInfo;
  Self().Reward(Rewards(reward), false);
  const auto gems = [] { return std::pair(Self().Gem(), History().GetActionCount(ActionTypes::MONEY_ACQUIRED, 1)); };
  const auto held = gems();
  EnterGame(Ann);
  EXPECT_EQ(gems(), held);

  // The mail is fetched before the days are skipped, because its id is needed to show that an
  // expired mail can't be claimed.
  const Proto_Mail points = Mails(Ann, Kind::FriendPoint).at(0);
  EXPECT_EQ(points.Sender, "Bob");
  SkipDays(30);
  EXPECT_EQ(CodeOf(Ann, Taking(points)), Code::MISSING_OBJECT);
}

TEST_F(RewardTest, RewardsWithoutRoomGoToTheMailbox) {
  Do(Ann, GetNewbieQuestListRequest());
  SkipDays(1);
  Do(Ann, GetNewbieQuestListRequest());
  SetCount(Ann, ActionTypes::MonsterGroupKillCount_All, -1, 3);
  // There is room for one more timber, but the quest pays two. The reply names both numbers, 2
  // earned and 1 added, and the remaining one waits as bonus mail.
  SetMaterial(Ann, Timber, 119);
  const auto bolts = Do(Ann, QuestClaim(2, 4)).reward;
  EXPECT_EQ(std::pair(bolts.RewardCount, bolts.InventoryAddCount), std::pair(2, 1));
  // Overflow mail is still there after 400 days, whereas the friend points in the test above are
  // gone after 30.
  SkipDays(400);
  SetMaterial(Ann, Timber, 1);
  EXPECT_EQ(TakeAll(Ann, Kind::Bonus).at(0).RewardInfo.InventoryAddCount, 1);

  // Leaving must delete the mailbox too, so it needs to hold something first. The two quests
  // listed afterwards are those of a first day.
  Change<Mailbox>(Ann, [](Mailbox& mailbox) { mailbox.StoreOverflow({RewardType::Gold, 0, 1}); });
  Do(Ann, UserLeaveRequest());
  EXPECT_TRUE(Mails(Ann, Kind::Bonus).empty());
  EXPECT_EQ(Do(Ann, GetNewbieQuestListRequest()).mylist.size(), 2u) << "Ann starts again";
}

TEST_F(RewardTest, AttendanceCountsOncePerDayAndRestartsAfter28Days) {
  for (int day = 0; day < 29; ++day) {
    // The count runs from 1 to 28: day 27 gives 28, and day 28 gives 27 % 28 + 1 no longer but 28
    // % 28 + 1 = 1.
    EXPECT_EQ(Do(Ann, AttendanceRequest()).AttendanceCount, day % 28 + 1);
    // A second request on the same day repeats the count without a reward, even if the client
    // sends a time far ahead. The server's own clock decides.
    const auto again = Do(Ann, With(&AttendanceRequest::Time, 2'000'000'000));
    EXPECT_EQ(again.AttendanceCount, day % 28 + 1);
    EXPECT_TRUE(again.RewardInfos.empty());
    peers.Game().SkipTime(std::chrono::hours(day == 0 ? 12 : 24));  // from noon to midnight, then whole days
  }
  EXPECT_EQ(User(Ann).Gold, StartGold) << "the client doesn't credit the gold, so it comes by mail";
  const auto mails = Mails(Ann, Kind::Attendance);
  ASSERT_EQ(mails.size(), 29u);
  // The mails are in order of arrival, so index 28 belongs to the 29th day and must hold the same
  // reward as index 0.
  EXPECT_EQ(std::tuple(mails[0].MailValue2, mails[27].MailValue2, mails[28].MailValue2), std::tuple(200, 30, 200));
}

TEST_F(RewardTest, ClaimsAreCheckedAndVideosRestartEachDay) {
  constexpr std::int32_t Level10 = 1110, LinkedAccount = 1001, FirstVideo = 901, FirstPlace = 201, FirstDay = 701;
  EXPECT_EQ(Do(Ann, Claim(Level10)).RewardInfos.at(0).InventoryAddCount, 1000);
  // This reward goes to the mailbox, so nothing is added at once and the count in the reply is 0.
  EXPECT_EQ(Do(Ann, Claim(LinkedAccount)).RewardInfos.at(0).InventoryAddCount, 0);
  EXPECT_EQ(Mails(Ann, Kind::Auth).size(), 1u);
  Do(Ann, Claim(FirstVideo));
  // The refusals depend on the three claims above. The second video isn't ready until 300 seconds
  // have passed, and the third is out of sequence while the second is unclaimed.
  const std::pair<std::int32_t, Code> refusals[] = {{Level10, Code::DUPLICATE_REQUEST},
                                                    {Level10 + 1, Code::MIN_REQUIREMENT_NOT_MET},
                                                    {LinkedAccount, Code::DUPLICATE_REQUEST},
                                                    {FirstVideo, Code::DUPLICATE_REQUEST},
                                                    {FirstVideo + 1, Code::NOT_COMPLETE_YET},
                                                    {FirstVideo + 2, Code::REQUEST_OUT_OF_SEQUENCE},
                                                    {FirstPlace, Code::METHOD_NOT_ALLOWED},
                                                    {FirstDay, Code::METHOD_NOT_ALLOWED},
                                                    {7, Code::MISSING_MASTER_DATA}};
  for (const auto& [reward, code] : refusals) EXPECT_EQ(CodeOf(Ann, Claim(reward)), code) << reward;
  peers.Game().SkipTime(std::chrono::seconds(300));
  Do(Ann, Claim(FirstVideo + 1));
  // The level, the account and two videos make four. None of the refused claims may appear here or
  // have paid gold.
  EXPECT_EQ(Do(Ann, RewardListRequest()).Rewards.size(), 4u);
  EXPECT_EQ(User(Ann).Gold, StartGold + 1000);
  EXPECT_EQ(Mails(Ann, Kind::Bonus).size(), 2u);

  SkipDays(1);
  // The two videos are dropped from the list at the new day, while the level and the account stay
  // claimed. The first video can therefore be claimed again.
  EXPECT_EQ(Do(Ann, RewardListRequest()).Rewards.size(), 2u);
  Do(Ann, Claim(FirstVideo));

  constexpr std::int32_t OneInvited = 601, ThreeInvited = 602;
  // Five ids are sent, but they must count as fewer than three invitations: Ann names herself, and
  // Bob appears twice.
  Do(Ann, With(&QueryIDPRecommendFriendListRequest::UserIDs, {Ann, Bob, Bob, 77, 78}));
  Do(Ann, Claim(OneInvited));
  EXPECT_EQ(CodeOf(Ann, Claim(ThreeInvited)), Code::MIN_REQUIREMENT_NOT_MET);
}

TEST_F(RewardTest, NewbieQuestsOpenDailyAndClientAndServerCountAlike) {
  SetCount(Ann, ActionTypes::COLLECT, Timber, 4);
  EXPECT_EQ(Do(Ann, GetNewbieQuestListRequest()).mylist.size(), 2u);
  EXPECT_EQ(CodeOf(Ann, QuestClaim(2, 3)), Code::MISSING_OBJECT);
  // Reloads the client from the server, hands it the server's quest list, and returns the client's
  // view of quest 1. Call it after each change of the record, or the client works with old
  // progress.
  const auto firstQuest = [&] {
    EnterGame(Ann);
    NewbieQuests().SetNewbieQuestData(Do(Ann, GetNewbieQuestListRequest()).mylist);
    return NewbieQuests().GetNewbieQuestWithDayAndQuestId(1, 1);
  };
  // One short of the ten that quest 1 needs. The client must call it incomplete and the server
  // must refuse it, so both count to the same limit.
  SetCount(Ann, ActionTypes::COLLECT, Timber, 9);
  EXPECT_FALSE(firstQuest()->IsCompleted());
  EXPECT_EQ(CodeOf(Ann, QuestClaim(1, 1)), Code::INVALID_OBJECT_STATE);
  EXPECT_EQ(CodeOf(Ann, QuestClaim(1, 2)), Code::INVALID_OBJECT_STATE) << "Ann has no lumber mill";

  SetCount(Ann, ActionTypes::COLLECT, Timber, 10);
  const auto quest = firstQuest();
  ASSERT_TRUE(quest->IsCompleted()) << "on the first day, earlier progress counts";
  // The client isn't reloaded here, so `quest` still has the state of the first day. It was
  // complete in time, and therefore the late claim is paid on both sides.
  SkipDays(8);  // the claim arrives eight days late
  ASSERT_TRUE(quest->ReceiveReward({}));
  EXPECT_EQ(Self().Gold(), StartGold + 150);
  EXPECT_EQ(User(Ann).Gold, StartGold + 150);
  EXPECT_TRUE(firstQuest()->Received());
  EXPECT_EQ(CodeOf(Ann, QuestClaim(1, 1)), Code::INVALID_OBJECT_STATE);
  Change(Ann, [](PlayerRecord& player) { player.Village.BuildingList.emplace_back().BuildingId = 1000; });
  // Called only to reload the client. It now sees quest 2 as complete, but the server refuses,
  // since the mill was built after the quest's time.
  firstQuest();
  EXPECT_TRUE(NewbieQuests().GetNewbieQuestWithDayAndQuestId(1, 2)->IsCompleted());
  EXPECT_EQ(CodeOf(Ann, QuestClaim(1, 2)), Code::INVALID_OBJECT_STATE)
      << "Ann has a lumber mill now, but it is too late";
  EXPECT_EQ(CodeOf(Ann, GetNewbieQuestCompleteRequest()), Code::INVALID_OBJECT_STATE);
}

TEST_F(RewardTest, ANewbieQuestCountsBushesThatWereClearedEarlier) {
  SetCount(Ann, ActionTypes::SellCount_MyProduct, -1, 3);
  SetCount(Ann, ActionTypes::BushRemoveCount, -1, 1);
  SkipDays(4);
  Do(Ann, GetNewbieQuestListRequest());
  EXPECT_EQ(CodeOf(Ann, QuestClaim(4, 8)), Code::INVALID_OBJECT_STATE)
      << "earlier sales don't count, because products can be sold at any time";
  // The bush was cleared before the quest list was first fetched, and it still counts for quest 10
  // on day 5.
  EXPECT_EQ(Do(Ann, QuestClaim(5, 10)).reward.RewardCount, 600);
  SetCount(Ann, ActionTypes::SellCount_MyProduct, -1, 6);
  EXPECT_EQ(Do(Ann, QuestClaim(4, 8)).reward.RewardCount, 500);
}

TEST_F(RewardTest, CompletingAllNewbieQuestsEarnsACart) {
  SkipDays(6);
  // Two quests open each day, so after six skipped days all 7 * 2 = 14 are listed.
  EXPECT_EQ(Do(Ann, GetNewbieQuestListRequest()).mylist.size(), 14u);
  // The server must be able to measure the progress of each quest.
  for (const auto& quest : Do(Ann, GetNewbieQuestListRequest()).mylist)
    EXPECT_EQ(CodeOf(Ann, QuestClaim(quest.QuestDay, quest.QuestId)), Code::INVALID_OBJECT_STATE) << quest.QuestId;
  EXPECT_EQ(CodeOf(Ann, GetNewbieQuestCompleteRequest()), Code::INVALID_OBJECT_STATE);
  // Marks the quests as received directly in the stored data, which spares the test from
  // fulfilling all of them.
  Change<StoredNewbieQuests>(Ann, [](StoredNewbieQuests& own) {
    for (Proto_NewbieQuest& quest : own.Data.Quests) quest.Received = 1;
  });
  // Three carts fill the garage. The refusal must not use up the reward, because the same request
  // succeeds once there is room.
  Change(Ann, [](PlayerRecord& player) { player.Garage.Carts.resize(3); });
  EXPECT_EQ(CodeOf(Ann, GetNewbieQuestCompleteRequest()), Code::INVENTORY_FULL);
  Change(Ann, [](PlayerRecord& player) { player.Garage.Carts.resize(1); });
  constexpr std::int32_t LogRoller = 203;
  EXPECT_EQ(Do(Ann, GetNewbieQuestCompleteRequest()).cart.Master_CartId, LogRoller);
  EXPECT_EQ(User(Ann).NewbieQuestRewardReceived, 1);
  EXPECT_EQ(CodeOf(Ann, GetNewbieQuestCompleteRequest()), Code::INVALID_OBJECT_STATE);
}

TEST_F(RewardTest, RankingRewardsDependOnTheRankAtTheEndOfTheDayOrWeek) {
  // The fields are nonzero when nothing is left to claim, so they are negated here: true means
  // that a reward waits. The order is master, daily, weekly.
  const auto rewardsWait = [&](std::int64_t member) {
    const UserDataResponse user = User(member);
    return std::tuple(!user.MasterDayReward, !user.WeeklyDayReward, !user.WeeklyReward);
  };
  // `start` is a rank counted from 1, so week(2) begins with the second player. Cat asks, because
  // she has no score and doesn't change the ranking.
  const auto week = [&](std::int32_t start) {
    return Do(Cat, With(&GetWeeklyRankListRequest::start, start, &GetWeeklyRankListRequest::count, 100));
  };
  BuyAtDansStand(Ann, 1);
  BuyAtDansStand(Bob, 2);
  ASSERT_EQ(week(1).rankinfos.size(), 2u);
  // From Wednesday noon it is 12 hours to midnight and 4 more days to the end of Sunday, 108 hours
  // in all.
  EXPECT_EQ(week(1).restTime, Wednesday + (4 * 24 + 12) * 3600);
  const Proto_UserRankInfo second = week(2).rankinfos.at(0);
  EXPECT_EQ(std::tuple(second.Name, second.rank, second.WeeklyScore), std::tuple("Ann", 2, 1));
  EXPECT_EQ(Do(Cat, GetMyMasterRankRequest()).rank, 0);
  EXPECT_EQ(rewardsWait(Bob), std::tuple(false, false, false));
  EXPECT_EQ(CodeOf(Cat, GetFriendRankingInfoRequest()), Code::RANKING_HAVE_NO_FRIEND);
  Do(Cat, With(&AddFriendRequest::UserID, Bob));
  const auto friends = Do(Cat, GetFriendRankingInfoRequest()).friendinfos;
  // The list has Cat herself in it, which makes two entries with one friend. Bob comes first with
  // his 2 points.
  EXPECT_EQ(std::tuple(friends.size(), friends.at(0).Name, friends.at(0).MasterScore), std::tuple(2u, "Bob", 2));

  SkipDays(1);
  BuyAtDansStand(Ann, 2);  // too late to count for yesterday
  // Ann now leads the week with 1 + 2 = 3 points against Bob's 2, but yesterday's rewards still go
  // by yesterday's ranks, where Bob was first.
  EXPECT_EQ(Do(Ann, GetMyWeeklyRankRequest()).rank, 1);
  EXPECT_EQ(rewardsWait(Bob), std::tuple(true, true, false));
  const auto crown = Do(Bob, GetMasterRewardRequest());
  EXPECT_EQ(std::pair(crown.rank, crown.size), std::pair(1, 2));
  EXPECT_EQ(User(Bob).PlayerIcon, crown.Reward.at(0).RewardId);
  Do(Bob, GetDailyRewardRequest());
  EXPECT_EQ(Mails(Bob, Kind::Ranking).at(0).MailValue2, 2000);
  EXPECT_EQ(CodeOf(Bob, GetDailyRewardRequest()), Code::RANKING_REWARD_ALREADY_RECEIVE);
  EXPECT_EQ(rewardsWait(Bob), std::tuple(false, false, false));
  // A player without a rank gets an empty reward instead of an error.
  EXPECT_TRUE(Do(Cat, GetMasterRewardRequest()).Reward.empty());

  SkipDays(5);  // the next Tuesday
  EXPECT_TRUE(week(1).rankinfos.empty());
  // The new week has no scores yet, so no daily reward waits. The weekly reward is for last week,
  // which Ann won with 3 points.
  EXPECT_EQ(rewardsWait(Ann), std::tuple(true, false, true));
  const std::int32_t gems = User(Ann).Gem;
  Do(Ann, GetWeeklyRewardRequest());
  EXPECT_EQ(User(Ann).Gem, gems + 50);
  // A new day doesn't bring the weekly reward back.
  SkipDays(1);
  EXPECT_EQ(CodeOf(Ann, GetWeeklyRewardRequest()), Code::RANKING_REWARD_ALREADY_RECEIVE);

  // A player who leaves is taken out of the ranking, so Bob moves up to rank 1 of 1. His master
  // score of 2 has outlived the change of week.
  Do(Ann, UserLeaveRequest());
  const auto own = Do(Bob, GetMyMasterRankRequest());
  EXPECT_EQ(std::tuple(own.rank, own.size, own.rankinfo.MasterScore), std::tuple(1, 1, 2));
}

}  // namespace
}  // namespace talvora
