#pragma once

#include <string>

#include "client/protocol/messages/community/Boards.hpp"
#include "peers/player/StoredMessage.hpp"

namespace talvora {

class ActingPlayer;

// A player's message board with its two switches. Its posts, the oldest first, name their writers by number only.
struct Board final : StoredMessage<QueryBoardListResponse> {
  static constexpr const char* Name = "board";

  enum class PostType : std::uint8_t { Normal = 0, LevelUp = 1, CartUpgrade = 2, DungeonClear = 3 };

  Board() { Data.IsNotice = true; }

  // Whether the board of that owner takes posts of the player.
  static bool IsOpenTo(ActingPlayer& writer, std::int64_t owner);
  std::string LastMessage() const { return Data.BoardList.empty() ? "" : Data.BoardList.back().Message; }
  // On a full board it takes the place of the oldest.
  const Proto_Board& Post(ActingPlayer& writer, PostType type, std::string message);
};

// Tells of the player's progress on the boards of those who call him their friend and want such notices. `subject` is
// his new level, or the id that the tables give the cart or the dungeon.
void PostProgress(ActingPlayer& player, Board::PostType type, std::int32_t subject);

}  // namespace talvora
