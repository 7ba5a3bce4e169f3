/*
 * Saves and loads a player's record as one run of bytes: the time of the last action, the messages
 * in a fixed order, then LastHost.
 */
#include "peers/player/PlayerRecord.hpp"

#include "client/protocol/Serializer.hpp"
#include "client/protocol/transport/Batch.hpp"

namespace talvora {

Bytes PlayerRecord::Save() const {
  XDR::Writer writer;
  writer.Write(LastActionTime);
  for (const XDR::IMessage* part : const_cast<PlayerRecord*>(this)->Parts()) part->SaveFields(writer);
  writer.Write(LastHost);
  return BytesOf(writer);
}

void PlayerRecord::Load(std::span<const std::uint8_t> bytes) {
  XDR::Reader reader(bytes);
  LastActionTime = reader.Read<std::int64_t>();
  for (XDR::IMessage* part : Parts()) {
    // A record with fewer parts is valid; the remaining ones keep their defaults.
    if (reader.AtEnd()) return;
    part->LoadFields(reader);
  }
  if (!reader.AtEnd()) LastHost = reader.Read<std::int64_t>();
}

}  // namespace talvora
