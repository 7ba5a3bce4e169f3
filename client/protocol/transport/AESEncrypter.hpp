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

// The bytes of a GUID's text in their order, whatever the machine. None for any other text.
std::optional<GuidBytes> ParseGuid(std::string_view text);

// AES-256 in CBC mode with PKCS7 padding. Client and server share one fixed vector: it is part of the wire format.
class AESEncrypter {
 public:
  static constexpr GuidBytes StandardIV{0x7a, 0x1c, 0x5e, 0x93, 0x0b, 0xd4, 0x28, 0xf6,
                                        0x61, 0xaf, 0x37, 0xc8, 0x9d, 0x02, 0xe5, 0x4b};

  // The key is both arguments one after the other.
  AESEncrypter(const GuidBytes& sessionId, const GuidBytes& sessionKey, const GuidBytes& iv = StandardIV);

  // The whole input at once; none where it fails, as for a wrong length or padding.
  std::optional<Bytes> Encrypt(std::span<const std::uint8_t> data) const;
  std::optional<Bytes> Decrypt(std::span<const std::uint8_t> data) const;

 private:
  std::optional<Bytes> Run(std::span<const std::uint8_t> data, bool encrypt) const;

  std::array<std::uint8_t, 32> key_;
  GuidBytes iv_;
};

}  // namespace talvora
