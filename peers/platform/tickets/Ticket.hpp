#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace talvora {

// A ticket proves a member's identity to the game server. The platform and the server share the secret.
std::string IssueTicket(std::string_view secret, std::int64_t memberNo);
bool CheckTicket(std::string_view secret, std::int64_t memberNo, std::string_view ticket);

// The platform posts this notice to the game server when a member tries to link an identity that belongs to another
// member. Only this notice proves to the server that both villages belong to the same player.
struct Collision {
  std::int64_t MemberNo, OwnerNo;
};
std::string IssueCollisionNotice(std::string_view secret, Collision collision);
std::optional<Collision> ReadCollisionNotice(std::string_view secret, const std::string& notice);  // nullopt if forged

// An item on a receipt, which proves a purchase to the game server. Each of a member's items has a unique sequence
// number.
struct PaidItem {
  std::int64_t Sequence;
  std::string ProductId;
};
std::string IssueReceipt(std::string_view secret, std::int64_t memberNo, std::int64_t transactionId,
                         std::span<const PaidItem> items);
bool CheckReceipt(std::string_view secret, std::int64_t memberNo, std::int64_t transactionId,
                  std::span<const PaidItem> items, std::string_view receipt);

}  // namespace talvora
