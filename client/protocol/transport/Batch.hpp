#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "client/protocol/Message.hpp"
#include "client/protocol/transport/AESEncrypter.hpp"

namespace talvora {

using MessagePtr = std::unique_ptr<XDR::IMessage>;

Bytes BytesOf(const XDR::Writer& writer);

// Which data the client has; the server answers 426 when one of them is out of date.
struct VersionChecksums {
  std::string MasterData, MapData, AssetBundles;
  bool operator==(const VersionChecksums&) const = default;
};

// Messages as they travel: a count of 16 bits, then each with its identifier.
Bytes WriteMessages(const std::vector<MessagePtr>& messages);

struct MessagesRead {
  std::vector<MessagePtr> messages;
  std::vector<std::size_t> ends;  // where each message ends in the input
  bool whole = true;              // false where the input held fewer messages than its count
};
// Keeps all messages before the first that can't be read.
MessagesRead ReadMessages(std::span<const std::uint8_t> bytes);

// A request batch: what the client posts and the server reads.
struct RequestBatch {
  std::int32_t TransactionId = 0;
  VersionChecksums Checksums;
  Bytes Messages;  // as WriteMessages makes them
};
Bytes WriteRequestBatch(const RequestBatch& batch);
// Throws XDR::XDRException for a malformed one.
RequestBatch ReadRequestBatch(std::span<const std::uint8_t> bytes);

// What the server answers: the id for the next batch, and one message for each request.
Bytes WriteResponseBatch(std::int32_t transactionId, const std::vector<MessagePtr>& messages);

// 0 for a message that has none.
std::int32_t ResultCodeOf(const XDR::IMessage& message);

}  // namespace talvora
