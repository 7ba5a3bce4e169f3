#include "tests/client/protocol/RandomMessage.hpp"

#include "client/protocol/Fields.hpp"
#include "client/protocol/Message.hpp"

namespace talvora::XDR {

namespace {

std::int32_t RandomCount(std::mt19937& random) { return std::uniform_int_distribution(0, 3)(random); }

void WriteRandomBytes(std::size_t count, std::mt19937& random, Writer& writer) {
  for (; count > 0; --count) writer.Write(static_cast<std::uint8_t>(random()));
}

void WriteRandom(const FieldType& type, std::mt19937& random, Writer& writer) {
  switch (type.Kind) {
    case FieldKind::Bool:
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
      const std::int32_t size = RandomCount(random) * 9;
      writer.Write(size);
      return WriteRandomBytes(size, random, writer);
    }
    case FieldKind::Record:
      return WriteRandomFields(*type.Record, random, writer);
    case FieldKind::List:
    case FieldKind::Map: {
      // Nodes of scripts belong to another module, and one-byte keys would repeat: those stay empty or single.
      const bool script = type.Element->Kind == FieldKind::Script;
      const bool smallKey = type.Key && type.Key->Kind == FieldKind::Int8;
      const std::int32_t count = script ? 0 : std::min(RandomCount(random), smallKey ? 1 : 3);
      writer.Write(count);
      for (std::int32_t i = 0; i < count; ++i) {
        if (type.Key && type.Key->Kind == FieldKind::String) {
          writer.WriteString(std::to_string(i));
        } else if (type.Key) {
          WriteRandom(*type.Key, random, writer);
        }
        WriteRandom(*type.Element, random, writer);
      }
      return;
    }
    case FieldKind::Script:
      return;
  }
}

}  // namespace

void WriteRandomFields(const MessageType& type, std::mt19937& random, Writer& writer) {
  const auto message = type.Create();
  for (const Field& field : GetFields(*message)) WriteRandom(field.Type(), random, writer);
}

}  // namespace talvora::XDR
