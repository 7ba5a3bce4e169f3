/*
 * Evaluates the functions that event scripts call: arithmetic, list and set operations,
 * conversions and counters. CallFunction rejects unsupported functions, compares the type from
 * ResultTypeOf with the wanted one, then computes the value itself or through a helper. Results
 * are new values, except that the increments and decrements also write a local variable, which is
 * what IsPure reports. The numbers of FunctionType serve as indexes into the signature table and
 * as bounds of ranges, so enum, table and range checks must change together.
 */
#include "client/scripts/values/Functions.hpp"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <numeric>
#include <set>

#include "engine/base/ParseNumber.hpp"

namespace talvora::GameEventSystem {
namespace {

// Calls `use` with the list in `value`. Throws if it isn't a list.
template <class Use>
ScriptValue ApplyToList(ScriptValue value, Use use) {
  return std::visit(
      [&]<class T>(T& list) -> ScriptValue {
        // A string has a size() too, so it is excluded by name. Otherwise Size or Get would treat
        // a text as a list of characters.
        if constexpr (requires { list.size(); } && !std::is_same_v<T, std::string>)
          return use(list);
        else
          ThrowNotSupported("a single value in place of a list");
      },
      value);
}

// Keeps the first occurrence of a value and the order of the list: {3, 1, 3, 2} becomes {3, 1, 2}.
// The set only remembers what was seen; returning it instead would sort the values.
template <class T>
std::vector<T> RemoveDuplicates(const std::vector<T>& values) {
  std::vector<T> distinct;
  std::set<T> seen;
  for (const T& value : values)
    if (seen.insert(value).second) distinct.push_back(value);
  return distinct;
}

// Drops the fraction towards zero, so 2.7 gives 2 and -2.7 gives -2.
std::int64_t TruncateToLong(double number) {
  constexpr double Limit = 0x1p63;
  // Written as a negation so that NaN, which fails both comparisons, throws as well. The upper
  // limit is exclusive because 2^63 itself is one more than the largest 64-bit integer. Casting an
  // out-of-range double would be undefined behavior.
  if (!(number >= -Limit && number < Limit)) throw ScriptError("the result does not fit into a 64-bit integer");
  return static_cast<std::int64_t>(number);
}

// Reads a number of either type as a double. Integers beyond 2^53 may be rounded on the way.
double DoubleAt(const Arguments& arguments, std::size_t index) {
  return arguments.Type(index) == ValueType::DOUBLE ? arguments.Context.Get<double>(arguments[index])
                                                    : static_cast<double>(arguments.Long(index));
}

std::string ValueToText(const ScriptValue& value) {
  if (const auto* flag = std::get_if<bool>(&value)) return *flag ? "True" : "False";
  if (const auto* number = std::get_if<std::int64_t>(&value)) return std::to_string(*number);
  if (const auto* text = std::get_if<std::string>(&value)) return *text;
  const auto* real = std::get_if<double>(&value);
  if (!real) ThrowNotSupported("the text of a list");
  if (std::isnan(*real)) return "NaN";
  if (std::isinf(*real)) return *real < 0 ? "-Infinity" : "Infinity";
  char digits[32];
  // Limits the text to 15 significant digits, which hides binary rounding: 0.1 + 0.2 becomes
  // "0.3". The longest result, with sign, point and exponent, fits into the 32 characters.
  std::string text(digits, std::to_chars(digits, std::end(digits), *real, std::chars_format::general, 15).ptr);
  // Exponents are written with a capital letter: 1e20 becomes "1E+20".
  std::ranges::replace(text, 'e', 'E');
  return text;
}

std::int64_t ParseLong(std::string_view text) {
  if (const auto number = parseNumberLeniently<std::int64_t>(text)) return *number;
  throw ScriptError("the text is not an integer");
}

// Converts true to 1 and false to 0, truncates a double and parses a text. Throws for lists, for
// doubles out of range and for texts that ParseLong can't read.
std::int64_t ValueToLong(const ScriptValue& value) {
  if (const auto* flag = std::get_if<bool>(&value)) return *flag ? 1 : 0;
  if (const auto* number = std::get_if<std::int64_t>(&value)) return *number;
  if (const auto* real = std::get_if<double>(&value)) return TruncateToLong(*real);
  if (const auto* text = std::get_if<std::string>(&value)) return ParseLong(*text);
  ThrowNotSupported("a list as a number");
}

// Pairs the lists by position and ignores surplus elements of the second: {2, 3} and {10, 20, 5}
// give 2 * 10 + 3 * 20 = 80. Two empty lists give 0.
std::int64_t SumOfProducts(const Arguments& arguments) {
  const LongList left = arguments.Longs(0), right = arguments.Longs(1);
  if (right.size() < left.size()) throw ScriptError("the second list is too short");
  // Unsigned arithmetic wraps around on overflow, whereas signed overflow would be undefined
  // behavior.
  std::uint64_t sum = 0;
  for (std::size_t i = 0; i < left.size(); ++i)
    sum += static_cast<std::uint64_t>(left[i]) * static_cast<std::uint64_t>(right[i]);
  return static_cast<std::int64_t>(sum);
}

ScriptValue ElementAt(const Arguments& arguments) {
  const std::int32_t index = arguments.Id(1);
  return ApplyToList(arguments.Value(0), [&]<class T>(const std::vector<T>& list) {
    // Indexes start at 0. The check must come before the cast below, which would turn a negative
    // index into a huge one.
    if (index < 0 || index >= std::ssize(list)) throw ScriptError("a list has no element " + std::to_string(index));
    return T(list[static_cast<std::size_t>(index)]);
  });
}

// Builds the list in an empty value of the wanted type. Its element type T decides how the
// arguments are read, so a call without arguments still yields a list of the right type. Throws if
// `wanted` isn't a list type.
ScriptValue ListOfArguments(const Arguments& arguments, ValueType wanted) {
  return ApplyToList(EmptyValue(wanted), [&]<class T>(std::vector<T>& list) {
    for (std::size_t i = 0; i < arguments.Count(); ++i) list.push_back(arguments.Context.Get<T>(arguments[i]));
    return std::move(list);
  });
}

// Treats both lists as sets but keeps the order of the first. UNION of {1, 2, 2} and {3, 1} gives
// {1, 2, 3}: the second list is appended, then duplicates are dropped.
LongList CombineSets(FunctionType function, const Arguments& arguments) {
  LongList values = arguments.Longs(0);
  const LongList others = arguments.Longs(1);
  if (function == FunctionType::UNION) {
    values.insert(values.end(), others.begin(), others.end());
  } else {
    const std::set<std::int64_t> set(others.begin(), others.end());
    // One comparison serves both functions: DIFFERENCE erases the values found in the second list,
    // CROSS_SECTION those not found. With {1, 2, 3} and {2}, they leave {1, 3} and {2}.
    std::erase_if(values,
                  [&](std::int64_t value) { return set.contains(value) == (function == FunctionType::DIFFERENCE); });
  }
  return RemoveDuplicates(values);
}

// Takes the name of a local variable, not its value, and writes the new count back. If the
// variable holds 5, PRE_INCREMENT returns 6 and POST_INCREMENT returns 5, and both leave 6 behind.
std::int64_t UpdateCounter(FunctionType function, const Arguments& arguments) {
  using enum FunctionType;
  const std::string key = arguments.Text(0);
  const ScriptValue value = arguments.Context.GetLocalVariable(key);
  const auto* before = std::get_if<std::int64_t>(&value);
  if (!before) ThrowNotSupported("counting " + key + ", which is not an integer");
  const std::int64_t after = WrappedSum(*before, function == PRE_INCREMENT || function == POST_INCREMENT ? 1 : -1);
  WriteVariable(arguments.Context.Locals(), key, after);
  return function == PRE_INCREMENT || function == PRE_DECREMENT ? after : *before;
}

std::int64_t CallWithTwoLongs(FunctionType function, const Arguments& arguments) {
  const std::int64_t left = arguments.Long(0), right = arguments.Long(1);
  switch (function) {
    case FunctionType::ADD:
      return WrappedSum(left, right);
    case FunctionType::SUBTRACT:
      return WrappedDifference(left, right);
    case FunctionType::POWER:
      // Computed as a double, so large powers may be rounded and 2 to the power of -1 gives 0. A
      // result of 2^63 or more throws.
      return TruncateToLong(std::pow(static_cast<double>(left), static_cast<double>(right)));
    case FunctionType::MAX:
      return std::max(left, right);
    // Stands for MIN, the one function left over from those that CallFunction sends here.
    default:
      return std::min(left, right);
  }
}

// Also guards the table lookup in ResultTypeOf: a number from a script may lie outside the enum,
// and would then index past the table.
void CheckSupported(FunctionType function) {
  using enum FunctionType;
  const bool isDraw = function >= RANDOM_NUMBER_BETWEEN && function <= REPEATABLE_RANDOM_FROM_LIST;
  if (function < ADD || function > CONTAINS || isDraw || function == FOR || function == FOR_EACH)
    ThrowNotSupported("function " + std::to_string(static_cast<std::int32_t>(function)));
}

}  // namespace

std::span<const Signature> FunctionSignatures() {
  using enum ValueType;
  // The row number is the FunctionType value: "Get" is row 12. Unsupported functions keep their
  // rows so that later ones don't shift. Rows without a result type are either unsupported or
  // typed by ResultTypeOf from the arguments.
  static constexpr Signature signatures[] = {
      {"Add", "ll", LONG},
      {"Sum", "L", LONG},
      {"SumOfProducts", "LL", LONG},
      {"RandomBetween", "", LONG},
      {"RandomsBetween", ""},
      {"DrawOnce", ""},
      {"Draw", ""},
      {"Subtract", "ll", LONG},
      {"Multiply", "nn", LONG},
      {"Divide", "nn", LONG},
      {"Power", "ll", LONG},
      {"Sqrt", "l", LONG},
      {"Get", "Al"},
      {"ToText", "v", STRING},
      {"ToLong", "v", LONG},
      {"For", ""},
      {"ForEach", ""},
      {"Distinct", "A"},
      {"Size", "A", LONG},
      {"ToList", ""},
      {"Intersection", "LL", LONG_ARRAY},
      {"Difference", "LL", LONG_ARRAY},
      {"PreIncrement", "s", LONG},
      {"PostIncrement", "s", LONG},
      {"PreDecrement", "s", LONG},
      {"PostDecrement", "s", LONG},
      {"Union", "LL", LONG_ARRAY},
      {"Max", "ll", LONG},
      {"Min", "ll", LONG},
      {"Contains", "Ll", BOOLEAN},
  };
  return signatures;
}

ValueType ResultTypeOf(FunctionType function, const Arguments& arguments) {
  const auto known = [](ValueType type) {
    if (type == ValueType::Null) ThrowNotSupported("an argument of that type");
    return type;
  };
  // RANDOM_NUMBER_BETWEEN has a type although CallFunction refuses to run it.
  if (function != FunctionType::RANDOM_NUMBER_BETWEEN) CheckSupported(function);
  switch (function) {
    case FunctionType::GET:
      return known(ElementTypeOf(arguments.Type(0)));
    case FunctionType::TO_ARRAY:
      // The first argument sets the type of the list. Without arguments there is nothing to infer
      // it from, so the type stays Null.
      return arguments.Count() == 0 ? ValueType::Null : known(ListTypeOf(arguments.Type(0)));
    case FunctionType::REMOVE_REDUNDUNCY:
      return arguments.Type(0);
    default:
      return FunctionSignatures()[static_cast<std::size_t>(function)].Result;
  }
}

bool IsPure(FunctionType function) {
  CheckSupported(function);
  return function < FunctionType::PRE_INCREMENT || function > FunctionType::POST_DECREMENT;
}

ScriptValue CallFunction(FunctionType function, const Arguments& arguments, ValueType wanted) {
  using enum FunctionType;
  CheckSupported(function);
  // Must precede the type check: an empty list has the type Null there, which would not match the
  // wanted list type.
  if (function == TO_ARRAY) return ListOfArguments(arguments, wanted);
  if (ResultTypeOf(function, arguments) != wanted) ThrowNotSupported("a function as a value of another type");
  switch (function) {
    case SUM: {
      const LongList list = arguments.Longs(0);
      return std::accumulate(list.begin(), list.end(), std::int64_t{}, WrappedSum);
    }
    case SUM2:
      return SumOfProducts(arguments);
    case MULTIPLY:
    case DIVIDE: {
      const double left = DoubleAt(arguments, 0), right = DoubleAt(arguments, 1);
      // Without this check, the quotient would be infinite or NaN, and TruncateToLong would report
      // a misleading error.
      if (function == DIVIDE && right == 0) throw ScriptError("a division by zero");
      // Both functions calculate with doubles and truncate at the end: 3 * 0.5 gives 1, and -7 / 2
      // gives -3.
      return TruncateToLong(function == MULTIPLY ? left * right : left / right);
    }
    case SQRT:
      // The root is truncated, so 10 gives 3. A negative number gives NaN, which TruncateToLong
      // rejects.
      return TruncateToLong(std::sqrt(static_cast<double>(arguments.Long(0))));
    case GET:
      return ElementAt(arguments);
    case TO_STRING:
      return ValueToText(arguments.Value(0));
    case TO_LONG:
      return ValueToLong(arguments.Value(0));
    case REMOVE_REDUNDUNCY:
      // The list keeps its length: empty values at the end replace the duplicates.
      return ApplyToList(arguments.Value(0), [](const auto& list) {
        auto distinct = RemoveDuplicates(list);
        // For example, {4, 4, 7} becomes {4, 7, 0}.
        distinct.resize(list.size());
        return distinct;
      });
    case SIZE:
      return ApplyToList(arguments.Value(0), [](const auto& list) { return std::int64_t{std::ssize(list)}; });
    case CROSS_SECTION:
    case DIFFERENCE:
    case UNION:
      return CombineSets(function, arguments);
    case PRE_INCREMENT:
    case POST_INCREMENT:
    case PRE_DECREMENT:
    case POST_DECREMENT:
      return UpdateCounter(function, arguments);
    case CONTAINS: {
      const LongList list = arguments.Longs(0);
      return std::ranges::count(list, arguments.Long(1)) > 0;
    }
    default:
      return CallWithTwoLongs(function, arguments);
  }
}

}  // namespace talvora::GameEventSystem
