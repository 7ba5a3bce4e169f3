/*
 * Writes random but valid encodings straight from the descriptions of fields and script nodes, as
 * a second implementation to test the messages against. WriteRandomFields goes through the fields
 * of a class, WriteRandom picks the bytes by the kind of field and calls itself for nested types,
 * and WriteRandomNode does the same for scripts. What they write must load and then save to the
 * same bytes, which rules out repeated keys and unlimited depth.
 */
#include "tests/client/protocol/RandomMessage.hpp"

#include "client/protocol/Fields.hpp"
#include "client/protocol/Message.hpp"
#include "client/protocol/ScriptNodes.hpp"

namespace talvora::XDR {

namespace {

std::int32_t RandomCount(std::mt19937& random) { return std::uniform_int_distribution(0, 3)(random); }

void WriteRandomBytes(std::size_t count, std::mt19937& random, Writer& writer) {
  for (; count > 0; --count) writer.Write(static_cast<std::uint8_t>(random()));
}

void WriteRandom(const FieldType& type, std::mt19937& random, Writer& writer) {
  switch (type.Kind) {
    case FieldKind::Bool:
      // Written from a bool instead of a random byte, since a loaded bool is saved as 00 or 01.
      return writer.Write(random() % 2 == 1);
    case FieldKind::Int8:
    case FieldKind::UInt8:
      return WriteRandomBytes(1, random, writer);
    case FieldKind::Int16:
    case FieldKind::UInt16:
      return WriteRandomBytes(2, random, writer);
    case FieldKind::Int32:
    case FieldKind::Float:
      return WriteRandomBytes(4, random, writer);
    case FieldKind::Int64:
    case FieldKind::Double:
      return WriteRandomBytes(8, random, writer);
    case FieldKind::String: {
      // Gives 0, 9, 18 or 27 random bytes, which need not be valid text.
      const std::int32_t size = RandomCount(random) * 9;
      writer.Write(size);
      return WriteRandomBytes(size, random, writer);
    }
    case FieldKind::Record:
      // A nested record has no identifier of its own, unlike the message around it.
      return WriteRandomFields(*type.Record, random, writer);
    case FieldKind::List:
    case FieldKind::Map: {
      // Write a single entry if the keys have only one byte, because further keys might repeat it.
      const bool smallKey = type.Key && type.Key->Kind == FieldKind::Int8;
      const std::int32_t count = std::min(RandomCount(random), smallKey ? 1 : 3);
      writer.Write(count);
      for (std::int32_t i = 0; i < count; ++i) {
        if (type.Key && type.Key->Kind == FieldKind::String) {
          // The index keeps the keys distinct. Two random strings could both be empty, and a map
          // with a repeated key fails to load.
          writer.WriteString(std::to_string(i));
        } else if (type.Key) {
          WriteRandom(*type.Key, random, writer);
        }
        WriteRandom(*type.Element, random, writer);
      }
      return;
    }
    case FieldKind::Script: {
      // A script field is either a behavior tree or a value with a key before it. The minimum size
      // tells them apart.
      const bool isTree = type.MinSize == GameEventSystem::ScriptTree::kMinSize;
      if (!isTree) writer.WriteString("Key");
      return WriteRandomNode(isTree, random, writer);
    }
  }
}

}  // namespace

void WriteRandomNode(bool isBehavior, std::mt19937& random, Writer& writer, int depth) {
  using namespace GameEventSystem;
  constexpr int kDeepest = 3;
  const auto kinds = isBehavior ? BehaviorKinds() : ValueKinds();
  // From depth 3 on this kind is always chosen, so the recursion ends as long as neither of the
  // two has nodes as operands.
  const std::size_t leaf = isBehavior ? static_cast<std::size_t>(BehaviorNodeType::IDLE) : 0;
  const NodeKind& kind = kinds[depth < kDeepest ? random() % kinds.size() : leaf];
  writer.Write(kind.ClassType);
  for (const Operand& operand : kind.Operands) {
    const OperandForm form = operand.Form;
    // Relies on the order of ValueType, where the array types come last.
    const bool holdsList = form == OperandForm::Constant && operand.Type >= ValueType::BOOLEAN_ARRAY;
    const bool isCounted = holdsList || form == OperandForm::Values || form == OperandForm::Children;
    const ValueType type = holdsList ? ElementTypeOf(operand.Type) : operand.Type;
    const std::int32_t count = isCounted ? RandomCount(random) : 1;
    if (isCounted) writer.Write(count);
    for (std::int32_t i = 0; i < count; ++i) {
      // Also relies on the order of OperandForm: forms from Value on are nodes, and those from
      // Child on are behaviors. A constant of type Null writes nothing, and the remaining types
      // take eight bytes.
      if (form == OperandForm::Number)
        writer.Write(static_cast<std::int32_t>(random() % 200));
      else if (form >= OperandForm::Value)
        WriteRandomNode(form >= OperandForm::Child, random, writer, depth + 1);
      else if (type == ValueType::BOOLEAN)
        writer.Write(random() % 2 == 1);
      else if (type == ValueType::STRING)
        writer.WriteString("Text");
      else if (type != ValueType::Null)
        WriteRandomBytes(8, random, writer);
    }
  }
}

// Creates a message just to learn its field types. The identifier is left to the caller.
void WriteRandomFields(const MessageType& type, std::mt19937& random, Writer& writer) {
  const auto message = type.Create();
  for (const Field& field : GetFields(*message)) WriteRandom(field.Type(), random, writer);
}

}  // namespace talvora::XDR
