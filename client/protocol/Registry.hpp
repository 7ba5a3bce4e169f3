#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

namespace talvora::XDR {

class IMessage;
class Layout;
struct FieldSlot;

// Describes a message class at run time. The functions accept only messages of this class.
struct MessageType {
  std::int32_t ID;
  std::string_view ClassName;
  std::string_view Name;                  // "Event" or "Events" for game events, otherwise the class name
  const MessageType* Response = nullptr;  // the response to this request, null for other messages

  std::unique_ptr<IMessage> (*Create)();
  const Layout& (*GetLayout)();  // for encoding and decoding

  // Used by GetFields in Fields.hpp. FieldNames contains the arguments of the macro XDR_FIELDS as text. Fields returns
  // the number of fields, and stores their addresses and types in `slots` unless it is null.
  const char* FieldNames;
  std::size_t (*Fields)(const IMessage& message, FieldSlot* slots);
};

using MessageTypes = std::span<const MessageType* const>;

// Finds a class by its identifier, or by a name such as "Master_Item". Null if not found.
const MessageType* FindMessageType(std::int32_t identifier);
const MessageType* FindMessageType(std::string_view className);

// Returns all classes, ordered by identifier.
MessageTypes AllMessageTypes();

}  // namespace talvora::XDR
