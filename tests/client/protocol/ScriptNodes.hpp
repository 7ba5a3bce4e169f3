#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/ScriptFields.hpp"

namespace talvora::GameEventSystem {

/// Stands in for the nodes of real scripts: a group has children, a leaf one byte.
class SampleNode : public ISerializable {
 public:
  static constexpr std::int32_t kGroup = 0;
  static constexpr std::int32_t kLeaf = 1;

  explicit SampleNode(std::int32_t classType, std::uint8_t value = 0) : value(value), classType_(classType) {}

  std::int32_t GetClassType() const override { return classType_; }
  void Save(XDR::Writer& writer) const override;
  void Load(XDR::Reader& reader) override;

  std::uint8_t value;
  std::vector<NodePointer> children;

 private:
  std::int32_t classType_;
};

/// Makes these nodes known for scripts and variables alike.
void UseSampleNodes();

}  // namespace talvora::GameEventSystem
