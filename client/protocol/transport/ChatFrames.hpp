#pragma once

#include <optional>
#include <span>

#include "client/protocol/transport/Batch.hpp"

namespace talvora {

// Encodes a chat message as a frame: the length of the whole frame (int32), and then the message with its identifier.
Bytes WriteChatFrame(const XDR::IMessage& message);

// Splits a received stream into frames.
class ChatFrames {
 public:
  static constexpr std::int32_t LongestFrame = 64 * 1024;

  void Append(std::span<const std::uint8_t> bytes);
  // Returns the next complete message with its identifier. The bytes are valid until the next call. Throws
  // XDR::XDRException if a frame has an invalid length. The stream is then unusable.
  std::optional<std::span<const std::uint8_t>> Next();

 private:
  Bytes bytes_;
  std::size_t read_ = 0;
};

}  // namespace talvora
