#pragma once

#include <cstddef>
#include <memory>
#include <string>

#include "client/protocol/Map.hpp"

namespace talvora::XDR {
class Reader;
class Writer;
}  // namespace talvora::XDR

namespace talvora::GameEventSystem {

struct ScriptNode;
// Nodes never change, so any number of events share them. See ScriptNodes.hpp.
using NodePointer = std::shared_ptr<const ScriptNode>;

// Deep enough for any script a person would write, and far from the end of the stack.
inline constexpr int DeepestNode = 200;

// Class type and body. The body has no length in front: only the node's kind tells where it ends. Loading throws
// XDR::XDRException for an unknown class type and for trees nested too deep.
void SaveNode(XDR::Writer& writer, const NodePointer& node);
NodePointer LoadBehavior(XDR::Reader& reader);
NodePointer LoadEvaluable(XDR::Reader& reader);

// A field with kSmallest encodes itself: Save writes at least that many bytes, whatever the field holds.

// The root of a script.
struct ScriptTree {
  static constexpr std::size_t kSmallest = 4;
  NodePointer Root;

  void Save(XDR::Writer& writer) const;
  void Load(XDR::Reader& reader);
};

struct Variable {
  static constexpr std::size_t kSmallest = 8;
  std::string Key;
  NodePointer Value;

  void Save(XDR::Writer& writer) const;
  void Load(XDR::Reader& reader);
};

// Scripts by name, variables by key. Where a name comes twice, the later one counts.
using ScriptTrees = XDR::Map<std::string, ScriptTree>;
using VariableMap = XDR::Map<std::string, Variable>;

}  // namespace talvora::GameEventSystem
