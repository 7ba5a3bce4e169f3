/*
 * Formats numbers and inserts values into patterns such as "{0,8:N2}". formatList() copies the
 * plain text and parses each placeholder, then FormatValue::write() formats the chosen value and
 * pad() widens the result. Numbers become a Decimal first, so that rounding, grouping and
 * percentages work on decimal digits rather than on binary fractions. A format that can't be
 * applied yields nullopt, upon which formatList() leaves the placeholder as it stands and
 * formatNumber() uses the default format.
 */
#include "engine/base/Format.hpp"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>

#include "engine/base/Utf8.hpp"

namespace talvora {
namespace {

bool isDigit(char c) { return c >= '0' && c <= '9'; }

// The number 0.DIGITS * 10^point, without leading zeros. Zero has no digits.
struct Decimal {
  // 1234.5 has the digits "12345" and point 4; 0.05 has "5" and point -1. Trailing zeros are
  // removed too, so the number of digits shows how many decimals are needed.
  std::string digits;
  int point = 0;
  bool negative = false;

  char at(int place) const {  // 0 is the first decimal place, -1 the units digit
    // Places outside the stored digits read as 0, so callers can ask for any place.
    const int index = point + place;
    return index >= 0 && index < static_cast<int>(digits.size()) ? digits[index] : '0';
  }

  // Rounds half away from zero.
  void round(int fractionDigits) {
    // The number of digits that remain. It is negative if the number is below a tenth of the last
    // place, which always rounds to zero.
    const int keep = point + fractionDigits;
    if (keep >= static_cast<int>(digits.size())) return;
    const bool up = keep >= 0 && digits[keep] >= '5';
    digits.resize(std::max(keep, 0));
    if (up) {
      auto last = digits.rbegin();
      for (; last != digits.rend() && *last == '9'; ++last) *last = '0';
      if (last != digits.rend()) {
        ++*last;
      } else {
        // All remaining digits were 9, or none remained. 9.96 with one decimal: "996" is cut to
        // "99", becomes "00", then "100" with point 2, which is 10.
        digits.insert(digits.begin(), '1');
        ++point;
      }
    }
    trimZeros();
  }

  void trimZeros() {
    // If there are only zeros, npos + 1 is 0 and everything is erased. Resetting the sign then
    // makes -0.4 print as "0" after rounding, not "-0".
    digits.erase(digits.find_last_not_of('0') + 1);
    if (!digits.empty()) return;
    point = 0;
    negative = false;
  }
};

template <class T>
Decimal decimalOf(T value) {
  char text[32] = {};
  const char* end;
  Decimal result;
  if constexpr (std::is_floating_point_v<T>) {
    // Limits the digits to those that the type can represent, so that 0.15 doesn't become 0.1499999999999999944.
    constexpr int precision = sizeof(T) == 4 ? 7 : 15;
    end = std::to_chars(text, text + sizeof text, value, std::chars_format::scientific, precision - 1).ptr;
    const char* exponent = std::find(text, const_cast<char*>(end), 'e');
    int power = 0;
    // from_chars accepts a minus but no plus, so the plus is skipped.
    std::from_chars(exponent + (exponent[1] == '+' ? 2 : 1), end, power);
    end = exponent;
    result.point = power + 1;
  } else {
    end = std::to_chars(text, text + sizeof text, value).ptr;
    // The point of a whole number is its count of digits: 3 for -120, whose digits are later
    // trimmed to "12".
    result.point = static_cast<int>(end - text) - (text[0] == '-' ? 1 : 0);
  }
  result.negative = text[0] == '-';
  std::copy_if(static_cast<const char*>(text), end, std::back_inserter(result.digits), isDigit);
  if (result.digits[0] == '0') result.digits.clear();
  result.trimZeros();
  return result;
}

std::string formatFixed(Decimal number, int fractionDigits, bool grouped) {
  number.round(fractionDigits);
  std::string text = number.negative ? "-" : "";
  // Starts at the units digit or higher, so that 0.5 gets its leading zero. Commas follow places
  // 7, 4 and so on: 1,234,567.
  for (int place = std::max(number.point, 1); place > 0; --place) {
    text += number.at(-place);
    if (grouped && place > 1 && place % 3 == 1) text += ',';
  }
  if (fractionDigits > 0) text += '.';
  for (int place = 0; place < fractionDigits; ++place) text += number.at(place);
  return text;
}

std::string formatGeneral(Decimal number, int precision) {
  // Keeps `precision` significant digits. This must precede the exponent, because rounding can
  // raise it: 999.9 with precision 3 becomes 1E+03.
  number.round(precision - number.point);
  const int exponent = number.digits.empty() ? 0 : number.point - 1;
  const auto count = static_cast<int>(number.digits.size());
  // 0.00012 has exponent -4 and stays as it is, while 0.000012 becomes 1.2E-05. Zero has exponent
  // 0, so it never reaches the access to digits[0] below.
  if (exponent > -5 && exponent < precision) return formatFixed(number, std::max(count - number.point, 0), false);
  std::string text = number.negative ? "-" : "";
  text += number.digits[0];
  if (count > 1) text.append(".").append(number.digits, 1);
  text += exponent < 0 ? "E-" : "E+";
  if (std::abs(exponent) < 10) text += '0';
  return text + std::to_string(std::abs(exponent));
}

bool isDigitPlaceholder(char c) { return c == '0' || c == '#'; }

std::string formatWholePart(const Decimal& number, std::string_view format) {
  const auto first = std::find_if(format.begin(), format.end(), isDigitPlaceholder);
  const bool grouped = std::find(first, format.end(), ',') != format.end();
  // The place of the next placeholder, counted down to 1 for the units.
  int place = static_cast<int>(std::count_if(format.begin(), format.end(), isDigitPlaceholder));
  bool started = false;
  std::string text;
  const auto digit = [&](int at) {
    started = true;
    text += number.at(-at);
    if (grouped && at > 1 && at % 3 == 1) text += ',';
  };
  for (auto c = format.begin(); c != format.end(); ++c) {
    if (!isDigitPlaceholder(*c)) {
      if (*c != ',') text += *c;
      continue;
    }
    if (c == first) {
      // 1234567 in "#,0" has two placeholders, so the first one writes 12345 before its own digit
      // 6.
      for (int more = number.point; more > place; --more) digit(more);  // digits for which there is no placeholder
    }
    // A # writes nothing until a digit has been written or the number reaches its place: 5 in
    // "#00" gives "05".
    if (started || *c == '0' || place <= number.point) digit(place);
    --place;
  }
  return text;
}

// `format` is empty or starts with the decimal point.
std::string formatFraction(const Decimal& number, std::string_view format) {
  // Placeholders up to the last 0 are always filled, later ones only while digits are left: 1.5 in
  // "0.0#" gives "1.5".
  const auto lastZero = format.rfind('0');
  int place = 0;
  bool pointWritten = false;
  std::string text;
  for (std::size_t i = 1; i < format.size(); ++i) {
    if (!isDigitPlaceholder(format[i])) {
      text += format[i];
      continue;
    }
    const bool needed =
        (lastZero != format.npos && i <= lastZero) || number.point + place < static_cast<int>(number.digits.size());
    // The point waits for the first decimal, so 3 in "0.##" gives "3" without a point.
    if (needed && !pointWritten) text += '.';
    pointWritten |= needed;
    if (needed) text += number.at(place);
    ++place;
  }
  return text;
}

// Applies a custom format, such as "#,0" or "0.0#%". Copies any other text in it.
std::optional<std::string> formatCustom(Decimal number, std::string_view format) {
  const auto split = std::min(format.find('.'), format.size());
  const auto whole = format.substr(0, split), fraction = format.substr(split);
  if (std::none_of(format.begin(), format.end(), isDigitPlaceholder)) return std::nullopt;
  // Multiplies by 100 before rounding, so that 0.125 in "0.0%" gives "12.5%". Zero must keep point
  // 0, or it would be written as "00%".
  if (format.find('%') != format.npos && !number.digits.empty()) number.point += 2;
  number.round(static_cast<int>(std::count_if(fraction.begin(), fraction.end(), isDigitPlaceholder)));
  return (number.negative ? "-" : "") + formatWholePart(number, whole) + formatFraction(number, fraction);
}

std::string formatHexadecimal(std::uint64_t bits, std::size_t size, int width, bool upper) {
  // Conversion to 64 bits extends the sign, so the value is cut to its own size: -1 in two bytes
  // gives ffff. With 8 bytes, the shift would be undefined.
  if (size < 8) bits &= (std::uint64_t{1} << (size * 8)) - 1;
  char text[16];
  std::string digits(text, std::to_chars(text, text + sizeof text, bits, 16).ptr);
  if (upper) std::transform(digits.begin(), digits.end(), digits.begin(), [](char c) { return c >= 'a' ? c - 32 : c; });
  if (static_cast<int>(digits.size()) < width) digits.insert(0, width - digits.size(), '0');
  return digits;
}

template <class T>
std::optional<std::string> formatStandard(T value, std::size_t size, std::string_view format) {
  constexpr bool isWhole = std::is_integral_v<T>;
  if constexpr (!isWhole) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";
  }
  const Decimal number = decimalOf(value);
  constexpr int precision = isWhole ? 20 : sizeof(T) == 4 ? 7 : 15;
  if (format.empty()) return formatGeneral(number, precision);

  // Setting this bit turns an ASCII capital into its small letter. A letter followed by at most
  // two digits is a standard format; anything else is custom.
  const char kind = static_cast<char>(format[0] | 32);
  if (kind < 'a' || kind > 'z') return formatCustom(number, format);
  const auto digits = format.substr(1);
  if (digits.size() > 2 || !std::all_of(digits.begin(), digits.end(), isDigit)) return formatCustom(number, format);
  // Stays -1 if there are no digits, as from_chars then leaves it unchanged. This distinguishes
  // "N", with two decimals, from "N0", with none.
  int count = -1;
  std::from_chars(digits.data(), digits.data() + digits.size(), count);
  const int fractionDigits = count < 0 ? 2 : count;

  switch (kind) {
    case 'g':
      return formatGeneral(number, count > 0 ? count : precision);
    case 'f':
      return formatFixed(number, fractionDigits, false);
    case 'n':
      return formatFixed(number, fractionDigits, true);
    case 'p': {
      Decimal percent = number;
      if (!percent.digits.empty()) percent.point += 2;
      return formatFixed(percent, fractionDigits, true) + " %";
    }
    case 'd':
      if constexpr (isWhole) {
        std::string text = formatFixed(number, 0, false);
        const int sign = number.negative ? 1 : 0;
        // The sign doesn't count towards the width: -42 in "D5" lacks three digits and becomes
        // "-00042".
        const int missing = count - (static_cast<int>(text.size()) - sign);
        if (missing > 0) text.insert(sign, missing, '0');
        return text;
      }
      return std::nullopt;
    case 'x':
      if constexpr (isWhole) return formatHexadecimal(static_cast<std::uint64_t>(value), size, count, format[0] == 'X');
      return std::nullopt;
    default:
      return std::nullopt;
  }
}

struct Placeholder {
  std::size_t index = 0;
  int width = 0;  // negative for left-aligned
  std::string_view format;
  std::size_t length = 0;  // including both braces
};

// Parses "{index}", "{index,width}", "{index:format}" or "{index,width:format}" at the start of the text.
std::optional<Placeholder> parsePlaceholder(std::string_view text) {
  const auto close = text.find('}');
  if (close == text.npos) return std::nullopt;
  Placeholder place;
  place.length = close + 1;
  const char* at = text.data() + 1;
  const char* const end = text.data() + close;
  const auto skipBlanks = [&] {
    while (at != end && *at == ' ') ++at;
  };
  // In "{}", this reads the closing brace, which is inside the text and isn't a digit.
  if (!isDigit(*at)) return std::nullopt;
  auto read = std::from_chars(at, end, place.index);
  if (read.ec != std::errc()) return std::nullopt;
  at = read.ptr;
  skipBlanks();
  if (at != end && *at == ',') {
    ++at;
    skipBlanks();
    read = std::from_chars(at, end, place.width);
    constexpr int widest = 999;  // a larger width in a server's text could use up the memory
    if (read.ec != std::errc() || place.width < -widest || place.width > widest) return std::nullopt;
    at = read.ptr;
    skipBlanks();
  }
  if (at != end && *at != ':') return std::nullopt;
  // A view into the pattern, so it is valid only as long as the pattern's text.
  if (at != end) place.format = {at + 1, end};
  return place;
}

void pad(std::string& text, std::size_t start, int width) {
  // Counts characters rather than bytes, from `start` on, so that a two-byte "é" with width 3 gets
  // two blanks.
  const auto length = static_cast<int>(std::ranges::count(text.begin() + start, text.end(), false, isContinuationByte));
  const int missing = std::abs(width) - length;
  if (missing > 0) text.insert(width > 0 ? start : text.size(), missing, ' ');
}

}  // namespace

bool FormatValue::write(std::string& out, std::string_view format) const {
  const auto text = std::visit(
      [&](const auto& value) -> std::optional<std::string> {
        if constexpr (std::is_same_v<std::decay_t<decltype(value)>, std::string>)
          return value;
        else
          return formatStandard(value, size_, format);
      },
      value_);
  // Appends nothing on failure; formatList() and formatNumber() rely on this to write something
  // else instead.
  if (text) out += *text;
  return text.has_value();
}

std::string formatList(std::string_view pattern, std::span<const FormatValue> values) {
  std::string text;
  while (!pattern.empty()) {
    const auto brace = std::min(pattern.find_first_of("{}"), pattern.size());
    text += pattern.substr(0, brace);
    pattern.remove_prefix(brace);
    if (pattern.empty()) break;
    // A doubled brace stands for a single one: "{{0}}" gives "{0}".
    if (pattern.size() > 1 && pattern[1] == pattern[0]) {
      text += pattern[0];
      pattern.remove_prefix(2);
      continue;
    }
    const auto place = pattern[0] == '{' ? parsePlaceholder(pattern) : std::nullopt;
    const std::size_t start = text.size();
    if (place && place->index < values.size() && values[place->index].write(text, place->format)) {
      pad(text, start, place->width);
      pattern.remove_prefix(place->length);
    } else {
      // Copies just the brace, and the next rounds copy the rest. With a single value, "{9}"
      // therefore appears unchanged. Each round removes at least one character, so the loop ends.
      text += pattern[0];
      pattern.remove_prefix(1);
    }
  }
  return text;
}

std::string formatNumber(const FormatValue& value, std::string_view format) {
  std::string text;
  if (!value.write(text, format)) value.write(text);
  return text;
}

}  // namespace talvora
