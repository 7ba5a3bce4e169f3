/*
 * Serialises a message, hashes the bytes with MD5 and writes the digest as GUID text. The checksum
 * of a whole version is made the same way from the joined checksum texts.
 */
#include "client/masterdata/checksum/Checksum.hpp"

#include <openssl/evp.h>

#include <array>
#include <stdexcept>

#include "client/protocol/Message.hpp"
#include "client/protocol/Serializer.hpp"

namespace talvora {

namespace {

std::string ChecksumOf(const void* bytes, std::size_t count) {
  std::array<std::uint8_t, EVP_MAX_MD_SIZE> digest{};
  if (EVP_Digest(bytes, count, digest.data(), nullptr, EVP_md5(), nullptr) != 1) {
    throw std::runtime_error("MD5 isn't available");
  }
  // Set the version and variant bits of a name-based GUID.
  digest[6] = (digest[6] & 0x0F) | 0x30;
  // Only the top bits change: 0xA7 in byte 6 becomes 0x37, and 0xD5 in byte 8 becomes 0x95.
  digest[8] = (digest[8] & 0x3F) | 0x80;

  constexpr char Digits[] = "0123456789abcdef";
  std::string text;
  for (int i = 0; i < 16; ++i) {
    if (i == 4 || i == 6 || i == 8 || i == 10) text += '-';
    text += Digits[digest[i] >> 4];
    text += Digits[digest[i] & 0x0F];
  }
  return text;
}

}  // namespace

std::string ComputeChecksum(const XDR::IMessage& record) {
  XDR::Writer writer;
  record.Save(writer);
  return ChecksumOf(writer.Bytes().data(), writer.Bytes().size());
}

std::string ComputeVersionChecksum(const std::map<std::int32_t, std::string>& checksums) {
  std::string all;
  // std::map iterates by ascending id, so the order in which the checksums were added doesn't
  // matter.
  for (const auto& [id, checksum] : checksums) all += checksum;
  return ChecksumOf(all.data(), all.size());
}

}  // namespace talvora
