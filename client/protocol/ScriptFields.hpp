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
// See ScriptNodes.hpp. Nodes never change, so events can share them.
using NodePointer = std::shared_ptr<const ScriptNode>;

// The maximum depth of a script tree. Deep enough for any script, without the risk of a stack overflow.
inline constexpr int MaxNodeDepth = 200;

// Encode and decode a node's class type and content. The content has no length prefix, because the kind of node
// determines where it ends. Loading throws XDR::XDRException if the class type is unknown or the tree is too deep.
void SaveNode(XDR::Writer& writer, const NodePointer& node);
NodePointer LoadBehavior(XDR::Reader& reader);
NodePointer LoadEvaluable(XDR::Reader& reader);

// The following types define their own encoding. `kMinSize` is the smallest number of bytes that Save writes.

struct ScriptTree {
  static constexpr std::size_t kMinSize = 4;
  NodePointer Root;

  void Save(XDR::Writer& writer) const;
  void Load(XDR::Reader& reader);
};

struct Variable {
  static constexpr std::size_t kMinSize = 8;
  std::string Key;
  NodePointer Value;

  void Save(XDR::Writer& writer) const;
  void Load(XDR::Reader& reader);
};

// Scripts by name, and variables by key. If a name or key is repeated, the last value applies.
using ScriptTrees = XDR::Map<std::string, ScriptTree>;
using VariableMap = XDR::Map<std::string, Variable>;

}  // namespace talvora::GameEventSystem
