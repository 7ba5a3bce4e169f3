/*
 * Computes a checksum for each table and map layout from its serialised bytes, then one for all
 * tables and one for all maps from those checksums.
 */
#include "peers/handlers/WorldVersions.hpp"

#include <openssl/evp.h>

#include <array>

#include "client/protocol/Serializer.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "content/world/SampleWorld.hpp"

namespace talvora {
namespace {

// An MD5 digest in the form of a GUID made from a name.
std::string ChecksumOf(std::string_view bytes) {
  std::array<std::uint8_t, 16> digest;
  EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, EVP_md5(), nullptr);
  // Sets the GUID's version to 3, which stands for MD5, and then the variant bits to 10: 0xff
  // becomes 0x3f in byte 6 and 0xbf in byte 8.
  digest[6] = (digest[6] & 0x0f) | 0x30;
  digest[8] = (digest[8] & 0x3f) | 0x80;
  std::string text;
  for (std::size_t i = 0; i < digest.size(); ++i) {
    if (i == 4 || i == 6 || i == 8 || i == 10) text += '-';
    text += "0123456789abcdef"[digest[i] >> 4];
    text += "0123456789abcdef"[digest[i] & 15];
  }
  return text;
}

std::string ChecksumOf(const XDR::IMessage& message) {
  XDR::Writer writer;
  message.Save(writer);
  return ChecksumOf(writer.Text());
}

std::string ChecksumOf(const std::map<std::int32_t, std::string>& parts) {
  std::string all;
  // A std::map is walked in ascending key order, so the result doesn't depend on the order in
  // which the parts were added.
  for (const auto& [key, checksum] : parts) all += checksum;
  return ChecksumOf(all);
}

}  // namespace

WorldVersions::WorldVersions(const SampleWorld& world) {
  for (const std::string& name : world.tableNames()) {
    const XDR::IMessage& table = *world.table(name);
    Tables[table.GetID()] = ChecksumOf(table);
  }
  for (const int map : world.layoutIds()) Maps[map] = ChecksumOf(*world.layout(map));
  TablesChecksum = ChecksumOf(Tables);
  MapsChecksum = ChecksumOf(Maps);
}

}  // namespace talvora
