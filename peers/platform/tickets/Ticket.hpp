#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace talvora {

// What the platform gives a player who has signed in, and the game server checks at his login. Both know the secret.
std::string IssueTicket(std::string_view secret, std::int64_t memberNo);
bool CheckTicket(std::string_view secret, std::int64_t memberNo, std::string_view ticket);

// What the platform posts to the game server when a member has signed in to an identity that is another one's. It is
// the server's only proof that both villages are his.
struct Collision {
  std::int64_t MemberNo, OwnerNo;
};
std::string IssueCollisionNotice(std::string_view secret, Collision collision);
std::optional<Collision> ReadCollisionNotice(std::string_view secret, const std::string& notice);  // none if forged

// The same as a ticket for what a player has bought in the platform's store. Each item has a sequence that no other of
// his has.
struct PaidItem {
  std::int64_t Sequence;
  std::string ProductId;
};
std::string IssueReceipt(std::string_view secret, std::int64_t memberNo, std::int64_t transactionId,
                         std::span<const PaidItem> items);
bool CheckReceipt(std::string_view secret, std::int64_t memberNo, std::int64_t transactionId,
                  std::span<const PaidItem> items, std::string_view receipt);

}  // namespace talvora
