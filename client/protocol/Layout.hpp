// Encodes and decodes messages. A Layout is created once for each message class, from the list of its fields. All
// classes share this code, which copies adjacent numbers in one step.
#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace talvora::XDR {

class IMessage;
class Reader;
class Writer;
struct FieldType;
struct MessageType;

class Layout {
 public:
  explicit Layout(const MessageType& type);

  // The message's identifier isn't included.
  std::size_t Measure(const IMessage& message) const;
  void Save(const IMessage& message, Writer& writer) const;
  void Load(IMessage& message, Reader& reader) const;

 private:
  enum class Action : std::uint8_t { None, Text, Bytes, Bools, Numbers16, Numbers64, Entries, Custom };

  // A step of reading or writing a message: first a run of 32-bit numbers, then a field of another type. Offsets are in
  // bytes from the start of the object.
  struct Step {
    std::uint32_t runOffset = 0;
    std::uint32_t runLength = 0;
    Action action = Action::None;
    std::uint32_t offset = 0;
    std::uint32_t length = 0;         // number of adjacent values, if `action` is for numbers
    const FieldType* type = nullptr;  // if `action` is Entries or Custom
    std::vector<Layout> entries;      // if `action` is Entries: one element, the layout of each entry
  };

  // The bytes of fields that encode themselves. Measuring a message stores them here, and writing it copies them in the
  // same order.
  struct CustomBytes {
    std::vector<std::vector<std::uint8_t>> pieces;
    std::size_t next = 0;
  };

  // The remaining input. Call Reserve before reading a message's fields: it checks once that there are enough bytes, so
  // that reading doesn't check each field. `spare` is the number of bytes that aren't reserved.
  struct Input {
    const std::uint8_t* at;
    std::size_t spare;

    void Reserve(std::size_t bytes);
    std::size_t ReserveEntries(std::size_t minSize);
  };

  Layout() = default;
  void AddFields(const MessageType& type, std::size_t offset);
  void Add(const FieldType& type, std::size_t offset);
  void AddNumber32(std::size_t offset);
  void AddNumber(Action action, std::size_t size, std::size_t offset);
  Step& AddStep(Action action, std::size_t minSize, std::size_t offset);

  std::size_t MeasureExtra(const char* object, CustomBytes& custom) const;
  std::uint8_t* Put(const char* object, std::uint8_t* out, CustomBytes& custom) const;
  void Get(char* object, Input& in) const;
  static void GetEntries(const Step& step, char* field, Input& in);
  static void GetCustom(const Step& step, char* field, Input& in);

  std::vector<Step> steps_;
  std::size_t minSize_ = 0;  // in bytes, with all strings and lists empty
  bool fixed_ = true;        // true if all messages of this class have the same size
};

}  // namespace talvora::XDR
