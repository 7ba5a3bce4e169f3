// Reads and writes the fields of any message by name. Used for logs, for tables written as text, and for code that
// handles messages of every class.
#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace talvora::XDR {

class IMessage;
class Reader;
class Writer;
struct MessageType;

enum class FieldKind : std::uint8_t {
  Bool,
  Int8,
  UInt8,
  Int16,
  UInt16,
  Int32,
  Int64,
  Float,
  Double,
  String,
  Record,
  List,
  Map,
  Script,  // a script tree or a variable, which encodes itself
};

// The elements of a list, or the key-value pairs of a map, as an array in memory.
struct Entries {
  char* First;
  std::size_t Count;
};

struct FieldType {
  FieldKind Kind;
  const MessageType* Record = nullptr;
  const FieldType* Element = nullptr;  // the type of a list's elements, or of a map's values
  const FieldType* Key = nullptr;      // the type of a map's keys

  // For lists and maps only.
  std::size_t EntrySize = 0;
  std::size_t ElementOffset = 0;  // position of the value in a map's key-value pair, in bytes
  Entries (*GetEntries)(void* field) = nullptr;
  void (*Resize)(void* field, std::size_t count) = nullptr;
  void (*ResolveRepeatedKeys)(void* field) = nullptr;

  // For fields of kind Script only.
  std::size_t MinSize = 0;
  void (*Save)(const void* field, Writer& writer) = nullptr;
  void (*Load)(void* field, Reader& reader) = nullptr;
};

struct FieldSlot {
  const FieldType* Type;
  void* Address;
};

// Refers to a field of a message, or to an element of a list or map in a message. Valid as long as the field or element
// exists.
class Field {
 public:
  Field(std::string_view name, FieldSlot slot) : name_(name), slot_(slot) {}

  std::string_view Name() const { return name_; }
  const FieldType& Type() const { return *slot_.Type; }

  // Returns the value as text: numbers in decimal, booleans as "true" or "false", strings unchanged, and anything else
  // in the format of ToText.
  std::string Text() const;

  // Parses a number, boolean or string in the format of Text(). Returns false and changes nothing if the text doesn't
  // fit the field's type.
  bool SetText(std::string_view text);

  // For fields of kind Record only.
  IMessage& Record() const;

  // For lists and maps only. Append adds an empty element, and invalidates all Fields of existing elements.
  std::size_t Size() const;
  Field Element(std::size_t index) const;
  Field Key(std::size_t index) const;
  Field Append() const;

 private:
  std::string_view name_;
  FieldSlot slot_;
};

// Returns the addresses and types of the fields in wire order.
std::vector<FieldSlot> GetFieldSlots(const IMessage& message);

// Returns the fields in wire order.
std::vector<Field> GetFields(IMessage& message);

// Finds a field by its exact name.
std::optional<Field> FindField(IMessage& message, std::string_view name);

// Formats a message in one line for logs, such as `AddFriendRequest{UserID: 7}`. Shortens long lists, and hides keys
// and tokens.
std::string ToText(const IMessage& message);

}  // namespace talvora::XDR
