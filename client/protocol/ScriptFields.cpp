/*
 * Encodes and decodes event scripts, driven by the operand tables of the node kinds. LoadNode and
 * SaveNode both walk the operands of a kind in table order and recurse into values and children,
 * so a change to the tables affects both directions alike. A node starts with its class type, and
 * a plural operand with a count. SaveValue and LoadValue handle the contents of constants; their
 * overloads must match pair by pair, or written data can't be read back.
 */
#include "client/protocol/ScriptFields.hpp"

#include <type_traits>
#include <utility>

#include "client/protocol/ScriptNodes.hpp"
#include "client/protocol/Serializer.hpp"

namespace talvora::GameEventSystem {
namespace {

// The count is read first from a copy, which leaves the position of the reader unchanged, so
// ReadCount reads the same count again.
std::size_t LoadCount(XDR::Reader& reader, std::size_t minSize) {
  if (XDR::Reader(reader).Read<std::int32_t>() < 0) throw XDR::XDRException("A script has a list of negative length");
  return reader.ReadCount(minSize);
}

void SaveValue(XDR::Writer&, std::monostate) {}
void SaveValue(XDR::Writer& writer, const std::string& text) { writer.WriteString(text); }
void SaveValue(XDR::Writer& writer, const NodePointer& node) { SaveNode(writer, node); }
template <XDR::Number T>
void SaveValue(XDR::Writer& writer, T number) {
  writer.Write(number);
}
template <class T>
void SaveValue(XDR::Writer& writer, const std::vector<T>& values) {
  writer.Write(static_cast<std::int32_t>(values.size()));
  for (const T& value : values) SaveValue(writer, value);
}

void LoadValue(XDR::Reader&, std::monostate&) {}
void LoadValue(XDR::Reader& reader, std::string& text) { text = reader.ReadString(); }
template <XDR::Number T>
void LoadValue(XDR::Reader& reader, T& number) {
  number = reader.Read<T>();
}
template <class T>
void LoadValue(XDR::Reader& reader, std::vector<T>& values) {
  // The fewest bytes an element can take: an empty string still has its 4-byte length.
  constexpr std::size_t minSize = std::is_same_v<T, std::string> ? sizeof(std::int32_t) : sizeof(T);
  for (std::size_t left = LoadCount(reader, minSize); left > 0; --left) {
    T value{};
    LoadValue(reader, value);
    values.push_back(std::move(value));
  }
}

NodePointer LoadNode(XDR::Reader& reader, std::span<const NodeKind> kinds, int depth) {
  // The root has depth 1, so 200 levels load and the 201st throws. The test comes before the
  // recursion can go deeper.
  if (depth > MaxNodeDepth) throw XDR::XDRException("Script nodes are nested too deep");
  const auto classType = reader.Read<std::int32_t>();
  // The class type is also the index into the kinds, so it must be checked before use.
  if (classType < 0 || classType >= std::ssize(kinds))
    throw XDR::XDRException("Unknown class type of a script node: " + std::to_string(classType));

  ScriptNode node(kinds[static_cast<std::size_t>(classType)]);
  const auto loadNodes = [&](std::vector<NodePointer>& nodes, std::span<const NodeKind> theirKinds, bool isList) {
    // A single operand is treated as a list of one, without a count on the wire. In a list, each
    // node takes at least the 4 bytes of its class type.
    for (std::size_t left = isList ? LoadCount(reader, sizeof classType) : 1; left > 0; --left)
      nodes.push_back(LoadNode(reader, theirKinds, depth + 1));
  };
  for (const Operand& operand : node.Kind->Operands) {
    switch (operand.Form) {
      case OperandForm::Number:
        node.Numbers.push_back(reader.Read<std::int32_t>());
        break;
      case OperandForm::Flag:
        node.Flag = reader.Read<bool>();
        break;
      case OperandForm::Constant: {
        // The empty value selects the alternative of the variant, and thereby the LoadValue
        // overload that reads it.
        ScriptValue value = EmptyValue(operand.Type);
        std::visit([&](auto& each) { LoadValue(reader, each); }, value);
        node.Constant = MaskedValue(std::move(value));
        break;
      }
      case OperandForm::Value:
      case OperandForm::Values:
        loadNodes(node.Values, ValueKinds(), operand.Form == OperandForm::Values);
        break;
      case OperandForm::Child:
      case OperandForm::Children:
        loadNodes(node.Children, BehaviorKinds(), operand.Form == OperandForm::Children);
        break;
    }
  }
  return MakeNode(std::move(node));
}

}  // namespace

void SaveNode(XDR::Writer& writer, const NodePointer& node) {
  if (!node) throw XDR::XDRException("A script tree or variable without a node can't be saved");
  writer.Write(node->Kind->ClassType);
  // The next positions in Numbers and Values, which are filled in operand order. For
  // CheckCondition, the comparator is Numbers[0], and the two parameters are Values[0] and
  // Values[1]. A node with too few of them makes at() throw std::out_of_range.
  std::size_t number = 0, value = 0;
  for (const Operand& operand : node->Kind->Operands) {
    switch (operand.Form) {
      case OperandForm::Number:
        writer.Write(node->Numbers.at(number++));
        break;
      case OperandForm::Flag:
        writer.Write(node->Flag);
        break;
      case OperandForm::Constant:
        std::visit([&](const auto& each) { SaveValue(writer, each); }, node->Constant.Get());
        break;
      case OperandForm::Value:
        SaveNode(writer, node->Values.at(value++));
        break;
      case OperandForm::Values:
        SaveValue(writer, node->Values);
        break;
      case OperandForm::Child:
        SaveNode(writer, node->Children.at(0));
        break;
      case OperandForm::Children:
        SaveValue(writer, node->Children);
        break;
    }
  }
}

NodePointer LoadBehavior(XDR::Reader& reader) { return LoadNode(reader, BehaviorKinds(), 1); }
NodePointer LoadEvaluable(XDR::Reader& reader) { return LoadNode(reader, ValueKinds(), 1); }

void ScriptTree::Save(XDR::Writer& writer) const { SaveNode(writer, Root); }
void ScriptTree::Load(XDR::Reader& reader) { Root = LoadBehavior(reader); }

void Variable::Save(XDR::Writer& writer) const {
  // An empty key takes 4 bytes and a node without operands another 4, which gives the kMinSize of
  // 8.
  writer.WriteString(Key);
  SaveNode(writer, Value);
}
void Variable::Load(XDR::Reader& reader) {
  Key = reader.ReadString();
  Value = LoadEvaluable(reader);
}

}  // namespace talvora::GameEventSystem
