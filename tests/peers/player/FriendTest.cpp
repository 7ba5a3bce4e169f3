/*
 * Checks friendships, gifts, boards, friend search and visiting carts through the requests of
 * several remote players against one server. A friendship has two sides that can differ, so the
 * tests look at the lists of both players. Time moves only where a test calls Pass, which is how
 * daily limits and the age of gifts are checked. Most expectations depend on the steps before
 * them, so the order of requests within a test matters.
 */
#include "client/masterdata/tables/CommunityTables.hpp"
#include "client/protocol/messages/community/FriendCarts.hpp"
#include "client/protocol/messages/community/FriendDiscovery.hpp"
#include "client/protocol/messages/community/Mail.hpp"
#include "client/protocol/messages/community/Notices.hpp"
#include "client/protocol/messages/community/VillageVisits.hpp"
#include "peers/platform/directory/Directory.hpp"
#include "peers/player/Board.hpp"
#include "peers/player/Friendships.hpp"
#include "peers/player/SocialLog.hpp"
#include "tests/peers/player/ThreePlayers.hpp"

namespace talvora {
namespace {

using namespace std::chrono_literals;
using enum NetworkResultCode;

// Zero is the result code of success.
constexpr NetworkResultCode Granted{0};
// Stranger is this test's own value for a missing entry. The other three are compared with the
// EachOtherStatus that the server sends.
constexpr std::int32_t Stranger = -1, OneSided = 0, Mutual = 1, Asked = 2;

class FriendTest : public ThreePlayers {
 protected:
  // Looks from the first player's side only: StatusOf(ann, ben) can be OneSided while
  // StatusOf(ben, ann) is Stranger.
  static std::int32_t StatusOf(RemotePlayer& player, const RemotePlayer& other) {
    for (const Proto_Friend& entry : player.Lists().Friends)
      if (entry.UserID == other.Id) return entry.EachOtherStatus;
    return Stranger;
  }
  // Returns the player's friend points after collecting all gifts from the mailbox.
  static std::int32_t PointsOf(RemotePlayer& player) {
    // Collecting changes the player's state, so the result is a running total: a second call
    // includes the points of the first.
    for (const auto kind : {CommunityTables::Mail::MailKind::FriendPoint, CommunityTables::Mail::MailKind::Bonus}) {
      MailAllReceiveRequest request;
      request.MailKind = static_cast<std::uint8_t>(kind);
      player.Do(request);
    }
    return player.Do(UserDataRequest()).FriendPoint;
  }

  // The next id outlives the call, so a second crowd consists of new players: Crowd(20) has the
  // ids 100 to 119, and Crowd(44) after it has 120 to 163.
  std::vector<RemotePlayer> Crowd(int count) {
    std::vector<RemotePlayer> crowd;
    while (std::ssize(crowd) < count) crowd.emplace_back(peers.Game(), nextId_++);
    return crowd;
  }

 private:
  std::int64_t nextId_ = 100;
};

TEST_F(FriendTest, AFriendshipIsMutualOnlyWhileBothWantIt) {
  EXPECT_EQ(ann.Do<AddFriendRequest>(ben.Id).Friend.Name, "Ben");
  // Bram and Juniper are characters who are on a player's list from the start, so new friends are
  // expected in addition to them.
  EXPECT_EQ(IdsOf(ann.Lists().Friends), (Ids{ben.Id, Bram, Juniper}));
  // Adding a friend changes only the sender's list. Ben neither gets an entry for Ann nor a
  // waiting request.
  EXPECT_EQ(StatusOf(ben, ann), Stranger);
  EXPECT_TRUE(ben.Lists().WaitFriends.empty());

  cora.Do<AddFriendRequest>(ben.Id);
  for (RemotePlayer* player : {&ann, &cora}) player->Do<EachOtherFriendRequest>(ben.Id);
  EXPECT_EQ(StatusOf(ann, ben), Asked);
  EXPECT_EQ(IdsOf(ben.Lists().WaitFriends), (Ids{ann.Id, cora.Id}));
  ann.Do<EachOtherFriendCancelRequest>(ben.Id);
  // Declining returns no friend, hence the id 0, and leaves Cora with the one-sided friendship
  // that she had before asking.
  EXPECT_EQ(ben.Do<EachOtherFriendDenyRequest>(cora.Id).Friend.UserID, 0);
  EXPECT_TRUE(ben.Lists().WaitFriends.empty());
  EXPECT_EQ(StatusOf(cora, ben), OneSided);

  ann.Do<EachOtherFriendRequest>(ben.Id);
  EXPECT_EQ(ben.Do<EachOtherFriendAcceptRequest>(ann.Id).Friend.EachOtherStatus, Mutual);
  EXPECT_EQ(StatusOf(ann, ben), Mutual);
  // Ben never added Ann himself; accepting her request put her on his list.
  EXPECT_EQ(IdsOf(ann.Do<QueryFriendListRequest>(ben.Id).Friends), (Ids{ann.Id, Bram, Juniper}));

  ben.Do<RemoveFriendRequest>(ann.Id);
  // Ben's removal deletes his side completely, while Ann's side only falls back to one-sided.
  EXPECT_EQ(StatusOf(ben, ann), Stranger);
  EXPECT_EQ(StatusOf(ann, ben), OneSided);
}

// Ann and Ben are mutual friends who have exchanged today's gifts. Cora is a stranger to Ann, Dora has asked Ann for a
// mutual friendship, and Emil has deleted his progress.
TEST_F(FriendTest, InvalidRequestsAreRefusedWithTheirCodeAndChangeNothing) {
  // Dora and Emil exist only in this test, with ids that follow those of Ann, Ben and Cora.
  RemotePlayer dora(peers.Game(), 4), emil(peers.Game(), 5);
  ann.BecomeMutualWith(ben);
  ann.Do<TownSendGemRequest>(ben.Id);
  ann.Do<GetFriendPointRequest>(ben.Id);
  ann.Do<AddFriendRequest>(dora.Id);
  dora.Do<AddFriendRequest>(ann.Id);
  dora.Do<EachOtherFriendRequest>(ann.Id);
  emil.Do(UserLeaveRequest());
  BoardEachOtherFriendSetRequest close;
  // Restricts Dora's board to mutual friends. Ann has added Dora but is not her mutual friend, so
  // her post is refused below.
  close.IsEachOtherFriend = true;
  dora.Do(close);
  const auto post = [](std::int64_t owner, std::size_t length) {
    auto request = About<WriteBoardRequest>(owner);
    request.Message.assign(length, 'a');
    return request;
  };
  // Saves the shared states and the record and board of four players as bytes, so that two
  // snapshots can be compared as a whole. A new state that these requests could change has to be
  // added here to be covered.
  const auto everything = [&] {
    std::vector<Bytes> states;
    peers.Game().RunAs(ann.Id, [&](Session& session) {
      states = {session.SharedState<Friendships>().Save(), session.SharedState<SocialLog>().Save()};
      for (const std::int64_t member : {ann.Id, ben.Id, cora.Id, dora.Id}) {
        states.push_back(session.StateOf<PlayerRecord>(member).Save());
        states.push_back(session.StateOf<Board>(member).Save());
      }
    });
    return states;
  };
  // Has to be taken after the preparations and before the first case, or the preparations
  // themselves would count as a change.
  const std::vector<Bytes> before = everything();

  const struct {
    const char* What;
    // A reference avoids slicing the different request types. The temporaries in the braces below
    // live as long as the array because they are bound directly in aggregate initialization; a
    // constructor for this struct would end that.
    const XDR::IMessage& Request;
    NetworkResultCode Code;
  } cases[] = {
      {"Ann as her own friend", About<AddFriendRequest>(ann.Id), INVALID_PARAMETER},
      {"an unknown id", About<AddFriendRequest>(Nobody), NOT_A_MEMBER},
      {"the owner of shared states", About<AddFriendRequest>(0), NOT_A_MEMBER},
      {"a player who has deleted their progress", About<AddFriendRequest>(emil.Id), OBJECT_LOCKED},
      {"an existing friend", About<AddFriendRequest>(Bram), DUPLICATE_REQUEST},
      {"removing a stranger", About<RemoveFriendRequest>(cora.Id), NOT_A_FRIEND},
      {"the friends of a stranger", About<QueryFriendListRequest>(cora.Id), NOT_A_FRIEND},
      {"asking a stranger", About<EachOtherFriendRequest>(cora.Id), NOT_A_FRIEND},
      {"asking a character", About<EachOtherFriendRequest>(Bram), INVALID_OBJECT_TYPE},
      {"asking a mutual friend", About<EachOtherFriendRequest>(ben.Id), DUPLICATE_REQUEST},
      {"asking a player who has already asked Ann", About<EachOtherFriendRequest>(dora.Id), DUPLICATE_REQUEST},
      {"withdrawing an accepted request", About<EachOtherFriendCancelRequest>(ben.Id), INVALID_PARAMETER},
      {"withdrawing another player's request", About<EachOtherFriendCancelRequest>(dora.Id), INVALID_OBJECT_STATE},
      {"accepting a player who hasn't asked", About<EachOtherFriendAcceptRequest>(cora.Id), INVALID_PARAMETER},
      {"declining a player who hasn't asked", About<EachOtherFriendDenyRequest>(ben.Id), INVALID_OBJECT_STATE},
      {"points for a stranger", About<GetFriendPointRequest>(cora.Id), NOT_A_FRIEND},
      {"points for Ann herself", About<GetFriendPointRequest>(ann.Id), NOT_A_FRIEND},
      {"points twice", About<GetFriendPointRequest>(ben.Id), METHOD_NOT_ALLOWED},
      {"points again at Ben's cart", About<RandomFriendGetFriendPointRequest>(ben.Id), METHOD_NOT_ALLOWED},
      {"a gem for a stranger", About<TownSendGemRequest>(cora.Id), NOT_A_FRIEND},
      {"a gem twice", About<TownSendGemRequest>(ben.Id), DUPLICATE_REQUEST},
      {"gems from an empty nest", TownRecvGemRequest(), MIN_REQUIREMENT_NOT_MET},
      {"visiting a player who has deleted their progress", About<FriendTownDecoDataRequest>(emil.Id), OBJECT_LOCKED},
      {"visiting her own village", About<FriendTownDecoDataRequest>(ann.Id), INVALID_PARAMETER},
      {"a piggy without a visit", About<TownPiggyCaptureRequest>(ben.Id), REQUEST_OUT_OF_SEQUENCE},
      {"the board of an unknown id", About<QueryBoardListRequest>(Nobody), NOT_A_MEMBER},
      {"a post on a board for mutual friends only", post(dora.Id, 5), NOT_A_FRIEND},
      {"an empty post", post(ben.Id, 0), PARAMETER_OUT_OF_RANGE},
      {"a post that is too long", post(ben.Id, 5000), PARAMETER_OUT_OF_RANGE},
  };
  for (const auto& [what, request, code] : cases)
    EXPECT_EQ(NetworkResultCode{ResultCodeOf(*ann.Post(request))}, code) << what;
  // Compared once after all cases, so a difference shows that some refused request changed a
  // state, but not which one.
  EXPECT_EQ(everything(), before);
}

TEST_F(FriendTest, TheLevelLimitsFriendsAndFollowers) {
  // The limits for level 1. The two characters take up places on the friend list, but the follower
  // limit is reached by players alone.
  constexpr int FriendMax = 22, FollowerMax = 44, Characters = 2;
  cora.Do<AddFriendRequest>(ann.Id);
  cora.Do<EachOtherFriendRequest>(ann.Id);
  // Adds 22 - 2 = 20 players, which fills Ann's list exactly.
  for (const RemotePlayer& other : Crowd(FriendMax - Characters)) ann.Do<AddFriendRequest>(other.Id);
  EXPECT_EQ(ann.Try<AddFriendRequest>(ben.Id), MAX_REACHED);
  // Accepting needs a free place too, since it would put Cora on Ann's list.
  EXPECT_EQ(ann.Try<EachOtherFriendAcceptRequest>(cora.Id), MAX_REACHED);
  ben.Do<AddFriendRequest>(ann.Id);
  // Ben has room himself. He is refused because Ann's list is full.
  EXPECT_EQ(ben.Try<EachOtherFriendRequest>(ann.Id), MAX_REACHED);
  ann.Change([](PlayerRecord& record) { record.User.Level = 2; });
  // The refused attempt left Cora's request in place, so the same acceptance succeeds once level 2
  // has raised the limit.
  EXPECT_EQ(ann.Try<EachOtherFriendAcceptRequest>(cora.Id), Granted);

  for (RemotePlayer& other : Crowd(FollowerMax)) other.Do<AddFriendRequest>(ben.Id);
  // Cora has only Ann and the characters on her own list, so this refusal comes from Ben's 44
  // followers.
  EXPECT_EQ(cora.Try<AddFriendRequest>(ben.Id), MAX_REACHED);
}

TEST_F(FriendTest, DailyLimitsApplyToGiverAndReceiverUntilMidnight) {
  // At level 1, Ann could not befriend the 31 players below.
  ann.Change([](PlayerRecord& record) { record.User.Level = 10; });
  // One more than the highest limit, 30, so that the last attempt can be refused.
  std::vector<RemotePlayer> crowd = Crowd(31);
  for (RemotePlayer& other : crowd) {
    ann.Do<AddFriendRequest>(other.Id);
    other.Do<AddFriendRequest>(ben.Id);
  }
  // Makes one attempt more than the limit allows, in two directions. Ann sends to a different
  // player each time, which uses up her own limit, and each of those players sends to Ben, which
  // uses up his limit as the receiver. The first parameter only supplies the request's type.
  // Without a code for others, only Ann's side is tried.
  const auto useUp = [&]<class Request>(const Request&, std::size_t limit, NetworkResultCode own,
                                        std::optional<NetworkResultCode> others) {
    for (std::size_t i = 0; i <= limit; ++i) {
      EXPECT_EQ(ann.Try<Request>(crowd[i].Id), i < limit ? Granted : own) << Request().GetName();
      if (!others) continue;
      EXPECT_EQ(crowd[i].Try<Request>(ben.Id), i < limit ? Granted : *others) << Request().GetName();
    }
  };
  const auto left = [&] {
    const QueryFriendListResponse lists = ann.Lists();
    return std::vector{lists.TodayGemCount, lists.TodayFPCount, lists.TodayDelFriendCount};
  };
  useUp(TownSendGemRequest(), 10, TOO_MANY_REQUEST, MAX_REACHED);
  // The two codes are swapped compared with gems: here the sender gets MAX_REACHED and the
  // receiver's limit gives TOO_MANY_REQUEST.
  useUp(GetFriendPointRequest(), 30, MAX_REACHED, TOO_MANY_REQUEST);
  // Has to come last, because it removes the first five players from Ann's list, and gifts to
  // strangers are refused.
  useUp(RemoveFriendRequest(), 5, MAX_REACHED, {});
  // The last player of the crowd has sent Ben no gem, since the gem attempts end at index 10.
  const auto nest = crowd.back().Do<FriendTownDecoDataRequest>(ben.Id);
  EXPECT_FALSE(nest.IsReceive);
  EXPECT_EQ(nest.TodayRecvCount, 10);

  // The clock starts at noon, so this stops one second before midnight, when the limits must still
  // hold.
  Pass(12h - 1s);
  EXPECT_EQ(left(), (std::vector{0, 0, 0}));
  Pass(1s);
  EXPECT_EQ(left(), (std::vector{10, 30, 5}));
  // Ben could receive no more gems before midnight, so this shows that the receiver's limit is
  // reset as well.
  EXPECT_EQ(crowd.front().Try<TownSendGemRequest>(ben.Id), Granted);
}

TEST_F(FriendTest, GiftRewardsDependOnTheFriendshipAndGiversAreListed) {
  ann.BecomeMutualWith(ben);
  cora.Do<AddFriendRequest>(ben.Id);
  ann.Do<GetFriendPointRequest>(ben.Id);
  MailDataRequest points;
  points.MailKind = static_cast<std::uint8_t>(CommunityTables::Mail::MailKind::FriendPoint);
  // Has to be read before PointsOf(ben), which collects the mail.
  EXPECT_EQ(ben.Do(points).MailList.at(0).Sender, "Ann");
  EXPECT_EQ(PointsOf(ann), 2);
  EXPECT_EQ(PointsOf(ben), 5);
  cora.Do<GetFriendPointRequest>(ben.Id);
  // Cora's friendship is one-sided: she gets nothing for her gift and Ben gets 2 points, instead
  // of the 2 and 5 between mutual friends.
  EXPECT_EQ(PointsOf(cora), 0);
  EXPECT_EQ(PointsOf(ben), 5 + 2);
  ann.Do<TownSendGemRequest>(ben.Id);
  for (int visit = 0; visit < 2; ++visit) ann.Do<FriendTownDecoDataRequest>(ben.Id);

  const Proto_Friend entry = ann.Lists().Friends.at(0);
  EXPECT_FALSE(entry.IsCanReceiveFP);
  EXPECT_FALSE(entry.IsCanSendGem);
  // The points and the gem add 2 each, and the two visits on the same day add 1 together.
  EXPECT_EQ(entry.FriendShipExp, 2 + 2 + 1) << "only one visit a day counts";

  Pass(48h);
  const auto thanks = ben.Do(QueryThanksFriendListRequest()).Friends;
  ASSERT_EQ(IdsOf(thanks), (Ids{ann.Id, cora.Id}));
  // The actions add up as flags: 4 stands for points, which both sent, and 1 for the gem, which
  // only Ann sent. Her visits add nothing.
  EXPECT_EQ(thanks[0].Action, 1 + 4);
  EXPECT_EQ(thanks[1].Action, 4);
  EXPECT_TRUE(thanks[0].IsCanSendGem);
  // The gifts are still listed after 48 hours but no longer after 72.
  Pass(24h);
  EXPECT_TRUE(ben.Do(QueryThanksFriendListRequest()).Friends.empty());
}

TEST_F(FriendTest, StrangersAreFoundByLevelNameAndId) {
  // Benno joins an hour after Ben, and the recommendations below list him ahead of Ben.
  Pass(1h);
  RemotePlayer benno(peers.Game(), 4, "Benno"), far(peers.Game(), 5, "Ruben");
  far.Change([](PlayerRecord& record) { record.User.Level = 7; });
  ann.Do<AddFriendRequest>(cora.Id);
  ann.Do<RemoveFriendRequest>(Juniper);
  // Juniper is recommended again because Ann removed her. Cora is missing as a friend, and Ruben
  // because of his level.
  EXPECT_EQ(IdsOf(ann.Do(QueryRecommendFriendListRequest()).Friends), (Ids{Juniper, benno.Id, ben.Id}));
  EXPECT_EQ(ann.Do<AddFriendRequest>(Juniper).Friend.Level, 24);

  QueryFriendKeywordSearchRequest search;
  // The search ignores case and finds the keyword anywhere in a name, as in Ruben. A player does
  // not find herself, and an empty keyword finds nobody.
  for (const auto& [keyword, found] :
       {std::pair("bEN", Ids{ben.Id, benno.Id, far.Id}), std::pair("Ann", Ids{}), std::pair("", Ids{})}) {
    search.Keyword = keyword;
    EXPECT_EQ(IdsOf(ann.Do(search).Friends), found) << keyword;
  }
  QueryIDPRecommendFriendListRequest known;
  // Of these, only Ruben remains, and only once: the unknown id, the repetition, the character and
  // Ann herself are dropped. His level doesn't matter here, unlike for recommendations.
  known.UserIDs = {Nobody, far.Id, far.Id, Bram, ann.Id};
  EXPECT_EQ(IdsOf(ann.Do(known).Friends), Ids{far.Id});
}

// Builds its own server instead of using the fixture, because it needs a store with a path that
// the platform's directory can share.
TEST(LinkedAccounts, AreRewardedIfThePlatformConfirmsThem) {
  PeerSettings settings = PlayerServerTest::Settings();
  settings.Store = (GameClient::NewHome(1) / "store").string();
  // The path has to be the store's path plus this suffix, so that the rows inserted below are the
  // ones the server looks up.
  Directory platform(settings.Store + ".platform");
  Peers peers(settings);
  RemotePlayer ann(peers.Game(), 1), ben(peers.Game(), 2), cora(peers.Game(), 3);
  // Ben has a linked account, while Cora has only a guest identity, which doesn't count as linked.
  // The doubled quote is SQL's way to write one inside a string.
  platform.Execute("INSERT INTO identity VALUES ('FACEBOOK', 'Ben', 2), ('GUEST', 'Cora''s phone', 3)");
  QueryIDPRecommendFriendListRequest known;
  known.UserIDs = {ben.Id, cora.Id};
  EXPECT_EQ(IdsOf(ann.Do(known).Friends), Ids{ben.Id});

  RewardAddRequest claim;
  claim.RewardIndex = 1001;
  for (RemotePlayer* player : {&ben, &cora}) {
    player->Do(claim);
    // Both players send the same claim, so the list of rewards is what tells them apart: one entry
    // for Ben and none for Cora.
    EXPECT_EQ(player->Do(RewardListRequest()).Rewards.size(), player == &ben ? 1u : 0u);
  }
}

TEST_F(FriendTest, OtherPlayersCartsAppearFromTheLevelInTheTables) {
  ann.Do<AddFriendRequest>(ben.Id);
  ann.Do<GetFriendPointRequest>(ben.Id);
  // An id of 0 means that no cart appeared, since Ann's level is still too low.
  EXPECT_EQ(ann.Do(RandomFriendCreateRequest()).UserID, 0);
  ann.Change([](PlayerRecord& record) { record.User.Level = 4; });
  // The cart's owner is random, so the checks in the loop hold for any of the four possible owners
  // and are repeated for 20 draws.
  for (int throws = 0; throws < 20; ++throws) {
    const auto cart = ann.Do(RandomFriendCreateRequest());
    EXPECT_EQ(std::ranges::count(Ids{ben.Id, cora.Id, Bram, Juniper}, cart.UserID), 1) << cart.UserID;
    EXPECT_EQ(cart.IsFriend, cart.UserID != cora.Id);
    // Ann has already sent Ben his points today, so only his cart has none to offer.
    EXPECT_EQ(cart.IsCanReceive, cart.UserID != ben.Id);
    EXPECT_EQ(std::tuple(cart.CartId, cart.DriverId, cart.DriverLevel), std::tuple(101, 1, 1));
    EXPECT_GT(cart.RegenTime, peers.Game().Now());
  }
}

TEST_F(FriendTest, DeletingTheProgressDeletesFriendshipsGiftsAndPosts) {
  ann.BecomeMutualWith(ben);
  ben.Do<AddFriendRequest>(cora.Id);
  ben.Do<EachOtherFriendRequest>(cora.Id);
  // Leaves a visible change in Ben's list, by which the end of the test can tell a new start from
  // the old progress.
  ben.Do<RemoveFriendRequest>(Bram);
  ben.Do<TownSendGemRequest>(ann.Id);
  auto post = About<WriteBoardRequest>(ann.Id);
  post.Message = "Farewell";
  ben.Do(post);
  // Reuses the same message for Ben's board, so that posts by Ben and posts to Ben are both
  // covered.
  post.UserID = ben.Id;
  ann.Do(post);

  ben.Do(UserLeaveRequest());
  // Ben's request to Cora must be gone, and below that his gem, his entry among the givers and his
  // post on Ann's board.
  EXPECT_TRUE(cora.Lists().WaitFriends.empty());
  EXPECT_TRUE(ann.Do(QueryTownRecvGemListRequest()).Users.empty());
  EXPECT_TRUE(ann.Do(QueryThanksFriendListRequest()).Friends.empty());
  EXPECT_TRUE(ann.Do<QueryBoardListRequest>(ann.Id).BoardList.empty());
  // Ben is not recommended while his progress is deleted. The characters are missing because they
  // are still Ann's friends.
  EXPECT_EQ(IdsOf(ann.Do(QueryRecommendFriendListRequest()).Friends), Ids{cora.Id});

  // Ben's list is that of a new player: Bram, whom he had removed, is back, and Ann and Cora are
  // gone.
  EXPECT_EQ(IdsOf(ben.Lists().Friends), (Ids{Bram, Juniper}));
  EXPECT_TRUE(ben.Do<QueryBoardListRequest>(ben.Id).BoardList.empty());
  // Ann's side is deleted as well. After an ordinary removal by Ben it would have stayed as
  // one-sided.
  EXPECT_EQ(StatusOf(ann, ben), Stranger);
}

}  // namespace
}  // namespace talvora
