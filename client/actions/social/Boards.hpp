// The message boards of the villages. GameDataManager::RequestBoardList reads one.
#pragma once

#include <string>
#include <vector>

#include "client/protocol/messages/community/Boards.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

inline constexpr std::size_t LongestPost = 1000;  // bytes

// Where the owner admits only mutual friends, one whose request is still open is none yet.
Verdict CanWriteOnBoard(std::int64_t ownerId, bool isForMutualFriends);
// The value is the post as the server has stored it.
Reply<Proto_Board> WriteOnBoard(std::int64_t ownerId, const std::string& message);

// On his own board.
void DeletePosts(std::vector<std::string> uids);
void LimitBoardToMutualFriends(bool isLimited);
void SetBoardNotices(bool wantsNotices);

}  // namespace talvora::Actions
