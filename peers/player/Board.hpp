#pragma once

#include <string>

#include "client/protocol/messages/community/Boards.hpp"
#include "peers/player/StoredMessage.hpp"

namespace talvora {

class ActingPlayer;

// A player's message board and its settings, with the oldest post first. Stores only the writers' ids; their names and
// levels are looked up when the board is read.
struct Board final : StoredMessage<QueryBoardListResponse> {
  static constexpr const char* Name = "board";

  enum class PostType : std::uint8_t { Normal = 0, LevelUp = 1, CartUpgrade = 2, DungeonClear = 3 };

  Board() { Data.IsNotice = true; }

  // True if `owner` accepts posts from the writer.
  static bool CanPost(ActingPlayer& writer, std::int64_t owner);
  std::string LastMessage() const { return Data.BoardList.empty() ? "" : Data.BoardList.back().Message; }
  // If the board is full, replaces the post that FindPostToReplace returns.
  const Proto_Board& Post(ActingPlayer& writer, PostType type, std::string message);
};

// Posts the player's progress on the boards of all players who have this player as a friend and want such posts.
// `subject` is the new level, or the id of the cart or dungeon in the tables.
void PostProgress(ActingPlayer& player, Board::PostType type, std::int32_t subject);

}  // namespace talvora
