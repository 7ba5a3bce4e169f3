#pragma once

#include <optional>
#include <span>

#include "client/protocol/transport/Batch.hpp"

namespace talvora {

// Chat travels as frames: the length of the whole frame (int32), then a message with its identifier.
Bytes WriteChatFrame(const XDR::IMessage& message);

// Cuts a stream into frames, wherever its pieces end.
class ChatFrames {
 public:
  static constexpr std::int32_t LongestFrame = 64 * 1024;

  void Append(std::span<const std::uint8_t> bytes);
  // The next whole message with its identifier, valid until the next call. Throws XDR::XDRException for a length that
  // no frame can have; the stream is then lost.
  std::optional<std::span<const std::uint8_t>> Next();

 private:
  Bytes bytes_;
  std::size_t read_ = 0;
};

}  // namespace talvora
