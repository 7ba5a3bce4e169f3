/*
 * Turns a chat record into bytes and back: both ban times, then for each map its size and its
 * pairs of member and time. The bytes contain no field names, so Save and Load must keep the same
 * order and integer widths.
 */
#include "peers/handlers/community/ChatRecord.hpp"

#include "client/protocol/Serializer.hpp"
#include "client/protocol/transport/Batch.hpp"

namespace talvora {

Bytes ChatRecord::Save() const {
  XDR::Writer writer;
  writer.Write(BannedUntil);
  writer.Write(BannedByReportsUntil);
  for (const auto* reports : {&Reported, &ReportedBy}) {
    writer.Write(static_cast<std::int32_t>(reports->size()));
    for (const auto& [member, time] : *reports) {
      writer.Write(member);
      writer.Write(time);
    }
  }
  return BytesOf(writer);
}

void ChatRecord::Load(std::span<const std::uint8_t> bytes) {
  XDR::Reader reader(bytes);
  BannedUntil = reader.Read<std::int64_t>();
  BannedByReportsUntil = reader.Read<std::int64_t>();
  for (auto* reports : {&Reported, &ReportedBy}) {
    // A count of zero leaves the map without new entries.
    for (auto left = reader.Read<std::int32_t>(); left > 0; --left) {
      const auto member = reader.Read<std::int64_t>();
      (*reports)[member] = reader.Read<std::int64_t>();
    }
  }
}

}  // namespace talvora
