/*
 * Reads values, conditions and operands from the tokens of a line and builds nodes for them. A
 * value is read as operations by precedence, then an optional index, then an atom such as a
 * literal, a list or a name. The wanted type and meaning are passed down this path: the type
 * affects how numbers and bare words are read, and the meaning selects the table for names. Types
 * are checked where they can be known, and the first mistake ends the reading with a LineMistake.
 * The methods share one cursor, so each continues where the previous one stopped.
 */
#include "pipeline/events/ExpressionReader.hpp"

#include <algorithm>

#include "client/scripts/values/Quantities.hpp"
#include "client/scripts/values/TableReads.hpp"
#include "engine/base/ParseNumber.hpp"

namespace talvora::GameEventSystem {
namespace {

std::string describe(ValueType type) {
  constexpr const char* Words[] = {
      "nothing",        "a truth value",          "a whole number",          "a fraction",
      "a text",         "a list of truth values", "a list of whole numbers", "a list of fractions",
      "a list of texts"};
  // The number of the type is the index, so the words must stay in the order of ValueType, and a
  // new type needs an entry here.
  return Words[static_cast<std::size_t>(type)];
}

ValueType typeOfLetter(char letter) {
  return letter == 'l'   ? ValueType::LONG
         : letter == 's' ? ValueType::STRING
         : letter == 'L' ? ValueType::LONG_ARRAY
                         : ValueType::Null;
}

// Some letters stand for a group of types: n takes whole numbers and fractions, v takes types that
// have a list type, A takes lists, and ? takes everything. typeOfLetter returns Null for these, so
// readArguments passes no wanted type for them.
bool matchesTypeLetter(ValueType type, char letter) {
  if (letter == 'n') return type == ValueType::LONG || type == ValueType::DOUBLE;
  if (letter == 'v') return ListTypeOf(type) != ValueType::Null;
  if (letter == 'A') return ElementTypeOf(type) != ValueType::Null;
  return letter == '?' || type == typeOfLetter(letter);
}

NodePointer makeCheckedCall(EvaluableType kind, std::size_t type, const Signature& signature,
                            std::vector<NodePointer> arguments) {
  const std::string name(signature.Name);
  if (arguments.size() < signature.Parameters.size()) throw LineMistake(name + " has too few parameters");
  for (std::size_t i = 0; i < signature.Parameters.size(); ++i) {
    // An argument whose type can't be known before the script runs is accepted. Arguments beyond
    // the listed parameters are kept without a check, which lets a list pass all its elements to
    // TO_ARRAY.
    const auto given = knownTypeOf(*arguments[i]);
    if (given && !matchesTypeLetter(*given, signature.Parameters[i]))
      throw LineMistake(name + " can't take " + describe(*given));
  }
  return MakeValue(kind, {static_cast<std::int32_t>(type)}, std::move(arguments));
}

NodePointer makeCheckedFunction(FunctionType function, std::vector<NodePointer> arguments) {
  const auto type = static_cast<std::size_t>(function);
  return makeCheckedCall(EvaluableType::FUNCTION, type, FunctionSignatures()[type], std::move(arguments));
}

NodePointer makeNumberLiteral(const std::string& text, ValueType wanted) {
  // The text 5 becomes a whole number, or the fraction 5.0 if a fraction is wanted. The text 5.5
  // stays a fraction even if a whole number is wanted, and value then reports the wrong type.
  // Whole digits that can't be parsed aren't tried again as a fraction, which could lose
  // precision.
  const bool isWhole = text.find_first_not_of("-0123456789") == std::string::npos && wanted != ValueType::DOUBLE;
  if (const auto whole = parseNumber<std::int64_t>(text); isWhole && whole) return MakeConstant(*whole);
  if (const auto real = parseNumber<double>(text); !isWhole && real) return MakeConstant(*real);
  throw LineMistake(text + " isn't a number");
}

template <class T>
NodePointer makeListLiteral(const std::vector<NodePointer>& elements) {
  std::vector<T> values;
  for (const NodePointer& element : elements) values.push_back(std::get<T>(element->Constant.Get()));
  return MakeConstant(std::move(values));
}

std::int64_t evaluateConstant(const ScriptNode& value) {
  if (value.GetEvaluableType() == EvaluableType::LONG) return std::get<std::int64_t>(value.Constant.Get());
  // Sums are evaluated recursively, so 100 + 3 gives 103 where a node needs a plain number. Other
  // functions are refused, and so are variables.
  if (value.GetEvaluableType() == EvaluableType::FUNCTION && FunctionType{value.Numbers[0]} == FunctionType::ADD &&
      value.Values.size() == 2)
    return WrappedSum(evaluateConstant(*value.Values[0]), evaluateConstant(*value.Values[1]));
  throw LineMistake("expected a fixed number");
}

std::optional<ValueType> knownResultOf(const ScriptNode& call) {
  const auto type = static_cast<std::size_t>(call.Numbers[0]);
  if (type >= FunctionSignatures().size()) return {};
  // A Null result in a signature means that the type depends on the arguments. It then follows
  // from the first one: [1, $x] is a TO_ARRAY call and counts as a list of whole numbers, while
  // [$x, 1] has no known type.
  if (const ValueType result = FunctionSignatures()[type].Result; result != ValueType::Null) return result;
  const auto first = call.Values.empty() ? std::nullopt : knownTypeOf(*call.Values[0]);
  const FunctionType function{call.Numbers[0]};
  if (first && function == FunctionType::GET) return ElementTypeOf(*first);
  if (first && function == FunctionType::TO_ARRAY) return ListTypeOf(*first);
  return function == FunctionType::REMOVE_REDUNDUNCY ? first : std::nullopt;
}

}  // namespace

// An empty result means that the type is unknown, which differs from ValueType::Null. The checks
// in this reader let unknown types pass.
std::optional<ValueType> knownTypeOf(const ScriptNode& value) {
  switch (value.GetEvaluableType()) {
    case EvaluableType::GAME_DATA:
      return SignatureOf(GameDataType{value.Numbers[0]}).Result;
    case EvaluableType::MASTER_DATA:
      return SignatureOf(MasterDataType{value.Numbers[0]}).Result;
    case EvaluableType::FUNCTION:
      return knownResultOf(value);
    case EvaluableType::MASTER_DATA_ACHIEVEMENT:
      return ResultTypeOf(AchievementDataType{value.Numbers[0]});
    case EvaluableType::MASTER_DATA_ACHIEVEMENTS:
      return ValueType::LONG_ARRAY;
    default:
      return value.IsLiteral() ? std::optional(value.Constant.Type()) : std::nullopt;
  }
}

NodePointer ExpressionReader::value(Wanted wanted) {
  NodePointer node = readOperation(wanted, 0);
  // The wanted type was only a hint for the operands so far, so the finished value is checked
  // here. Null as the wanted type accepts everything.
  const auto type = knownTypeOf(*node);
  if (wanted.Type != ValueType::Null && type && *type != wanted.Type)
    throw LineMistake("expected " + describe(wanted.Type) + " instead of " + describe(*type));
  return node;
}

std::int32_t ExpressionReader::number(std::string_view meaning) {
  const std::int64_t number = evaluateConstant(*value({ValueType::LONG, meaning}));
  // The number must survive the conversion to 32 bits: 2147483648 would turn negative and is
  // refused. Numbers below the range get the same message.
  if (number != static_cast<std::int32_t>(number)) throw LineMistake(std::to_string(number) + " is too large");
  return static_cast<std::int32_t>(number);
}

void ExpressionReader::readOperands(ScriptNode& node) {
  bool isFirst = true;
  const auto isOver = [&] { return tokens_.atEnd() || tokens_.isAt(")"); };
  const auto comma = [&](const Operand& operand) {
    if (isOver()) throw LineMistake("too few parameters: " + std::string(operand.Name) + " is missing");
    if (!std::exchange(isFirst, false)) tokens_.expect(",");
  };
  // Operands are read in the order of the kind, which also decides their positions in Numbers and
  // Values. Child and Children have no branch here, because readStatement takes them from the
  // nested lines.
  for (const Operand& operand : node.Kind->Operands) {
    if (operand.Form == OperandForm::Number) {
      comma(operand);
      node.Numbers.push_back(number(operand.Meaning));
    } else if (operand.Form == OperandForm::Flag) {
      comma(operand);
      node.Flag = tokens_.accept("true");
      if (!node.Flag) tokens_.expect("false");
    } else if (operand.Form == OperandForm::Value) {
      comma(operand);
      node.Values.push_back(value({operand.Type, operand.Meaning}));
    }
    // Takes everything up to the end of the line or the closing parenthesis, possibly nothing. An
    // operand that is written after it would always be missing, so Values has to come last.
    while (operand.Form == OperandForm::Values && !isOver()) {
      comma(operand);
      node.Values.push_back(value({operand.Type, operand.Meaning}));
    }
  }
}

NodePointer ExpressionReader::condition() {
  ScriptNode check(BehaviorNodeType::CHECK);
  check.Flag = tokens_.accept("client");
  const NodePointer left = value({});
  const auto sign = std::ranges::find_if(Comparators, [&](std::string_view each) { return tokens_.accept(each); });
  const bool compares = sign != Comparators.end();
  const auto leftType = knownTypeOf(*left);
  if (!compares && leftType && leftType != ValueType::BOOLEAN)
    throw LineMistake(describe(*leftType) + " isn't a condition");
  // The stored number is the position of the sign in Comparators, so their order matters. A
  // condition without a sign becomes comparison 0 with true. Otherwise the right side is read with
  // the type of the left one, if known: in 1.5 < 2, the 2 becomes 2.0.
  check.Numbers = {compares ? static_cast<std::int32_t>(sign - Comparators.begin()) : 0};
  check.Values = {left, compares ? value({leftType.value_or(ValueType::Null), {}}) : MakeConstant(true)};
  return MakeNode(std::move(check));
}

// Reads an operation such as A + B * C. Operators contains two operators for each level of precedence, lowest level
// first.
NodePointer ExpressionReader::readOperation(Wanted wanted, std::size_t firstOperator) {
  // Each level moves on by two operators, so Operators must have an even size for the recursion to
  // end here. The loop below groups from the left, so that A - B - C means (A - B) - C.
  if (firstOperator == Operators.size()) return element(wanted);
  const auto operators = std::span(Operators).subspan(firstOperator, 2);
  NodePointer left = readOperation(wanted, firstOperator + 2);
  while (true) {
    const auto found = std::ranges::find_if(operators, [&](const auto& each) { return tokens_.accept(each.first); });
    if (found == operators.end()) return left;
    left = makeCheckedFunction(found->second, {left, readOperation(wanted, firstOperator + 2)});
  }
}

NodePointer ExpressionReader::element(Wanted wanted) {
  NodePointer node = readAtom(wanted);
  if (!tokens_.accept("[")) return node;
  node = makeCheckedFunction(FunctionType::GET, {node, value({ValueType::LONG, {}})});
  tokens_.expect("]");
  return node;
}

NodePointer ExpressionReader::readAtom(Wanted wanted) {
  using Kind = ScriptToken::Kind;
  if (tokens_.accept("(")) {
    // Uses readOperation instead of value, because the wanted type applies to the whole
    // expression: in ([1, 2])[0], the parentheses hold a list although the result is a whole
    // number.
    NodePointer inner = readOperation(wanted, 0);
    tokens_.expect(")");
    return inner;
  }
  if (tokens_.accept("[")) return list(wanted);
  if (tokens_.accept("-")) return makeNumberLiteral("-" + tokens_.take().Text, wanted.Type);
  for (const auto& [name, type] : EmptyLists)
    if (tokens_.accept(std::string(name) + " [ ]")) return MakeConstant(EmptyValue(type));

  const ScriptToken& token = tokens_.take();
  switch (token.Is) {
    case Kind::Number:
      return makeNumberLiteral(token.Text, wanted.Type);
    case Kind::Text:
      return MakeConstant(token.Text);
    case Kind::Local:
      return MakeValue(EvaluableType::LOCAL_VARIABLE, {}, {MakeConstant(token.Text)});
    case Kind::Global:
      return MakeValue(EvaluableType::GLOBAL_VARIABLE, {}, {MakeConstant(token.Text)});
    case Kind::Name:
      return readNamed(token.Text, wanted);
    default:
      throw LineMistake("expected a value instead of " + token.Text);
  }
}

NodePointer ExpressionReader::list(Wanted wanted) {
  std::vector<NodePointer> elements;
  ValueType type = ElementTypeOf(wanted.Type);
  while (!tokens_.accept("]")) {
    if (!elements.empty()) tokens_.expect(",");
    elements.push_back(value({type, wanted.Meaning}));
    // Each element sets the wanted type for the next one. Without a wanted type, [1.5, 2] becomes
    // 1.5 and 2.0, but [1, 2.5] is a mistake, because the first element asks for whole numbers. An
    // unknown type leaves the previous one in place.
    type = knownTypeOf(*elements.back()).value_or(type);
  }
  if (!std::ranges::all_of(elements, &ScriptNode::IsLiteral))
    return makeCheckedFunction(FunctionType::TO_ARRAY, elements);
  if (type == ValueType::BOOLEAN) return makeListLiteral<bool>(elements);
  if (type == ValueType::DOUBLE) return makeListLiteral<double>(elements);
  if (type == ValueType::STRING) return makeListLiteral<std::string>(elements);
  // An empty list without a known element type becomes a list of whole numbers.
  if (type != ValueType::LONG && !elements.empty()) throw LineMistake("a list can't hold " + describe(type));
  return makeListLiteral<std::int64_t>(elements);
}

NodePointer ExpressionReader::readNamed(const std::string& name, Wanted wanted) {
  if (name == "true" || name == "false") return MakeConstant(name == "true");
  if (name == "null") return MakeConstant({});
  // Without parentheses, a bare word is a text where a text is wanted, and otherwise a number from
  // the table of the meaning, even if a function has the same name. Writing name() skips both and
  // goes to the call.
  if (!tokens_.isAt("(")) {
    if (wanted.Type == ValueType::STRING) return MakeConstant(name);
    if (const std::int64_t* number = vocabulary_.find(wanted.Meaning, name)) return MakeConstant(*number);
  }
  if (NodePointer called = readCall(name)) return called;
  // A wrong name in a known table is reported at once, so that it can't match an entry of another
  // table. A name with a dot chooses its own table and goes on to findNumber.
  if (!wanted.Meaning.empty() && name.find('.') == std::string::npos)
    throw LineMistake("there is no " + name + " in " + std::string(wanted.Meaning));
  return MakeConstant(findNumber(name));
}

// Returns null if there is no function with this name.
NodePointer ExpressionReader::readCall(const std::string& name) {
  if (const auto kind = std::ranges::find(ValueKinds(), name, &NodeKind::Keyword); kind != ValueKinds().end()) {
    ScriptNode node(*kind);
    tokens_.expect("(");
    readOperands(node);
    tokens_.expect(")");
    if (node.GetEvaluableType() == EvaluableType::MASTER_DATA_ACHIEVEMENT && node.Values.empty())
      throw LineMistake(name + " has too few parameters");
    return MakeNode(std::move(node));
  }
  for (const auto& [kind, signatures] : {std::pair(EvaluableType::FUNCTION, FunctionSignatures()),
                                         std::pair(EvaluableType::MASTER_DATA, TableReadSignatures())}) {
    const auto found = std::ranges::find(signatures, name, &Signature::Name);
    // The position in the signatures is also the number of the function or table read, so the
    // signatures must stay in that order.
    if (found != signatures.end())
      return readArguments(kind, static_cast<std::size_t>(found - signatures.begin()), *found, {});
  }
  const auto quantity = vocabulary_.Quantities.find(name);
  if (quantity == vocabulary_.Quantities.end()) return nullptr;
  Signature signature = SignatureOf(GameDataType{quantity->second.Type});
  signature.Name = name;
  return readArguments(EvaluableType::GAME_DATA, static_cast<std::size_t>(quantity->second.Type), signature,
                       quantity->second.Meanings);
}

NodePointer ExpressionReader::readArguments(EvaluableType kind, std::size_t type, const Signature& signature,
                                            std::span<const std::string> meanings) {
  std::vector<NodePointer> arguments;
  // Parentheses are optional: a name alone gives no arguments, just like name(), and
  // makeCheckedCall then refuses it if the signature has parameters.
  for (bool isOpen = tokens_.accept("("); isOpen && !tokens_.accept(")");) {
    const std::size_t at = arguments.size();
    if (at > 0) tokens_.expect(",");
    Wanted wanted;
    if (at < signature.Parameters.size()) wanted.Type = typeOfLetter(signature.Parameters[at]);
    if (at < meanings.size()) wanted.Meaning = meanings[at];
    arguments.push_back(value(wanted));
  }
  return makeCheckedCall(kind, type, signature, std::move(arguments));
}

// Finds the number that belongs to a name. If several tables contain the name, the source must also name the table, as
// in item.Timber.
std::int64_t ExpressionReader::findNumber(const std::string& name) const {
  const std::size_t dot = name.find('.');
  std::optional<std::int64_t> found;
  for (const auto& [meaning, names] : vocabulary_.Names) {
    const bool isMeant = dot == std::string::npos || name.compare(0, dot, meaning) == 0;
    // For item.Timber, only the table item is searched, for Timber. Without a dot, npos + 1 wraps
    // to 0, so substr returns the whole name and all tables are searched.
    const auto entry = isMeant ? names.find(name.substr(dot + 1)) : names.end();
    if (entry == names.end()) continue;
    // Tables that give the name the same number don't conflict, since the result is the same
    // whichever is meant.
    if (found && *found != entry->second)
      throw LineMistake(name + " has several meanings: write " + meaning + "." + name);
    found = entry->second;
  }
  if (!found) throw LineMistake("unknown name " + name);
  return *found;
}

}  // namespace talvora::GameEventSystem
