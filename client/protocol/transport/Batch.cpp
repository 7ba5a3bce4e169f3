/*
 * Encodes and decodes the batches that carry messages between client and server. A request holds a
 * transaction id, three checksums and a block from WriteMessages; a response holds a transaction
 * id and such a block. ReadRequestBatch leaves the block encoded, and ReadMessages turns it into
 * objects.
 */
#include "client/protocol/transport/Batch.hpp"

#include "client/protocol/Fields.hpp"
#include "client/protocol/Registry.hpp"
#include "client/protocol/Serializer.hpp"

namespace talvora {

Bytes CopyBytes(const XDR::Writer& writer) { return {writer.Bytes().begin(), writer.Bytes().end()}; }

Bytes WriteMessages(const std::vector<MessagePtr>& messages) {
  XDR::Writer writer;
  writer.Write(static_cast<std::uint16_t>(messages.size()));
  for (const MessagePtr& message : messages) message->Save(writer);
  return CopyBytes(writer);
}

MessagesRead ReadMessages(std::span<const std::uint8_t> bytes) {
  MessagesRead result;
  XDR::Reader reader(bytes);
  try {
    // The count is read inside the try block, so input that is too short even for the count gives
    // an empty result with whole set to false.
    for (int left = reader.Read<std::uint16_t>(); left > 0; --left) {
      const XDR::MessageType* type = XDR::FindMessageType(reader.Read<std::int32_t>());
      // Without a type the length of the message is unknown, so nothing after it can be read. The
      // exception ends the loop in the same way as input that ends early.
      if (!type) throw XDR::XDRException("unknown message identifier");
      MessagePtr message = type->Create();
      message->LoadFields(reader);
      result.messages.push_back(std::move(message));
      // What is consumed so far: with 50 bytes of input and 20 left, the message ends at 30.
      result.ends.push_back(bytes.size() - reader.Rest().size());
    }
  } catch (const XDR::XDRException&) {
    result.whole = false;
  }
  return result;
}

Bytes WriteRequestBatch(const RequestBatch& batch) {
  XDR::Writer writer;
  writer.Write(batch.TransactionId);
  writer.WriteString(batch.Checksums.MasterData);
  writer.WriteString(batch.Checksums.MapData);
  writer.WriteString(batch.Checksums.AssetBundles);
  writer.WriteBytes(batch.Messages);
  return CopyBytes(writer);
}

RequestBatch ReadRequestBatch(std::span<const std::uint8_t> bytes) {
  XDR::Reader reader(bytes);
  RequestBatch batch;
  batch.TransactionId = reader.Read<std::int32_t>();
  batch.Checksums.MasterData = reader.ReadString();
  batch.Checksums.MapData = reader.ReadString();
  batch.Checksums.AssetBundles = reader.ReadString();
  // Takes everything after the checksums without looking into it, so an invalid message shows up
  // only in ReadMessages.
  batch.Messages.assign(reader.Rest().begin(), reader.Rest().end());
  return batch;
}

Bytes WriteResponseBatch(std::int32_t transactionId, const std::vector<MessagePtr>& messages) {
  XDR::Writer writer;
  writer.Write(transactionId);
  writer.WriteBytes(WriteMessages(messages));
  return CopyBytes(writer);
}

std::int32_t ResultCodeOf(const XDR::IMessage& message) {
  const XDR::MessageType& type = message.GetMessageType();
  if (!std::string_view(type.FieldNames).starts_with("ResultCode")) return 0;
  // The cast relies on the result code being the first field and an int32.
  return *static_cast<const std::int32_t*>(XDR::GetFieldSlots(message).front().Address);
}

}  // namespace talvora
