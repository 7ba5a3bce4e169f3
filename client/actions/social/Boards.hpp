// The message boards of the villages.
#pragma once

#include <string>
#include <vector>

#include "client/protocol/messages/community/Boards.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/checks/Social.hpp"

namespace talvora::Actions {

// Only on his own the posts count as seen then.
Reply<QueryBoardListResponse> LookAtBoard(std::int64_t ownerId);
// The value is the post as the server has stored it.
Reply<Proto_Board> WriteOnBoard(std::int64_t ownerId, const std::string& message);

// On his own board.
void DeletePosts(std::vector<std::string> uids);
void LimitBoardToMutualFriends(bool isLimited);
void SetBoardNotices(bool wantsNotices);

}  // namespace talvora::Actions
