// Adding and removing friends, and the daily exchange of friend points.
#pragma once

#include <cstdint>

#include "client/state/Reply.hpp"
#include "client/state/rules/checks/Social.hpp"

namespace talvora::Actions {

Reply<> AddFriend(std::int64_t userId);

// Fails if the player has reached the daily limit for removing friends.
Verdict CanRemoveFriend();
Reply<> RemoveFriend(std::int64_t userId);

// Use this only to disable the button. The server decides whether the exchange is allowed.
Verdict CanExchangeFriendPoint(std::int64_t userId);
// Returns how many points the friend receives. If the server refuses, the caller must tell the player.
Reply<std::int32_t> ExchangeFriendPoint(std::int64_t userId);
// Exchanges friend points with the friend whose cart is visiting the map. The player receives the points immediately,
// not by mail.
Reply<std::int32_t> ExchangeFriendPointAtCart();

}  // namespace talvora::Actions
