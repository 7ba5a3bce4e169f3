#include "client/protocol/ScriptFields.hpp"

#include <utility>

#include "client/protocol/ScriptValues.hpp"
#include "client/protocol/Serializer.hpp"

namespace talvora::GameEventSystem {

namespace {

// Deep enough for any script a person would write, and far from the end of the stack.
constexpr int kDeepestNode = 200;

NodeFactory behaviorFactory = nullptr;
NodeFactory evaluableFactory = MakeConstant;

NodePointer LoadNode(XDR::Reader& reader, NodeFactory factory) {
  const auto classType = reader.Read<std::int32_t>();
  NodePointer node = factory ? factory(classType) : nullptr;
  if (!node) throw XDR::XDRException("Unknown class type of a script node: " + std::to_string(classType));

  thread_local int depth = 0;
  struct Level {
    Level() { ++depth; }
    ~Level() { --depth; }
  } level;
  if (depth > kDeepestNode) throw XDR::XDRException("Script nodes are nested too deep");
  node->Load(reader);
  return node;
}

}  // namespace

void SetBehaviorFactory(NodeFactory factory) { behaviorFactory = factory; }
void SetEvaluableFactory(NodeFactory factory) { evaluableFactory = factory; }

void SaveNode(XDR::Writer& writer, const NodePointer& node) {
  if (!node) throw XDR::XDRException("A script tree or variable without a node can't be saved");
  writer.Write(node->GetClassType());
  node->Save(writer);
}

NodePointer LoadBehavior(XDR::Reader& reader) { return LoadNode(reader, behaviorFactory); }
NodePointer LoadEvaluable(XDR::Reader& reader) { return LoadNode(reader, evaluableFactory); }

void ScriptTree::Save(XDR::Writer& writer) const { SaveNode(writer, Root); }
void ScriptTree::Load(XDR::Reader& reader) { Root = LoadBehavior(reader); }

void Variable::Save(XDR::Writer& writer) const {
  writer.WriteString(Key);
  SaveNode(writer, Value);
}
void Variable::Load(XDR::Reader& reader) {
  Key = reader.ReadString();
  Value = LoadEvaluable(reader);
}

}  // namespace talvora::GameEventSystem
