#pragma once

#include <array>
#include <optional>

#include "client/scripts/Evaluator.hpp"
#include "client/scripts/values/Functions.hpp"
#include "pipeline/events/ScriptTokens.hpp"
#include "pipeline/events/ScriptVocabulary.hpp"

namespace talvora::GameEventSystem {

// The symbols for operators in event sources.
inline constexpr std::array<std::string_view, 6> Comparators{"==", "!=", "<", ">", "<=", ">="};
inline constexpr std::array<std::pair<std::string_view, FunctionType>, 4> Operators{{{"+", FunctionType::ADD},
                                                                                     {"-", FunctionType::SUBTRACT},
                                                                                     {"*", FunctionType::MULTIPLY},
                                                                                     {"/", FunctionType::DIVIDE}}};
inline constexpr std::array<std::pair<std::string_view, ValueType>, 4> EmptyLists{{{"flags", ValueType::BOOLEAN_ARRAY},
                                                                                   {"longs", ValueType::LONG_ARRAY},
                                                                                   {"doubles", ValueType::DOUBLE_ARRAY},
                                                                                   {"texts", ValueType::STRING_ARRAY}}};

// Returns nothing if the type is only known at run time, for example for variables.
std::optional<ValueType> knownTypeOf(const ScriptNode& value);

// Reads the values in a line of a script. Throws LineMistake for mistakes such as a wrong type or a missing parameter.
class ExpressionReader {
 public:
  // The kind of value that is expected next. This determines how names, numbers and lists are interpreted.
  struct Wanted {
    ValueType Type = ValueType::Null;  // Null accepts any type
    std::string_view Meaning;
  };

  ExpressionReader(TokenCursor& tokens, const ScriptVocabulary& vocabulary)
      : tokens_(tokens), vocabulary_(vocabulary) {}

  NodePointer value(Wanted wanted);
  // Reads a constant number: digits, a name, or a sum of these.
  std::int32_t number(std::string_view meaning);
  // Reads the node's operands, which are separated by commas.
  void readOperands(ScriptNode& node);
  // Reads a comparison such as `A < B`, or a single boolean value. If it begins with `client`, only the client checks
  // the condition.
  NodePointer condition();

 private:
  NodePointer readOperation(Wanted wanted, std::size_t firstOperator);
  NodePointer element(Wanted wanted);
  NodePointer readAtom(Wanted wanted);
  NodePointer list(Wanted wanted);
  NodePointer readNamed(const std::string& name, Wanted wanted);
  NodePointer readCall(const std::string& name);
  NodePointer readArguments(EvaluableType kind, std::size_t type, const Signature& signature,
                            std::span<const std::string> meanings);
  std::int64_t findNumber(const std::string& name) const;

  TokenCursor& tokens_;
  const ScriptVocabulary& vocabulary_;
};

}  // namespace talvora::GameEventSystem
