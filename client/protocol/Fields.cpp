#include "client/protocol/Fields.hpp"

#include <algorithm>
#include <charconv>
#include <type_traits>
#include <utility>

#include "client/protocol/Message.hpp"
#include "client/protocol/Registry.hpp"
#include "engine/base/ParseNumber.hpp"

namespace talvora::XDR {

namespace {

// Logs show at most this many elements of a list.
constexpr std::size_t ShownElements = 20;

// Hidden in logs, because anyone who knows these values could act as the player.
constexpr std::string_view SecretFields[] = {"Ticket", "SessionKey", "SessionID", "userToken", "deliveryReceipt"};

// Calls `use` with a reference to the field's number, in its own type. Returns false if the field isn't a number.
template <class Use>
bool VisitNumber(const FieldSlot& slot, Use&& use) {
  const auto as = [&]<class T>(std::type_identity<T>) {
    use(*static_cast<T*>(slot.Address));
    return true;
  };
  switch (slot.Type->Kind) {
    case FieldKind::Int8:
      return as(std::type_identity<std::int8_t>{});
    case FieldKind::UInt8:
      return as(std::type_identity<std::uint8_t>{});
    case FieldKind::Int16:
      return as(std::type_identity<std::int16_t>{});
    case FieldKind::UInt16:
      return as(std::type_identity<std::uint16_t>{});
    case FieldKind::Int32:
      return as(std::type_identity<std::int32_t>{});
    case FieldKind::Int64:
      return as(std::type_identity<std::int64_t>{});
    case FieldKind::Float:
      return as(std::type_identity<float>{});
    case FieldKind::Double:
      return as(std::type_identity<double>{});
    default:
      return false;
  }
}

std::string ElementsText(const Field& field) {
  std::string text = "[";
  for (std::size_t i = 0; i < field.Size(); ++i) {
    if (i > 0) text += ", ";
    if (i == ShownElements) {
      text += "... " + std::to_string(field.Size()) + " in all";
      break;
    }
    if (field.Type().Kind == FieldKind::Map) text += field.Key(i).Text() + ": ";
    text += field.Element(i).Text();
  }
  return text + "]";
}

}  // namespace

std::string Field::Text() const {
  std::string text;
  const auto format = [&](auto number) {
    char digits[32];
    text.assign(digits, std::to_chars(digits, digits + sizeof digits, number).ptr);
  };
  if (VisitNumber(slot_, format)) return text;

  switch (Type().Kind) {
    case FieldKind::Bool:
      return *static_cast<const bool*>(slot_.Address) ? "true" : "false";
    case FieldKind::String:
      return *static_cast<const std::string*>(slot_.Address);
    case FieldKind::Record:
      return ToText(Record());
    case FieldKind::List:
    case FieldKind::Map:
      return ElementsText(*this);
    default:
      return "(script)";
  }
}

bool Field::SetText(std::string_view text) {
  bool fits = false;
  const auto parse = [&]<class Number>(Number& number) {
    const auto parsed = parseNumber<Number>(text);
    fits = parsed.has_value();
    number = parsed.value_or(number);
  };
  if (VisitNumber(slot_, parse)) return fits;

  if (Type().Kind == FieldKind::String) {
    *static_cast<std::string*>(slot_.Address) = text;
    return true;
  }
  if (Type().Kind == FieldKind::Bool && (text == "true" || text == "false")) {
    *static_cast<bool*>(slot_.Address) = text == "true";
    return true;
  }
  return false;
}

IMessage& Field::Record() const { return *static_cast<IMessage*>(slot_.Address); }

std::size_t Field::Size() const { return Type().GetEntries(slot_.Address).Count; }

Field Field::Key(std::size_t index) const {
  return {name_, {Type().Key, Type().GetEntries(slot_.Address).First + index * Type().EntrySize}};
}

Field Field::Element(std::size_t index) const {
  char* const entry = Type().GetEntries(slot_.Address).First + index * Type().EntrySize;
  return {name_, {Type().Element, entry + Type().ElementOffset}};
}

Field Field::Append() const {
  Type().Resize(slot_.Address, Size() + 1);
  return Element(Size() - 1);
}

std::vector<FieldSlot> GetFieldSlots(const IMessage& message) {
  const MessageType& type = message.GetMessageType();
  std::vector<FieldSlot> slots(type.Fields(message, nullptr));
  type.Fields(message, slots.data());
  return slots;
}

std::vector<Field> GetFields(IMessage& message) {
  const std::vector<FieldSlot> slots = GetFieldSlots(message);

  std::vector<Field> fields;
  fields.reserve(slots.size());
  std::string_view names = message.GetMessageType().FieldNames;
  for (const FieldSlot& slot : slots) {
    const std::size_t end = names.find(',');
    fields.emplace_back(names.substr(0, end), slot);
    if (end != names.npos) names.remove_prefix(end + 2);
  }
  return fields;
}

std::optional<Field> FindField(IMessage& message, std::string_view name) {
  std::size_t index = 0;
  for (std::string_view names = message.GetMessageType().FieldNames; !names.empty(); ++index) {
    const std::size_t end = names.find(',');
    if (const std::string_view each = names.substr(0, end); each == name)
      return Field(each, GetFieldSlots(message)[index]);
    names.remove_prefix(end == names.npos ? names.size() : end + 2);
  }
  return std::nullopt;
}

std::string ToText(const IMessage& message) {
  std::string text(message.GetMessageType().ClassName);
  text += '{';
  // The cast is safe, because the fields are only read.
  for (const Field& field : GetFields(const_cast<IMessage&>(message))) {
    if (text.back() != '{') text += ", ";
    const bool secret = std::ranges::find(SecretFields, field.Name()) != std::end(SecretFields);
    text += std::string(field.Name()) + ": " + (secret ? "(hidden)" : field.Text());
  }
  return text + "}";
}

}  // namespace talvora::XDR
