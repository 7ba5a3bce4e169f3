// Friendships of both sides: asking for one, taking that back, and answering another's wish.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "client/state/Reply.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

// A refusal because the other player was quicker. The caller tells it, and catches up when that has been read.
struct Overtaken {
  std::string TextKey;
  std::function<void()> CatchUp;
};
// All other refusals have been told.
using BestFriendReply = Reply<std::optional<Overtaken>>;

BestFriendReply AskToBeBestFriends(std::int64_t userId);
BestFriendReply WithdrawBestFriendRequest(std::int64_t userId);
BestFriendReply AcceptBestFriend(std::int64_t userId);
BestFriendReply DeclineBestFriend(std::int64_t userId);

}  // namespace talvora::Actions
