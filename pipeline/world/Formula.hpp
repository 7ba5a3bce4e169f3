#pragma once

#include <functional>
#include <string_view>

namespace talvora {

// Computes + - * / and brackets, min(a,b) and max(a,b), with names standing for numbers. With whole numbers a division
// drops the rest. Throws std::runtime_error for anything else.
template <class Number>
Number evaluateFormula(std::string_view formula, const std::function<Number(std::string_view name)>& variable);

}  // namespace talvora
