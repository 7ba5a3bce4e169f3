// The message boards of villages.
#pragma once

#include <string>
#include <vector>

#include "client/protocol/messages/community/Boards.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/checks/Social.hpp"

namespace talvora::Actions {

// Marks the posts as seen if it is the player's own board.
Reply<QueryBoardListResponse> FetchBoard(std::int64_t ownerId);
// Returns the post as stored by the server.
Reply<Proto_Board> WriteOnBoard(std::int64_t ownerId, const std::string& message);

// The following functions change the player's own board.
void DeletePosts(std::vector<std::string> uids);
void LimitBoardToMutualFriends(bool isLimited);
void SetBoardNotices(bool wantsNotices);

}  // namespace talvora::Actions
