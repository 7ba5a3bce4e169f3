#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace talvora {

using Bytes = std::vector<std::uint8_t>;
using GuidBytes = std::array<std::uint8_t, 16>;

inline std::span<const std::uint8_t> AsBytes(const std::string& text) {
  return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()};
}

// Parses a GUID. The bytes are in the order of the text on every machine. Nullopt if the text isn't a GUID.
std::optional<GuidBytes> ParseGuid(std::string_view text);

// AES-256 in CBC mode with PKCS7 padding. The fixed initialisation vector is part of the protocol.
class AESEncrypter {
 public:
  static constexpr GuidBytes StandardIV{0x7a, 0x1c, 0x5e, 0x93, 0x0b, 0xd4, 0x28, 0xf6,
                                        0x61, 0xaf, 0x37, 0xc8, 0x9d, 0x02, 0xe5, 0x4b};

  // The key is `sessionId`, followed by `sessionKey`.
  AESEncrypter(const GuidBytes& sessionId, const GuidBytes& sessionKey, const GuidBytes& iv = StandardIV);

  // Both functions return nullopt on errors, such as a wrong length or padding.
  std::optional<Bytes> Encrypt(std::span<const std::uint8_t> data) const;
  std::optional<Bytes> Decrypt(std::span<const std::uint8_t> data) const;

 private:
  std::optional<Bytes> Run(std::span<const std::uint8_t> data, bool encrypt) const;

  std::array<std::uint8_t, 32> key_;
  GuidBytes iv_;
};

}  // namespace talvora
