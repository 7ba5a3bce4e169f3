/*
 * Evaluates a formula while reading it, without building a tree. The parser descends from sums to
 * products to single values, and brackets and function arguments lead back to sums; this gives *
 * and / their precedence over + and -. The methods share the position at_, which only moves
 * forward, so a parser serves for one formula. Spaces aren't skipped and count as unexpected
 * characters.
 */
#include "pipeline/world/Formula.hpp"

#include <algorithm>
#include <cctype>
#include <cstdint>
#include <stdexcept>
#include <string>

#include "engine/base/ParseNumber.hpp"

namespace talvora {
namespace {

template <class Number>
class Parser {
 public:
  Parser(std::string_view text, const std::function<Number(std::string_view)>& variable)
      : text_(text), variable_(variable) {}

  Number parseAll() {
    const Number value = parseSum();
    // Catches what is left after a complete formula, such as the bracket in "2)".
    if (at_ != text_.size()) fail("unexpected '" + std::string(text_.substr(at_)) + "'");
    return value;
  }

 private:
  // Works from left to right: "9-4-3" is 5-3 = 2.
  Number parseSum() {
    Number value = product();
    while (true) {
      if (take('+')) {
        value += product();
      } else if (take('-')) {
        value -= product();
      } else {
        return value;
      }
    }
  }

  Number product() {
    Number value = parseAtom();
    while (true) {
      if (take('*')) {
        value *= parseAtom();
      } else if (take('/')) {
        const Number divisor = parseAtom();
        // Checked for both number types, since an integer division by zero is undefined.
        if (divisor == 0) fail("division by zero");
        value /= divisor;
      } else {
        return value;
      }
    }
  }

  Number parseAtom() {
    // The minus belongs to the next value, so "2*-3" is valid.
    if (take('-')) return -parseAtom();
    if (take('(')) {
      const Number value = parseSum();
      expect(')');
      return value;
    }
    const std::size_t start = at_;
    // isalnum() is undefined for negative values, hence the cast.
    while (at_ < text_.size() &&
           (std::isalnum(static_cast<unsigned char>(text_[at_])) || text_[at_] == '_' || text_[at_] == '.')) {
      ++at_;
    }
    const std::string word(text_.substr(start, at_ - start));
    if (word.empty()) fail("a number or name is missing");
    if (std::isdigit(static_cast<unsigned char>(word[0]))) return number(word);
    if (take('(')) return function(word);
    // The name refers to a local string, so `variable` must not keep it.
    return variable_(word);
  }

  // Both arguments are read before the name is checked. More than two values need nesting:
  // "min(a,min(b,c))".
  Number function(const std::string& name) {
    const Number first = parseSum();
    expect(',');
    const Number second = parseSum();
    expect(')');
    if (name == "min") return std::min(first, second);
    if (name == "max") return std::max(first, second);
    fail("there is no function " + name);
  }

  Number number(const std::string& digits) {
    const auto value = parseNumber<Number>(digits);
    if (!value) fail("'" + digits + "' isn't a valid number");
    return *value;
  }

  bool take(char expected) {
    if (at_ >= text_.size() || text_[at_] != expected) return false;
    ++at_;
    return true;
  }

  void expect(char expected) {
    if (!take(expected)) fail(std::string("'") + expected + "' is missing");
  }

  [[noreturn]] void fail(const std::string& reason) const {
    throw std::runtime_error("formula " + std::string(text_) + ": " + reason);
  }

  std::string_view text_;
  const std::function<Number(std::string_view)>& variable_;
  std::size_t at_ = 0;
};

}  // namespace

template <class Number>
Number evaluateFormula(std::string_view formula, const std::function<Number(std::string_view)>& variable) {
  return Parser<Number>(formula, variable).parseAll();
}

// The template's body is visible only here, so another number type needs its own line.
template std::int64_t evaluateFormula(std::string_view, const std::function<std::int64_t(std::string_view)>&);
template double evaluateFormula(std::string_view, const std::function<double(std::string_view)>&);

}  // namespace talvora
