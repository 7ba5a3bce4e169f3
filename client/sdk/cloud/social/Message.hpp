/*
 * Holds one message in a native object and reads its parts through the binding. A sender usually
 * needs just the content, while the long constructor fills in every part. The list aliases at the
 * end serve the mailbox and messaging calls, which pass messages as plain vectors.
 */
#pragma once

#include "client/sdk/cloud/binding/Containers.hpp"

namespace talvora::Zumbra {

// A message in a Mailbox or in a Messaging container.
class Message : public Proxy<"Message", Rethrows("new_Message_1")> {
 public:
  static constexpr Name ListName = "Messages";
  using Proxy::Proxy;
  Message() : Proxy(New<"new_Message_2">()) {}
  // Explicit, so a Text doesn't silently become a message in a call such as Messaging::Tell.
  explicit Message(const Text& content) : Proxy(New<Rethrows("new_Message_0")>(), content) {}
  // The first six parameters are all Text, so the compiler can't notice two that are swapped.
  Message(const Text& messageType, const Text& messageId, const Text& cursor, const Text& creatorId,
          const Text& senderId, const Text& content, std::uint64_t timestamp, const TextMap& custom)
      : Proxy(New<Rethrows("new_Message_3")>(), messageType, messageId, cursor, creatorId, senderId, content, timestamp,
              custom) {}

  Text GetMessageType() const { return Call<"Message_GetMessageType", Text>(); }
  Text GetId() const { return Call<"Message_GetId", Text>(); }
  void SetId(const Text& messageId) { Call<Rethrows("Message_SetId")>(messageId); }
  Text GetCreatorId() const { return Call<"Message_GetCreatorId", Text>(); }
  Text GetSenderId() const { return Call<"Message_GetSenderId", Text>(); }
  Text GetCursor() const { return Call<"Message_GetCursor", Text>(); }
  Text GetContent() const { return Call<"Message_GetContent", Text>(); }
  std::uint64_t GetTimestamp() const { return Call<"Message_GetTimestamp", std::uint64_t>(); }
  // Reads one custom entry. The overload without a key returns the whole map through a different
  // native function.
  Text GetCustom(const Text& key) const { return Call<Rethrows("Message_GetCustom_0"), Text>(key); }
  TextMap GetCustom() const { return Call<"Message_GetCustom_1", TextMap>(); }
};

using Messages = NativeList<Message>;
using MessageList = std::vector<Message>;

}  // namespace talvora::Zumbra
