#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>

#include "client/protocol/Map.hpp"

namespace talvora::XDR {
class Reader;
class Writer;
}  // namespace talvora::XDR

namespace talvora::GameEventSystem {

/// A node of a script tree, or the value of a variable. Its class type travels ahead of its body and is written by
/// whoever holds the node (SaveNode); the body has no length in front, so it must be read to its exact end.
class ISerializable {
 public:
  virtual ~ISerializable() = default;
  virtual std::int32_t GetClassType() const = 0;
  virtual void Save(XDR::Writer& writer) const = 0;
  virtual void Load(XDR::Reader& reader) = 0;
};

using NodePointer = std::shared_ptr<ISerializable>;

/// Makes an empty node of a class type, or none if there is no such type.
using NodeFactory = NodePointer (*)(std::int32_t classType);

/// Called once by the script module. Until then no scripts can be read, and of the values only constants.
void SetBehaviorFactory(NodeFactory factory);
void SetEvaluableFactory(NodeFactory factory);

/// Class type and body. Loading throws XDR::XDRException for an unknown class type and for trees nested too deep.
void SaveNode(XDR::Writer& writer, const NodePointer& node);
NodePointer LoadBehavior(XDR::Reader& reader);
NodePointer LoadEvaluable(XDR::Reader& reader);

// A field with kSmallest encodes itself: Save writes at least that many bytes, whatever the field holds.

/// The root of a script.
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

/// Scripts by name, variables by key. Where a name comes twice, the later one counts.
using ScriptTrees = XDR::Map<std::string, ScriptTree>;
using VariableMap = XDR::Map<std::string, Variable>;

}  // namespace talvora::GameEventSystem
