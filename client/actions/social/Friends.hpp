// Making friends, parting from them, and the daily exchange of friend points.
#pragma once

#include <cstdint>

#include "client/state/Reply.hpp"
#include "client/state/rules/checks/Social.hpp"

namespace talvora::Actions {

Reply<> AddFriend(std::int64_t userId);

// No where he may part from nobody else today.
Verdict CanRemoveFriend();
Reply<> RemoveFriend(std::int64_t userId);

// Only greys the button: the server knows better, and is asked all the same.
Verdict CanExchangeFriendPoint(std::int64_t userId);
// The value is what the friend gets. A refusal is the caller's to tell.
Reply<std::int32_t> ExchangeFriendPoint(std::int64_t userId);
// The same with the friend whose cart crosses the map. The player's own points come at once then, not by mail.
Reply<std::int32_t> ExchangeFriendPointAtCart();

}  // namespace talvora::Actions
