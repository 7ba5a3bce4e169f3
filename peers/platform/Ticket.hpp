#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace talvora {

// What the platform gives a player who has signed in, and the game server checks at his login. Both know the secret.
std::string IssueTicket(std::string_view secret, std::int64_t memberNo);
bool CheckTicket(std::string_view secret, std::int64_t memberNo, std::string_view ticket);

}  // namespace talvora
