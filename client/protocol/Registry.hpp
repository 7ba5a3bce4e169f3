#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

namespace talvora::XDR {

class IMessage;
class Reader;
class Writer;
struct FieldSlot;

/// What is known about a class of messages at run time. The functions take messages of this class only.
struct MessageType {
  std::int32_t ID;
  std::string_view ClassName;
  std::string_view Name;        // the class name, but for a few records of events
  const MessageType* Response;  // the class that answers this request, null for whatever is no request

  std::unique_ptr<IMessage> (*Create)();
  std::unique_ptr<IMessage> (*Clone)(const IMessage& message);

  // The codec, without the identifier.
  std::size_t (*Length)(const IMessage& message);
  void (*Save)(const IMessage& message, Writer& writer);
  void (*Load)(IMessage& message, Reader& reader);

  // Behind GetFields in Fields.hpp: names as they stand in XDR_FIELDS, and the place of each field.
  std::size_t FieldCount;
  const char* FieldNames;
  void (*Fields)(const IMessage& message, FieldSlot* slots);
};

using MessageTypes = std::span<const MessageType* const>;

/// The class registered under an identifier or a class name such as "Master_Item"; null if there is none.
const MessageType* FindMessageType(std::int32_t identifier);
const MessageType* FindMessageType(std::string_view className);

/// All classes, by rising identifier.
MessageTypes AllMessageTypes();

}  // namespace talvora::XDR
