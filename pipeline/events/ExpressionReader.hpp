#pragma once

#include <array>
#include <optional>

#include "client/scripts/Evaluator.hpp"
#include "client/scripts/values/Functions.hpp"
#include "pipeline/events/ScriptTokens.hpp"
#include "pipeline/events/ScriptVocabulary.hpp"

namespace talvora::GameEventSystem {

// The spellings that reader and printer share.
inline constexpr std::array<std::string_view, 6> Comparators{"==", "!=", "<", ">", "<=", ">="};  // by ConditionType
inline constexpr std::array<std::pair<std::string_view, FunctionType>, 4> Operators{{{"+", FunctionType::ADD},
                                                                                     {"-", FunctionType::SUBTRACT},
                                                                                     {"*", FunctionType::MULTIPLY},
                                                                                     {"/", FunctionType::DIVIDE}}};
inline constexpr std::array<std::pair<std::string_view, ValueType>, 4> EmptyLists{{{"flags", ValueType::BOOLEAN_ARRAY},
                                                                                   {"longs", ValueType::LONG_ARRAY},
                                                                                   {"doubles", ValueType::DOUBLE_ARRAY},
                                                                                   {"texts", ValueType::STRING_ARRAY}}};

// Nothing where only a run can tell, as for variables.
std::optional<ValueType> knownTypeOf(const ScriptNode& value);

// Reads the values of one line. Throws LineMistake, also for a wrong type and for too few parameters.
class ExpressionReader {
 public:
  // What the place asks for decides what a name, a number or a list is taken for.
  struct Wanted {
    ValueType Type = ValueType::Null;  // any
    std::string_view Meaning;
  };

  ExpressionReader(TokenCursor& tokens, const ScriptVocabulary& vocabulary)
      : tokens_(tokens), vocabulary_(vocabulary) {}

  NodePointer value(Wanted wanted);
  // One that is known before any run: numbers, names, and sums of them.
  std::int32_t number(std::string_view meaning);
  // All but the children, as the node's kind lists them, with commas between.
  void operands(ScriptNode& node);
  // `[client] LEFT < RIGHT`, or a single truth value.
  NodePointer condition();

 private:
  NodePointer operation(Wanted wanted, std::size_t firstOperator);
  NodePointer element(Wanted wanted);
  NodePointer atom(Wanted wanted);
  NodePointer list(Wanted wanted);
  NodePointer named(const std::string& name, Wanted wanted);
  NodePointer call(const std::string& name);
  NodePointer withArguments(EvaluableType kind, std::size_t type, const Signature& signature,
                            std::span<const std::string> meanings);
  std::int64_t numberOf(const std::string& name) const;

  TokenCursor& tokens_;
  const ScriptVocabulary& vocabulary_;
};

}  // namespace talvora::GameEventSystem
