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

// Use this only to disable the button for the exchange. Whether the exchange is allowed is decided by the server.
Verdict CanExchangeFriendPoint(std::int64_t userId);
// Returns how many points the friend receives. If the server refuses, the caller must tell the player.
Reply<std::int32_t> ExchangeFriendPoint(std::int64_t userId);
// Exchanges points with the friend whose cart is visiting the map. The player's own points are credited immediately,
// not mailed.
Reply<std::int32_t> ExchangeFriendPointAtCart();

}  // namespace talvora::Actions
