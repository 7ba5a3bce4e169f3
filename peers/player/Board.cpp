/*
 * Writes posts to players' stored boards, either a single one or one for each follower when a
 * player makes progress. Post doesn't ask CanPost itself, so callers must check first, as
 * PostProgress does.
 */
#include "peers/player/Board.hpp"

#include "client/state/rules/Boards.hpp"
#include "client/state/rules/checks/Social.hpp"
#include "peers/player/ActingPlayer.hpp"
#include "peers/player/Friendships.hpp"

namespace talvora {

bool Board::CanPost(ActingPlayer& writer, std::int64_t owner) {
  return bool(Actions::CanWriteOnBoard(owner, writer.Session.StateOf<Board>(owner).Data.IsEachOtherFriend));
}

const Proto_Board& Board::Post(ActingPlayer& writer, PostType type, std::string message) {
  auto& posts = Data.BoardList;
  const auto replaced = FindPostToReplace(posts, writer.Session.MemberId, static_cast<std::uint8_t>(type));
  // Erasing before adding keeps a full board from growing. The new post goes to the end, where
  // LastMessage looks for it.
  if (replaced != posts.end()) posts.erase(replaced);
  Proto_Board& post = posts.emplace_back();
  // Never reuse the id of a deleted post, or a late request to delete that post could delete this one.
  post.UID = std::to_string(writer.Session.Now) + "-" + std::to_string(writer.Dice.bits());
  post.UserID = writer.Session.MemberId;
  post.Message = std::move(message);
  post.RegTime = static_cast<std::int32_t>(writer.Session.Now);
  post.BoardType = static_cast<std::uint8_t>(type);
  return post;
}

void PostProgress(ActingPlayer& player, Board::PostType type, std::int32_t subject) {
  for (const std::int64_t follower : player.Session.SharedState<Friendships>().FollowersOf(player.Session.MemberId)) {
    Board& board = player.Session.StateOf<Board>(follower);
    // The follower owns the board and the player is the writer. Reaching level 12 stores the text
    // "12"; the post's type tells a level from an id.
    if (board.Data.IsNotice && Board::CanPost(player, follower)) board.Post(player, type, std::to_string(subject));
  }
}

}  // namespace talvora
