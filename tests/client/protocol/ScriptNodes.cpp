/*
 * Saves and loads trees of sample nodes, where a group writes the number of its children and then
 * each child, and a leaf writes one byte.
 */
#include "tests/client/protocol/ScriptNodes.hpp"

#include "client/protocol/Serializer.hpp"

namespace talvora::GameEventSystem {

void SampleNode::Save(XDR::Writer& writer) const {
  if (classType_ == kLeaf) return writer.Write(value);
  writer.Write(static_cast<std::int32_t>(children.size()));
  for (const NodePointer& child : children) SaveNode(writer, child);
}

void SampleNode::Load(XDR::Reader& reader) {
  if (classType_ == kLeaf) {
    value = reader.Read<std::uint8_t>();
    return;
  }
  // Children are appended, so the node must be empty before it is loaded.
  for (std::size_t count = reader.ReadCount(4); count > 0; --count) children.push_back(LoadBehavior(reader));
}

void UseSampleNodes() {
  // Returns null for an unknown class type.
  const NodeFactory factory = [](std::int32_t classType) -> NodePointer {
    if (classType != SampleNode::kGroup && classType != SampleNode::kLeaf) return nullptr;
    return std::make_shared<SampleNode>(classType);
  };
  SetBehaviorFactory(factory);
  SetEvaluableFactory(factory);
}

}  // namespace talvora::GameEventSystem
