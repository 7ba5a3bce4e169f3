// The codec. It follows a plan that is made once for each class from the list of its fields: which bytes of the object
// go out in which form. One small piece of code thus serves all classes, and runs of numbers are moved at once.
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

  // All without the message's identifier.
  std::size_t Measure(const IMessage& message) const;
  void Save(const IMessage& message, Writer& writer) const;
  void Load(IMessage& message, Reader& reader) const;

 private:
  enum class Action : std::uint8_t { None, Text, Bytes, Truths, Numbers16, Numbers64, Entries, Own };

  // Most messages are 32-bit numbers with a text here and there, so a step is a run of such numbers and then one other
  // thing. Offsets count from the start of the object.
  struct Step {
    std::uint32_t runOffset = 0;
    std::uint32_t runLength = 0;
    Action action = Action::None;
    std::uint32_t offset = 0;
    std::uint32_t length = 0;         // of a run of other numbers
    const FieldType* type = nullptr;  // for Entries and Own
    std::vector<Layout> entries;      // one, for Entries
  };

  // Bytes of fields that encode themselves. They do so while the message is measured; the writing takes them from
  // here in the same order.
  struct OwnBytes {
    std::vector<std::vector<std::uint8_t>> pieces;
    std::size_t next = 0;
  };

  // Loading sets aside the smallest size of the whole message at its start, and that of all elements when their count
  // is read. What has been set aside is read without further checks; all else is taken from the spare bytes.
  struct Input {
    const std::uint8_t* at;
    std::size_t spare;

    void Take(std::size_t bytes);
    std::size_t TakeCount(std::size_t smallest);
  };

  Layout() = default;
  void AddFields(const MessageType& type, std::size_t offset);
  void Add(const FieldType& type, std::size_t offset);
  void AddNumber32(std::size_t offset);
  void AddNumber(Action action, std::size_t size, std::size_t offset);
  Step& AddStep(Action action, std::size_t smallest, std::size_t offset);

  std::size_t MeasureBeyondSmallest(const char* object, OwnBytes& own) const;
  std::uint8_t* Put(const char* object, std::uint8_t* out, OwnBytes& own) const;
  void Get(char* object, Input& in) const;
  static void GetEntries(const Step& step, char* field, Input& in);
  static void GetOwn(const Step& step, char* field, Input& in);

  std::vector<Step> steps_;
  std::size_t smallest_ = 0;  // bytes with all texts and lists empty
  bool fixed_ = true;         // no message of this class takes more
};

}  // namespace talvora::XDR
