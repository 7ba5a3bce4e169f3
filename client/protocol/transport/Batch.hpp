#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "client/protocol/Message.hpp"
#include "client/protocol/transport/AESEncrypter.hpp"

namespace talvora {

using MessagePtr = std::unique_ptr<XDR::IMessage>;

Bytes CopyBytes(const XDR::Writer& writer);

// The checksums of the client's data. The server responds with status 426 if one of them is outdated.
struct VersionChecksums {
  std::string MasterData, MapData, AssetBundles;
  bool operator==(const VersionChecksums&) const = default;
};

// Encodes the number of messages (16 bits), and then each message with its identifier.
Bytes WriteMessages(const std::vector<MessagePtr>& messages);

struct MessagesRead {
  std::vector<MessagePtr> messages;
  std::vector<std::size_t> ends;  // the end position of each message in the input
  bool whole = true;              // false if the input ends early or contains an invalid message
};
// Reads all messages up to the first invalid one.
MessagesRead ReadMessages(std::span<const std::uint8_t> bytes);

// The content of a request to the server, before encryption.
struct RequestBatch {
  std::int32_t TransactionId = 0;
  VersionChecksums Checksums;
  Bytes Messages;  // encoded by WriteMessages
};
Bytes WriteRequestBatch(const RequestBatch& batch);
// Throws XDR::XDRException if the batch is invalid.
RequestBatch ReadRequestBatch(std::span<const std::uint8_t> bytes);

// Encodes the server's response: the transaction id for the next batch, and one message for each request.
Bytes WriteResponseBatch(std::int32_t transactionId, const std::vector<MessagePtr>& messages);

// Returns 0 if the message has no result code.
std::int32_t ResultCodeOf(const XDR::IMessage& message);

}  // namespace talvora
