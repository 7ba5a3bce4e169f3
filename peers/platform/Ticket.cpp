/*
 * Derives a ticket from a secret and a member number with HMAC-SHA-256, and checks one by deriving
 * it again.
 */
#include "peers/platform/Ticket.hpp"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>

#include <array>

namespace talvora {

std::string IssueTicket(std::string_view secret, std::int64_t memberNo) {
  const std::string text = "member " + std::to_string(memberNo);
  std::array<unsigned char, EVP_MAX_MD_SIZE> digest;
  unsigned int length = 0;
  HMAC(EVP_sha256(), secret.data(), static_cast<int>(secret.size()),
       reinterpret_cast<const unsigned char*>(text.data()), text.size(), digest.data(), &length);
  std::string ticket;
  for (unsigned int i = 0; i < length; ++i) {
    // The high half of the byte comes first: 0xa7 becomes "a7", so the 32 bytes give 64
    // characters.
    ticket += "0123456789abcdef"[digest[i] >> 4];
    ticket += "0123456789abcdef"[digest[i] & 15];
  }
  return ticket;
}

bool CheckTicket(std::string_view secret, std::int64_t memberNo, std::string_view ticket) {
  const std::string right = IssueTicket(secret, memberNo);
  // CRYPTO_memcmp reads right.size() bytes from both, so the sizes must match first.
  return ticket.size() == right.size() && CRYPTO_memcmp(ticket.data(), right.data(), right.size()) == 0;
}

}  // namespace talvora
