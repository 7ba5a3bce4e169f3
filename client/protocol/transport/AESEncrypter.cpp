/*
 * Turns GUID texts into bytes and encrypts or decrypts whole buffers with OpenSSL. The constructor
 * joins two 16-byte GUIDs into the 32-byte key, and Encrypt and Decrypt share Run, which differs
 * only in the direction flag. Each call starts again from the stored key and vector, so the calls
 * don't depend on each other's order.
 */
#include "client/protocol/transport/AESEncrypter.hpp"

#include <openssl/evp.h>

#include <algorithm>
#include <memory>

namespace talvora {

std::optional<GuidBytes> ParseGuid(std::string_view text) {
  if (text.size() != 36) return std::nullopt;
  GuidBytes bytes{};
  std::size_t digits = 0;
  for (std::size_t i = 0; i < text.size(); ++i) {
    if (i == 8 || i == 13 || i == 18 || i == 23) {
      if (text[i] != '-') return std::nullopt;
      continue;
    }
    const char c = text[i];
    const int value = c >= '0' && c <= '9'   ? c - '0'
                      : c >= 'a' && c <= 'f' ? c - 'a' + 10
                      : c >= 'A' && c <= 'F' ? c - 'A' + 10
                                             : -1;
    if (value < 0) return std::nullopt;
    // Two digits make one byte, the high half first: "7a" gives 0x07, and then 0x07 << 4 | 0x0a =
    // 0x7a. The fixed length and four hyphens leave 32 digits, so the index ends at 15.
    bytes[digits / 2] = static_cast<std::uint8_t>(bytes[digits / 2] << 4 | value);
    ++digits;
  }
  return bytes;
}

AESEncrypter::AESEncrypter(const GuidBytes& sessionId, const GuidBytes& sessionKey, const GuidBytes& iv) : iv_(iv) {
  std::copy(sessionId.begin(), sessionId.end(), key_.begin());
  std::copy(sessionKey.begin(), sessionKey.end(), key_.begin() + sessionId.size());
}

std::optional<Bytes> AESEncrypter::Encrypt(std::span<const std::uint8_t> data) const { return Run(data, true); }
std::optional<Bytes> AESEncrypter::Decrypt(std::span<const std::uint8_t> data) const { return Run(data, false); }

std::optional<Bytes> AESEncrypter::Run(std::span<const std::uint8_t> data, bool encrypt) const {
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                EVP_CIPHER_CTX_free);
  // Fetched once and shared by all calls. If the fetch fails, the pointer stays null and every
  // call returns nullopt.
  static const std::unique_ptr<EVP_CIPHER, decltype(&EVP_CIPHER_free)> cipher(
      EVP_CIPHER_fetch(nullptr, "AES-256-CBC", nullptr), EVP_CIPHER_free);
  // Padding adds 1 to 16 bytes: 32 bytes of input become 48.
  Bytes result(data.size() + 16);
  int length = 0, rest = 0;
  const bool done =
      context && cipher &&
      EVP_CipherInit_ex2(context.get(), cipher.get(), key_.data(), iv_.data(), encrypt, nullptr) == 1 &&
      EVP_CipherUpdate(context.get(), result.data(), &length, data.data(), static_cast<int>(data.size())) == 1 &&
      EVP_CipherFinal_ex(context.get(), result.data() + length, &rest) == 1;
  if (!done) return std::nullopt;
  // Drops the unused reserve, so that the size is what both steps really wrote.
  result.resize(length + rest);
  return result;
}

}  // namespace talvora
