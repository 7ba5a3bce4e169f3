#include "peers/cloud/library/core/Digests.hpp"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <array>
#include <stdexcept>

namespace localcloud {

namespace {

using Block = std::array<unsigned char, 32>;
constexpr int PasswordRounds = 100'000;

const unsigned char* BytesOf(const std::string& text) { return reinterpret_cast<const unsigned char*>(text.data()); }

std::string ToHex(const Block& block, int status) {
  if (status != 1) throw std::runtime_error("The cipher library failed.");
  std::string text;
  for (const unsigned char byte : block) text += {"0123456789abcdef"[byte >> 4], "0123456789abcdef"[byte & 15]};
  return text;
}

}  // namespace

std::string Digest(const std::string& bytes) {
  Block block;
  return ToHex(block, EVP_Digest(bytes.data(), bytes.size(), block.data(), nullptr, EVP_sha256(), nullptr));
}

std::string HashPassword(const std::string& password, const std::string& salt) {
  Block block;
  return ToHex(block, PKCS5_PBKDF2_HMAC(password.data(), password.size(), BytesOf(salt), salt.size(), PasswordRounds,
                                        EVP_sha256(), block.size(), block.data()));
}

std::string RandomToken() {
  Block block;
  return ToHex(block, RAND_bytes(block.data(), block.size()));
}

std::string EncodeBase64(const std::string& bytes) {
  std::string text(4 * ((bytes.size() + 2) / 3) + 1, '\0');
  text.resize(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), BytesOf(bytes), bytes.size()));
  return text;
}

}  // namespace localcloud
