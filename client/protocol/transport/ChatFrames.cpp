/*
 * Frames outgoing chat messages and cuts a received stream back into messages. Append adds bytes
 * as they arrive, and Next is then called until it returns nullopt.
 */
#include "client/protocol/transport/ChatFrames.hpp"

#include "client/protocol/Serializer.hpp"

namespace talvora {

Bytes WriteChatFrame(const XDR::IMessage& message) {
  XDR::Writer writer;
  // The length counts its own four bytes: 20 bytes of message give 24.
  writer.Write(static_cast<std::int32_t>(message.GetLength() + sizeof(std::int32_t)));
  message.Save(writer);
  return CopyBytes(writer);
}

void ChatFrames::Append(std::span<const std::uint8_t> bytes) {
  // Drops the frames that Next has already returned, which also invalidates the spans it handed
  // out.
  bytes_.erase(bytes_.begin(), bytes_.begin() + static_cast<std::ptrdiff_t>(read_));
  read_ = 0;
  bytes_.insert(bytes_.end(), bytes.begin(), bytes.end());
}

std::optional<std::span<const std::uint8_t>> ChatFrames::Next() {
  constexpr std::size_t LengthSize = 4, IdentifierSize = 4;
  const std::span<const std::uint8_t> rest = std::span(bytes_).subspan(read_);
  if (rest.size() < LengthSize) return std::nullopt;
  const auto length = XDR::ReadNumber<std::int32_t>(rest.data());
  // Checked before waiting for the rest, so that an invalid length fails at once. Since read_
  // stays in place, another call throws again.
  if (length < static_cast<std::int32_t>(LengthSize + IdentifierSize) || length > LongestFrame) {
    throw XDR::XDRException("a chat frame can't have a length of " + std::to_string(length));
  }
  if (rest.size() < static_cast<std::size_t>(length)) return std::nullopt;
  read_ += static_cast<std::size_t>(length);
  return rest.subspan(LengthSize, static_cast<std::size_t>(length) - LengthSize);
}

}  // namespace talvora
