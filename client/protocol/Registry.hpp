#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

namespace talvora::XDR {

class IMessage;
class Reader;
struct FieldSlot;

/// What is known about a class of messages at run time.
struct MessageType {
  std::int32_t ID;
  std::string_view ClassName;
  std::string_view Name;        // the class name, but for a few records of events
  const MessageType* Response;  // the class that answers this request, null for all that is no request

  std::unique_ptr<IMessage> (*Create)();
  std::unique_ptr<IMessage> (*Clone)(const IMessage&);
  // The codec behind the functions of IMessage.
  void (*Save)(const IMessage&, class Writer&);
  void (*Load)(IMessage&, Reader&);
  std::size_t (*Length)(const IMessage&);
  // Fields in wire order; see Fields.hpp.
  std::size_t FieldCount;
  const char* FieldNames;
  void (*Fields)(const IMessage&, FieldSlot* slots);
};

/// The class registered under an identifier or a class name such as "Master_Item"; null if there is none.
const MessageType* FindMessageType(std::int32_t identifier);
const MessageType* FindMessageType(std::string_view className);

/// All classes, by rising identifier.
std::span<const MessageType* const> AllMessageTypes();

}  // namespace talvora::XDR
