#pragma once

#include <span>

#include "client/scripts/Evaluator.hpp"

namespace talvora::GameEventSystem {

// The functions that scripts can call. Loops aren't supported, and neither are random numbers, because client and
// server would draw different ones.
enum class FunctionType : std::int32_t {
  ADD = 0,
  SUM = 1,
  SUM2 = 2,
  RANDOM_NUMBER_BETWEEN = 3,
  RANDOM_NUMBERS_BETWEEN = 4,
  UNIQUE_RANDOM_FROM_LIST = 5,
  REPEATABLE_RANDOM_FROM_LIST = 6,
  SUBTRACT = 7,
  MULTIPLY = 8,
  DIVIDE = 9,
  POWER = 10,
  SQRT = 11,
  GET = 12,
  TO_STRING = 13,
  TO_LONG = 14,
  FOR = 15,
  FOR_EACH = 16,
  REMOVE_REDUNDUNCY = 17,
  SIZE = 18,
  TO_ARRAY = 19,
  CROSS_SECTION = 20,
  DIFFERENCE = 21,
  PRE_INCREMENT = 22,
  POST_INCREMENT = 23,
  PRE_DECREMENT = 24,
  POST_DECREMENT = 25,
  UNION = 26,
  MAX = 27,
  MIN = 28,
  CONTAINS = 29,
};

std::span<const Signature> FunctionSignatures();  // indexed by FunctionType

// The functions below throw ScriptError if `function` isn't supported.
ValueType ResultTypeOf(FunctionType function, const Arguments& arguments);
// False for functions that change a variable, such as PRE_INCREMENT.
bool IsPure(FunctionType function);
ScriptValue CallFunction(FunctionType function, const Arguments& arguments, ValueType wanted);

}  // namespace talvora::GameEventSystem
