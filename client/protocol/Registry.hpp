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

// What is known about a class of messages at run time. The functions take messages of this class only.
struct MessageType {
  std::int32_t ID;
  std::string_view ClassName;
  std::string_view Name;                  // the class name, but for a few records of events
  const MessageType* Response = nullptr;  // the class that answers this request, null for whatever is no request

  std::unique_ptr<IMessage> (*Create)();
  const Layout& (*GetLayout)();  // for the codec

  // Behind GetFields in Fields.hpp: the names as they stand in XDR_FIELDS, and a function that tells how many fields
  // there are and, given room for them, where each is.
  const char* FieldNames;
  std::size_t (*Fields)(const IMessage& message, FieldSlot* slots);
};

using MessageTypes = std::span<const MessageType* const>;

// The class registered under an identifier or a class name such as "Master_Item"; null if there is none.
const MessageType* FindMessageType(std::int32_t identifier);
const MessageType* FindMessageType(std::string_view className);

// All classes, by rising identifier.
MessageTypes AllMessageTypes();

}  // namespace talvora::XDR
