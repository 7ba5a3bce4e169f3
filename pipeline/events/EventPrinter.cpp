/*
 * Turns a table of events back into the text form of event scripts. printEvents first limits the
 * event names to those in the table, then one Printer appends event after event to its Text.
 * Statements are written line by line, with indentation for nesting, while the expressions inside
 * them are built as strings and returned. Short forms such as "check", "unless" or "$Name" are
 * tried first. A node that doesn't fit one is written with its keyword and operands.
 */
#include <algorithm>
#include <charconv>

#include "client/scripts/values/Quantities.hpp"
#include "client/scripts/values/TableReads.hpp"
#include "pipeline/events/EventSources.hpp"
#include "pipeline/events/ExpressionReader.hpp"

namespace talvora::GameEventSystem {
namespace printing {

// The first element is recognized by its address, so equal texts later in the list still get their
// comma.
std::string joined(const std::vector<std::string>& parts) {
  std::string text;
  for (const std::string& part : parts) text += (&part == &parts.front() ? "" : ", ") + part;
  return text;
}

std::string quoteIfNeeded(const std::string& text) { return isScriptName(text) ? text : quoteForScript(text); }

// Returns `$Name` for a local variable, or `@Name` for a global one. Returns nothing if the name is only known at run
// time, or contains characters such as spaces.
std::optional<std::string> shortVariableName(const ScriptNode& key, bool isLocal) {
  const ScriptValue value = key.Constant.Get();
  const auto* name = std::get_if<std::string>(&value);
  return name && isScriptName(*name) ? std::optional((isLocal ? "$" : "@") + *name) : std::nullopt;
}

// The methods for events and statements append to Text, and those for conditions, operands and
// values only return strings. The vocabulary is held by reference and must outlive the Printer.
class Printer {
 public:
  explicit Printer(const ScriptVocabulary& vocabulary) : vocabulary_(vocabulary) {}

  std::string Text;

  void event(const Master_GameEvent& event) {
    // Writes the id next to the name. An event Harvest with id 12 starts with "event Harvest 12",
    // followed by its type.
    line(0, "event " + vocabulary_.nameOf(ScriptVocabulary::Events, event.ID) + " " + std::to_string(event.ID) + " " +
                vocabulary_.nameOf("EventType", static_cast<std::int32_t>(event.Type)) +
                (event.ServerOnly ? " server" : ""));
    for (const Variable& variable : event.LocalVariables.values)
      line(1, "local " + quoteIfNeeded(variable.Key) + " = " + value(*variable.Value, {}));
    for (const auto& [word, scripts] :
         {std::pair("public ", &event.PublicScripts), std::pair("protected ", &event.ProtectedScripts),
          std::pair("private ", &event.PrivateScripts)}) {
      for (const auto& [name, script] : *scripts) {
        line(1, word + quoteIfNeeded(name));
        printBlock(*script.Root, 2);
      }
    }
    Text += '\n';
  }

 private:
  // Events are at depth 0, their locals and scripts at 1 and statements from 2 on, which is
  // indented by four spaces.
  void line(std::size_t depth, const std::string& text) { Text += std::string(2 * depth, ' ') + text + '\n'; }

  void printBlock(const ScriptNode& node, std::size_t depth) {
    // A sequence of several nodes needs no line of its own, because the lines of a block already
    // follow each other. With a single child, the block would look just like that child alone, so
    // the keyword is kept.
    if (node.GetBehaviorType() != BehaviorNodeType::SEQUENCE || node.Children.size() < 2)
      return printStatement(node, depth);
    for (const NodePointer& child : node.Children) printStatement(*child, depth);
  }

  // Returns nothing if the node isn't a check, its comparator is unknown or its sides have
  // different known types. The caller then uses the general form. A negative comparator becomes a
  // huge index and is rejected by the same test.
  std::optional<std::string> condition(const ScriptNode& node) const {
    if (node.GetBehaviorType() != BehaviorNodeType::CHECK ||
        static_cast<std::size_t>(node.Numbers[0]) >= Comparators.size())
      return {};
    const auto left = knownTypeOf(*node.Values[0]), right = knownTypeOf(*node.Values[1]);
    if (left && right && left != right) return {};
    return (node.Flag ? "client " : "") + value(*node.Values[0], {}) + " " +
           std::string(Comparators[static_cast<std::size_t>(node.Numbers[0])]) + " " + value(*node.Values[1], {});
  }

  void printStatement(const ScriptNode& node, std::size_t depth) {
    using enum BehaviorNodeType;
    const BehaviorNodeType type = node.GetBehaviorType();
    const auto first = node.Children.empty() ? std::nullopt : condition(*node.Children[0]);
    if (const auto own = condition(node)) return line(depth, "check " + *own);
    if (type == WAIT_TILL && first) return line(depth, "wait " + *first);
    // The second branch of a selector only runs if the first fails, so a check followed by one
    // alternative reads as "unless". With three branches the general form is needed.
    if (type == SELECTOR && first && node.Children.size() == 2) {
      line(depth, "unless " + *first);
      return printBlock(*node.Children[1], depth + 1);
    }
    const bool sets = type == SET_LOCAL || type == SET_GLOBAL;
    if (const auto variable = sets ? shortVariableName(*node.Values[0], type == SET_LOCAL) : std::nullopt)
      return line(depth, "set " + *variable + " = " + value(*node.Values[1], {}));

    const std::string text = printOperands(node);
    line(depth, std::string(node.Kind->Keyword) + (text.empty() ? "" : " ") + text);
    for (const NodePointer& child : node.Children) {
      // The direct children of a selector or sequence must stay apart. If a selector has the
      // branches (A, B) and C, flattening the first would print three branches instead of two.
      // Below other nodes, a sequence can be written as a plain block.
      if (type == SELECTOR || type == SEQUENCE)
        printStatement(*child, depth + 1);
      else
        printBlock(*child, depth + 1);
    }
  }

  std::string printOperands(const ScriptNode& node) const {
    std::vector<std::string> parts;
    std::size_t numbers = 0, values = 0;
    // Numbers and values are stored in separate lists, so each has its own position. The operands
    // Number, Value, Value take Numbers[0], Values[0] and Values[1].
    for (const Operand& operand : node.Kind->Operands) {
      if (operand.Form == OperandForm::Number)
        parts.push_back(vocabulary_.nameOf(operand.Meaning, node.Numbers[numbers++]));
      if (operand.Form == OperandForm::Flag) parts.push_back(literal(node.Flag, {}));
      if (operand.Form == OperandForm::Value) parts.push_back(value(*node.Values[values++], operand.Meaning));
      // Takes all values that are left, so no operand of the form Value may follow.
      while (operand.Form == OperandForm::Values && values < node.Values.size())
        parts.push_back(value(*node.Values[values++], operand.Meaning));
    }
    return joined(parts);
  }

  std::string literal(std::monostate, std::string_view) const { return "null"; }
  std::string literal(bool flag, std::string_view) const { return flag ? "true" : "false"; }
  // The meaning selects the group of names in which the number is looked up.
  std::string literal(std::int64_t number, std::string_view meaning) const {
    return vocabulary_.nameOf(meaning, number);
  }
  std::string literal(const std::string& text, std::string_view) const { return quoteForScript(text); }
  std::string literal(double number, std::string_view) const {
    char digits[32];
    const std::string text(digits, std::to_chars(digits, std::end(digits), number).ptr);
    // to_chars writes the shortest text that gives the same double again, so 3.0 becomes "3". The
    // added ".0" keeps it from looking like an integer. Texts such as "0.5" or "1e+30" contain
    // another character and stay as they are.
    return text.find_first_not_of("-0123456789") == std::string::npos ? text + ".0" : text;
  }
  template <class T>
  std::string literal(const std::vector<T>& list, std::string_view meaning) const {
    std::vector<std::string> parts;
    for (const T& element : list) parts.push_back(literal(element, meaning));
    const auto empty =
        std::ranges::find(EmptyLists, TypeOf(std::vector<T>()), [](const auto& each) { return each.second; });
    // Elements show the type of a list, but "[]" alone doesn't, so an empty list gets the word for
    // its type in front. EmptyLists needs an entry for each list type that can be empty.
    return std::string(list.empty() ? empty->first : "") + "[" + joined(parts) + "]";
  }

  std::string value(const ScriptNode& node, std::string_view meaning) const {
    if (node.IsLiteral())
      return std::visit([&](const auto& each) { return literal(each, meaning); }, node.Constant.Get());
    const bool isLocal = node.GetEvaluableType() == EvaluableType::LOCAL_VARIABLE;
    // A variable whose name is computed or has unusual characters has no short form and continues
    // to the general one below.
    if (isLocal || node.GetEvaluableType() == EvaluableType::GLOBAL_VARIABLE)
      if (const auto variable = shortVariableName(*node.Values[0], isLocal)) return *variable;
    return printCall(node).value_or(std::string(node.Kind->Keyword) + "(" + printOperands(node) + ")");
  }

  // Prints a function call, or a value from the tables or the game's state, as "name(arguments)". Returns nothing for
  // other nodes.
  std::optional<std::string> printCall(const ScriptNode& node) const {
    // Without numbers, -1 becomes the largest index, which fails the range test for functions.
    const auto type = static_cast<std::size_t>(node.Numbers.empty() ? -1 : node.Numbers[0]);
    Signature signature;
    std::span<const std::string> meanings;
    if (node.GetEvaluableType() == EvaluableType::FUNCTION && type < FunctionSignatures().size()) {
      signature = FunctionSignatures()[type];
      // The parentheses are always written, so nested operations keep their grouping whatever the
      // precedence of their signs.
      for (const auto& [sign, function] : Operators)
        if (function == FunctionType{node.Numbers[0]} && node.Values.size() == 2)
          return "(" + value(*node.Values[0], {}) + " " + std::string(sign) + " " + value(*node.Values[1], {}) + ")";
    } else if (node.GetEvaluableType() == EvaluableType::MASTER_DATA) {
      signature = SignatureOf(MasterDataType{node.Numbers[0]});
    } else if (node.GetEvaluableType() == EvaluableType::GAME_DATA) {
      signature = SignatureOf(GameDataType{node.Numbers[0]});
      // A name from the vocabulary replaces that of the signature and brings the meanings of the
      // arguments. The parameters still come from the signature.
      for (const auto& [name, quantity] : vocabulary_.Quantities)
        if (quantity.Type == node.Numbers[0]) std::tie(signature.Name, meanings) = std::tie(name, quantity.Meanings);
    }
    // With fewer values than the signature has parameters, the call would be incomplete, so
    // value() falls back to the keyword form.
    if (signature.Name.empty() || node.Values.size() < signature.Parameters.size()) return {};
    std::vector<std::string> arguments;
    // The number of arguments so far is the index of the next one. Arguments beyond the known
    // meanings are printed without one.
    for (const NodePointer& each : node.Values)
      arguments.push_back(value(*each, arguments.size() < meanings.size() ? meanings[arguments.size()] : ""));
    return std::string(signature.Name) + "(" + joined(arguments) + ")";
  }

  const ScriptVocabulary& vocabulary_;
};

}  // namespace printing

// The vocabulary is taken by value, because its event names are replaced here.
std::string printEvents(const Master_GameEvents& table, ScriptVocabulary vocabulary) {
  // Only use the names of events in this table, because no others exist when the printed text is read again.
  ScriptVocabulary::Numbers names;
  for (const Master_GameEvent& event : table.Data) {
    const std::string name = vocabulary.nameOf(ScriptVocabulary::Events, event.ID);
    // The cast avoids a minus sign, which would not fit in a name: id -1 gives Event_4294967295.
    names[isScriptName(name) ? name : "Event_" + std::to_string(static_cast<std::uint32_t>(event.ID))] = event.ID;
  }
  vocabulary.Names[ScriptVocabulary::Events] = std::move(names);

  printing::Printer printer(vocabulary);
  for (const Master_GameEvent& event : table.Data) printer.event(event);
  // A member isn't moved automatically on return, so std::move saves a copy of the whole text.
  return std::move(printer.Text);
}

}  // namespace talvora::GameEventSystem
