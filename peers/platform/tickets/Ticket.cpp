#include "peers/platform/tickets/Ticket.hpp"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>

#include <array>
#include <sstream>

namespace talvora {
namespace {

std::string Sign(std::string_view secret, std::string_view text) {
  std::array<unsigned char, EVP_MAX_MD_SIZE> digest;
  unsigned int length = 0;
  HMAC(EVP_sha256(), secret.data(), static_cast<int>(secret.size()),
       reinterpret_cast<const unsigned char*>(text.data()), text.size(), digest.data(), &length);
  std::string signature;
  for (unsigned int i = 0; i < length; ++i) {
    signature += "0123456789abcdef"[digest[i] >> 4];
    signature += "0123456789abcdef"[digest[i] & 15];
  }
  return signature;
}

bool AreEqual(std::string_view left, std::string_view right) {
  return left.size() == right.size() && CRYPTO_memcmp(left.data(), right.data(), right.size()) == 0;
}

}  // namespace

std::string IssueTicket(std::string_view secret, std::int64_t memberNo) {
  return Sign(secret, "member " + std::to_string(memberNo));
}

bool CheckTicket(std::string_view secret, std::int64_t memberNo, std::string_view ticket) {
  return AreEqual(ticket, IssueTicket(secret, memberNo));
}

std::string IssueCollisionNotice(std::string_view secret, Collision collision) {
  const std::string members = std::to_string(collision.MemberNo) + " " + std::to_string(collision.OwnerNo);
  return members + " " + Sign(secret, "collision " + members);
}

std::optional<Collision> ReadCollisionNotice(std::string_view secret, const std::string& notice) {
  Collision collision{};
  std::istringstream(notice) >> collision.MemberNo >> collision.OwnerNo;
  return AreEqual(notice, IssueCollisionNotice(secret, collision)) ? std::optional(collision) : std::nullopt;
}

std::string IssueReceipt(std::string_view secret, std::int64_t memberNo, std::int64_t transactionId,
                         std::span<const PaidItem> items) {
  std::string text = "purchase " + std::to_string(memberNo) + " " + std::to_string(transactionId);
  for (const auto& [sequence, product] : items) {
    text += " " + std::to_string(sequence) + " " + std::to_string(product.size()) + ":" + product;
  }
  return Sign(secret, text);
}

bool CheckReceipt(std::string_view secret, std::int64_t memberNo, std::int64_t transactionId,
                  std::span<const PaidItem> items, std::string_view receipt) {
  return AreEqual(receipt, IssueReceipt(secret, memberNo, transactionId, items));
}

}  // namespace talvora
