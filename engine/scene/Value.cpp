/*
 * Converts a Value's content to the type that a caller asks for. ValueTraits builds on these
 * functions to set fields, and asBool() and asInt() fall back to asNumber() for what they don't
 * handle themselves. Content that doesn't fit gives zero, false, empty text or null instead of an
 * error.
 */
#include "engine/scene/Value.hpp"

#include <charconv>
#include <cmath>

#include "engine/scene/Object.hpp"

namespace talvora {
namespace {

// Reads as far as the text is a number: "12px" gives 12. Text that starts with a space or '+'
// gives 0.
double leadingNumber(const std::string& text) {
  double number = 0;
  std::from_chars(text.data(), text.data() + text.size(), number);
  return number;
}

}  // namespace

Value::Value() = default;
Value::Value(const Value& other) = default;
Value::Value(Value&& other) noexcept = default;
Value& Value::operator=(const Value& other) = default;
Value& Value::operator=(Value&& other) noexcept = default;
Value::~Value() = default;

Value::Value(bool value) : data(value) {}
Value::Value(std::int64_t value) : data(value) {}
Value::Value(double value) : data(value) {}
Value::Value(std::string value) : data(std::move(value)) {}
Value::Value(Vec2 value) : data(value) {}
Value::Value(Vec3 value) : data(value) {}
Value::Value(Vec4 value) : data(value) {}
Value::Value(Colour value) : data(value) {}
Value::Value(Ref<Object> value) : data(value) {}
Value::Value(Ref<Component> value) : data(value) {}
Value::Value(Asset value) : data(std::move(value)) {}
Value::Value(List value) : data(std::move(value)) {}

bool Value::asBool() const {
  if (const auto* text = std::get_if<std::string>(&data)) return *text == "true" || leadingNumber(*text) != 0;
  return asNumber() != 0;
}

// Whole numbers are returned directly, because a double holds them exactly only up to 2^53.
std::int64_t Value::asInt() const {
  if (const auto* number = std::get_if<std::int64_t>(&data)) return *number;
  const double number = asNumber();
  // Casting a double outside the 64-bit range is undefined, so the limit is just below 2^63. NaN
  // fails the comparison and gives 0 too.
  return std::abs(number) < 9.2e18 ? static_cast<std::int64_t>(number) : 0;
}

double Value::asNumber() const {
  if (const auto* number = std::get_if<double>(&data)) return *number;
  if (const auto* whole = std::get_if<std::int64_t>(&data)) return static_cast<double>(*whole);
  if (const auto* flag = std::get_if<bool>(&data)) return *flag ? 1 : 0;
  if (const auto* text = std::get_if<std::string>(&data)) return leadingNumber(*text);
  return 0;
}

std::string Value::asText() const {
  if (const auto* text = std::get_if<std::string>(&data)) return *text;
  if (const auto* whole = std::get_if<std::int64_t>(&data)) return std::to_string(*whole);
  if (const auto* flag = std::get_if<bool>(&data)) return *flag ? "true" : "false";
  if (const auto* number = std::get_if<double>(&data)) {
    // to_chars writes the shortest text that reads back as the same number, which fits in 32
    // characters.
    char buffer[32];
    return std::string(buffer, std::to_chars(buffer, buffer + sizeof buffer, *number).ptr);
  }
  return {};
}

Component* findComponent(const Value& value, bool (*matches)(const Component&)) {
  // A held component is returned without asking `matches`, so the caller must check its type, as
  // ValueTraits does with dynamic_cast.
  if (const auto* held = std::get_if<Ref<Component>>(&value.data)) return held->get();
  const auto* object = std::get_if<Ref<Object>>(&value.data);
  if (!object || !*object) return nullptr;
  for (const auto& component : (*object)->components()) {
    if (matches(*component)) return component.get();
  }
  return nullptr;
}

}  // namespace talvora
