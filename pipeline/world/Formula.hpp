#pragma once

#include <functional>
#include <string_view>

namespace talvora {

// Evaluates a formula with + - * /, brackets, min(a,b), max(a,b) and variables. Integer division drops the remainder.
// Throws std::runtime_error if the formula is invalid.
template <class Number>
Number evaluateFormula(std::string_view formula, const std::function<Number(std::string_view name)>& variable);

}  // namespace talvora
