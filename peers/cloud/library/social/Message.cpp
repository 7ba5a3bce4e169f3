/*
 * Gives C callers functions to create, copy, read and delete messages, and prepares messages for
 * storage. The exported entries turn raw pointers into references or text and then work directly
 * on the message's fields. MakeStoredMessage works on its own copy and overwrites whatever id,
 * cursor, creator, sender and time the caller had set.
 */
#include "peers/cloud/library/social/Message.hpp"

namespace localcloud {

namespace {

std::string GetCustomField(const Message& message, const Text& key) {
  const std::string* value = Lookup(message.custom, key);
  // A missing key gives the same result as a key with an empty value.
  return value ? *value : "";
}

}  // namespace

Message MakeStoredMessage(Message message, const std::string& sender) {
  message.id = TheCloud().NewId("message");
  // Keep this after NewId, because the cursor is the store's lastNumber as NewId leaves it.
  message.cursor = std::to_string(TheCloud().store.lastNumber);
  message.creator = message.sender = sender;
  message.timestamp = TheCloud().Now();
  return message;
}

// clang-format off
ENTRY(Message*, new_Message_0, (Chars content), NewCopy(Message{.content = Text(content)}))
COPIER(new_Message_1, Message)
ENTRY(Message*, new_Message_2, (), New<Message>())
ENTRY(Message*, new_Message_3,
      (Chars type, Chars id, Chars cursor, Chars creator, Chars sender, Chars content, std::uint64_t time,
      TextMap* custom),
      NewCopy(Message{Text(type), Text(id), Text(cursor), Text(creator), Text(sender), Text(content), time,
      At(custom)}))
DELETER(delete_Message)
TEXT_GETTER(Message_GetMessageType, Message, type)
TEXT_GETTER(Message_GetId, Message, id)
TEXT_GETTER(Message_GetCreatorId, Message, creator)
TEXT_GETTER(Message_GetSenderId, Message, sender)
TEXT_GETTER(Message_GetCursor, Message, cursor)
TEXT_GETTER(Message_GetContent, Message, content)
GETTER(std::uint64_t, Message_GetTimestamp, Message, timestamp)
ENTRY(char*, Message_GetCustom_0, (Message* self, Chars key), NewText(GetCustomField(At(self), key)))
PART_GETTER(Message_GetCustom_1, Message, custom)
ENTRY(void, Message_SetId, (Message* self, Chars id), At(self).id = Text(id))
// clang-format on

}  // namespace localcloud
