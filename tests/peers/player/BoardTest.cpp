/*
 * Checks message boards from both sides: remote players write and read through the server, while
 * the running game acts for Ann, who owns the board in question. Restarting the game matters in
 * several tests, because queued requests and the time of the last connection carry over from one
 * start to the next. Reading as Cora gives a view that isn't the owner's.
 */
#include "client/actions/social/Boards.hpp"
#include "client/protocol/messages/gameplay/Buildings.hpp"
#include "client/protocol/messages/gameplay/Carts.hpp"
#include "client/state/player/PlayerState.hpp"
#include "tests/peers/player/ThreePlayers.hpp"

namespace talvora {
namespace {

using namespace std::chrono_literals;
using Lines = std::vector<std::string>;

class BoardTest : public ThreePlayers {
 protected:
  static Proto_Board Write(RemotePlayer& writer, std::int64_t owner, const std::string& text) {
    auto request = About<WriteBoardRequest>(owner);
    request.Message = text;
    return writer.Do(request).Board;
  }
  // Each post becomes one line of name, type and message. In these tests type 0 is a written post,
  // 1 a new level and 2 an upgraded cart.
  Lines Read(std::int64_t owner) {
    Lines lines;
    for (const Proto_Board& post : cora.Do<QueryBoardListRequest>(owner).BoardList)
      lines.push_back(post.Name + " " + std::to_string(post.BoardType) + " " + post.Message);
    return lines;
  }
};

TEST_F(BoardTest, OnlyTheOwnerDeletesPostsAndMissingOnesAreIgnored) {
  DeleteBoardRequest deletion;
  // The list is filled from left to right, so "first" is older than "second". The last post is on
  // Ben's board, where Ann may not delete it.
  deletion.UIDs = {Write(ben, ann.Id, "first").UID, Write(ben, ann.Id, "second").UID, Write(ann, ben.Id, "hers").UID};
  EXPECT_EQ(cora.Do(deletion).UIDs, Lines{});

  StartGame();
  BoardEachOtherFriendSetRequest close;
  close.IsEachOtherFriend = true;
  // Keeps the requests queued while the board fills up, so the deletion later meets a post that
  // has already gone.
  game->Network().SetAutoLazyRequest(false);
  game->Network().AppendLazyRequest(deletion);
  game->Network().AppendLazyRequest(close);
  game->Network().AppendLazyRequest(BoardNoticeSetRequest());
  // Cora can only replace her own posts. Dora hasn't written any, so hers replaces the oldest one.
  for (int post = 3; post <= 41; ++post) Write(cora, ann.Id, std::to_string(post));
  EXPECT_EQ(Read(ann.Id).front(), "Ben 0 first");
  RemotePlayer dora(peers.Game(), 4);
  Write(dora, ann.Id, "Enough!");
  EXPECT_EQ(Read(ann.Id).size(), 30u);
  EXPECT_EQ(Read(ann.Id).front(), "Ben 0 second");

  StartGame();
  const auto board = game->Ask(About<QueryBoardListRequest>(ann.Id));
  // "first" was replaced by Dora's post, so the deletion removes only "second": 30 posts become
  // 29, and Cora's 14 is now the oldest.
  EXPECT_EQ(board.BoardList.size(), 29u);
  EXPECT_EQ(board.BoardList.front().Message, "14");
  EXPECT_TRUE(board.IsEachOtherFriend);
  EXPECT_FALSE(board.IsNotice);
  EXPECT_EQ(Read(ben.Id), Lines{"Ann 0 hers"});
}

TEST_F(BoardTest, PostsAreNewUntilTheOwnerReadsTheBoard) {
  const auto hasNewPosts = [&] {
    return game->Ask(QueryBoardLastTimeRequest()).BoardLastTime > Self().LastConnectTime;
  };
  const auto read = [&](std::int64_t owner) {
    // The hour puts the reading clearly later than the post, so the two times can't be equal.
    Pass(1h);
    game->Await(Actions::FetchBoard(owner));
  };
  StartGame();
  EXPECT_FALSE(hasNewPosts());
  Write(ben, ann.Id, "Hello");
  read(ben.Id);
  // The game restarts after each check. Neither connecting again nor having read Ben's board makes
  // the post on Ann's board old.
  for (int start = 0; start < 3; ++start, StartGame()) EXPECT_TRUE(hasNewPosts()) << start;
  Write(ben, ann.Id, "Hello again");
  read(ann.Id);
  EXPECT_FALSE(hasNewPosts());
  // Ann's own post is an hour newer than her last reading, yet it must not count as new.
  Pass(1h);
  auto own = About<WriteBoardRequest>(ann.Id);
  own.Message = "Hello all";
  game->Ask(own);
  StartGame();
  EXPECT_FALSE(hasNewPosts());
}

TEST_F(BoardTest, ProgressIsPostedToFollowersWhoWantIt) {
  RemotePlayer deaf(peers.Game(), 4), closed(peers.Game(), 5);
  BoardEachOtherFriendSetRequest close;
  close.IsEachOtherFriend = true;
  for (RemotePlayer* owner : {&ann, &closed}) owner->Do(close);
  deaf.Do(BoardNoticeSetRequest());
  // Ann accepts only mutual friends and is one, so she gets the posts. The others each miss a
  // condition: one has turned notices off, one is closed and follows Ben without being followed
  // back, and Cora is followed by Ben but doesn't follow him.
  ann.BecomeMutualWith(ben);
  for (RemotePlayer* follower : {&deaf, &closed}) follower->Do<AddFriendRequest>(ben.Id);
  ben.Do<AddFriendRequest>(cora.Id);

  UpgradeCompleteRequest upgraded;
  ben.Change([&](PlayerRecord& record) {
    // The cart brings 19 to 39, just short of the level, and the mill then brings it to 59. That
    // is why the cart's post comes before the level's.
    record.User.Exp = 19;  // level 2 needs 40; the cart and the mill give 20 each
    record.Garage.Carts.at(0).Status = 2;
    upgraded.Cart_GId = record.Garage.Carts.at(0).CartId;
  });
  ben.Do(upgraded);
  BuildingPurchaseRequest purchase;
  purchase.BuildingId = 1000;
  purchase.X = -23;
  purchase.Y = -16;
  BuildingSetUpCompleteRequest built;
  built.UID = ben.Do(purchase).Building.UID;
  Pass(1h);
  built.CompleteTime = static_cast<std::int32_t>(peers.Game().Now());
  ben.Do(built);

  EXPECT_EQ(Read(ann.Id), (Lines{"Ben 2 102", "Ben 1 2"}));
  for (const std::int64_t owner : {ben.Id, cora.Id, deaf.Id, closed.Id}) EXPECT_EQ(Read(owner), Lines{}) << owner;
  Write(ben, ann.Id, "Look!");
  EXPECT_EQ(ann.Do<QueryBoardListRequest>(ann.Id).BoardList.back().EachOtherStatus, 1);
}

}  // namespace
}  // namespace talvora
