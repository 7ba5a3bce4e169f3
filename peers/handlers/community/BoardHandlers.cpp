/*
 * Handles message boards: reading and writing posts on the player's own or another member's board,
 * deleting posts, and two settings. For reading and writing, a Neighbour made from the request's
 * user id gives the board's owner, while deletion and settings work on the player's own board. The
 * writer's current details are added to the copies of posts that go into an answer.
 */
#include <algorithm>

#include "client/state/rules/checks/Social.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/handlers/community/Neighbour.hpp"
#include "peers/player/Board.hpp"
#include "peers/player/PlayerHandlers.hpp"

namespace talvora {
namespace {

// Returns the post with its writer's current details: name, level, icon and relationship to the reader.
Proto_Board AddWriterDetails(ActingPlayer& reader, Proto_Board post) {
  // The entry is made for this reader, so the fields about gems and friendship may differ between
  // two readers of the same post. The post is passed by value, which leaves the stored one
  // unchanged.
  const Proto_Friend writer = Neighbour(reader, post.UserID).MakeListEntry();
  post.Name = writer.Name;
  post.Level = writer.Level;
  post.PlayerIcon = writer.PlayerIcon;
  post.IsCanSendGem = writer.IsCanSendGem;
  post.EachOtherStatus = writer.EachOtherStatus;
  return post;
}

void Read(ActingPlayer& player, const QueryBoardListRequest& request, QueryBoardListResponse& answer) {
  const Neighbour owner(player, request.UserID);
  answer = player.Session.StateOf<Board>(owner.Id()).Data;
  for (Proto_Board& post : answer.BoardList) post = AddWriterDetails(player, post);
  // The client marks posts after this time as new.
  if (owner.Id() == player.Session.MemberId)
    player.Record.User.LastConnectTime = static_cast<std::int32_t>(player.Session.Now);
}

void Write(ActingPlayer& player, const WriteBoardRequest& request, WriteBoardResponse& answer) {
  if (!Actions::IsValidPost(request.Message))
    throw Refusal(NetworkResultCode::PARAMETER_OUT_OF_RANGE, "the text is empty or too long");
  const Neighbour owner(player, request.UserID);
  // Checked before the board is changed, so a refused post leaves nothing behind.
  if (!Board::CanPost(player, owner.Id()))
    throw Refusal(NetworkResultCode::NOT_A_FRIEND, "only mutual friends can post on this board");
  Board& board = player.Session.StateOf<Board>(owner.Id());
  answer.Board = AddWriterDetails(player, board.Post(player, Board::PostType::Normal, request.Message));
}

// Deletes posts from the player's own board. Ignores unknown ids, since newer posts may have replaced the ones that the
// player saw.
void Delete(ActingPlayer& player, const DeleteBoardRequest& request, DeleteBoardResponse& answer) {
  // State, unlike StateOf, gives the player's own board, so posts on other boards can't be deleted
  // here.
  auto& posts = player.Session.State<Board>().Data.BoardList;
  // Only ids that were found go into the answer. An id sent twice is listed once, since the first
  // pass has erased the post.
  for (const std::string& id : request.UIDs)
    if (std::erase_if(posts, [&](const Proto_Board& post) { return post.UID == id; }) > 0) answer.UIDs.push_back(id);
}

// Ignores the player's own posts.
void GetLastPostTime(ActingPlayer& player, const QueryBoardLastTimeRequest&, QueryBoardLastTimeResponse& answer) {
  // Doesn't stop at the first match, so the last matching post in the list sets the time. If
  // nobody else has posted, the field keeps its default.
  for (const Proto_Board& post : player.Session.State<Board>().Data.BoardList)
    if (post.UserID != player.Session.MemberId) answer.BoardLastTime = post.RegTime;
}

}  // namespace

void AddBoardHandlers(PlayerHandlers& handlers) {
  handlers.On<QueryBoardListRequest>(Read);
  handlers.On<WriteBoardRequest>(Write);
  handlers.On<DeleteBoardRequest>(Delete);
  handlers.On<QueryBoardLastTimeRequest>(GetLastPostTime);
  handlers.On<BoardEachOtherFriendSetRequest>([](ActingPlayer& player, const auto& request, auto& answer) {
    // Stores the flag on the board and returns the same value to confirm it.
    answer.IsEachOtherFriend = player.Session.State<Board>().Data.IsEachOtherFriend = request.IsEachOtherFriend;
  });
  handlers.On<BoardNoticeSetRequest>([](ActingPlayer& player, const auto& request, auto& answer) {
    answer.IsNotice = player.Session.State<Board>().Data.IsNotice = request.IsNotice;
  });
}

}  // namespace talvora
