#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace talvora {

// What the platform gives a player who has signed in, and the game server checks at his login. Both know the secret.
std::string IssueTicket(std::string_view secret, std::int64_t memberNo);
bool CheckTicket(std::string_view secret, std::int64_t memberNo, std::string_view ticket);

// The same for what a player has bought in the platform's store.
std::string IssueReceipt(std::string_view secret, std::int64_t memberNo, std::int64_t transactionId,
                         std::span<const std::string> productIds);
bool CheckReceipt(std::string_view secret, std::int64_t memberNo, std::int64_t transactionId,
                  std::span<const std::string> productIds, std::string_view receipt);

}  // namespace talvora
