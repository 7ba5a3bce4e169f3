// Best friends, which the messages call EachOtherFriend: sending, withdrawing, accepting and declining requests.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "client/state/Reply.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

// Returned if the other player has changed the best friend request in the meantime. The caller must show TextKey and,
// when the player has closed the message, call CatchUp, which updates the friend lists.
struct OutdatedRequest {
  std::string TextKey;
  std::function<void()> CatchUp;
};
// Contains an OutdatedRequest if the other player has changed the request in the meantime. All other refusals have
// already been shown to the player.
using BestFriendReply = Reply<std::optional<OutdatedRequest>>;

BestFriendReply AskToBeBestFriends(std::int64_t userId);
BestFriendReply WithdrawBestFriendRequest(std::int64_t userId);
BestFriendReply AcceptBestFriend(std::int64_t userId);
BestFriendReply DeclineBestFriend(std::int64_t userId);

}  // namespace talvora::Actions
