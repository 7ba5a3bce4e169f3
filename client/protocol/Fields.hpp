// Messages by the names of their fields: for logs, for tables written as text, for whatever treats all messages alike.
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
  Script,  // a script tree or a variable, which only the script module can look into
};

// The elements of a list, or the entries of a map (a key with its value), one after the other in memory.
struct Entries {
  char* First;
  std::size_t Count;
};

struct FieldType {
  FieldKind Kind;
  const MessageType* Record = nullptr;
  const FieldType* Element = nullptr;  // of a list; the value of a map
  const FieldType* Key = nullptr;      // of a map

  // Lists and maps only.
  std::size_t EntrySize = 0;
  std::size_t ElementOffset = 0;  // of the value behind its key
  Entries (*GetEntries)(void* field) = nullptr;
  void (*Resize)(void* field, std::size_t count) = nullptr;
  void (*SettleRepeatedKeys)(void* field) = nullptr;

  // Fields that encode themselves only.
  std::size_t Smallest = 0;
  void (*Save)(const void* field, Writer& writer) = nullptr;
  void (*Load)(void* field, Reader& reader) = nullptr;
};

struct FieldSlot {
  const FieldType* Type;
  void* Address;
};

// A field of a message that exists, or an element of a list or map in it. Stays valid as long as the thing it names.
class Field {
 public:
  Field(std::string_view name, FieldSlot slot) : name_(name), slot_(slot) {}

  std::string_view Name() const { return name_; }
  const FieldType& Type() const { return *slot_.Type; }

  // The value as text: numbers in decimal, truth values as "true" and "false", a text as it is, anything else in the
  // form of ToText.
  std::string Text() const;

  // Takes over a number, truth value or text from the form above. False, and no change, if the text isn't wholly one
  // that fits the field's type.
  bool SetText(std::string_view text);

  // The record in a field of kind Record.
  IMessage& Record() const;

  // Elements of a list or map. Append adds an empty one, which invalidates fields of the others.
  std::size_t Size() const;
  Field Element(std::size_t index) const;
  Field Key(std::size_t index) const;
  Field Append() const;

 private:
  std::string_view name_;
  FieldSlot slot_;
};

// Places and types of the fields in wire order, without their names.
std::vector<FieldSlot> GetFieldSlots(const IMessage& message);

// The fields in wire order.
std::vector<Field> GetFields(IMessage& message);

// The field of that exact name.
std::optional<Field> FindField(IMessage& message, std::string_view name);

// One line for logs, such as `AddFriendRequest{UserID: 7}`. Long lists are cut, keys and tokens hidden.
std::string ToText(const IMessage& message);

}  // namespace talvora::XDR
