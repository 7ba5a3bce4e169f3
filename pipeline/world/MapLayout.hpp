#pragma once

#include <string>
#include <vector>

#include "client/world/layout/ObjectInfo.hpp"

namespace talvora {

struct Master_Map;

// A map as both ends know it: the server sends it as a record, the client has it as a document, and merges the two by
// position and id.
struct MapLayout {
  int MapId = 0;
  std::string Name;
  std::string AssetPath;
  std::vector<TemplateInfo> Templates;
  std::vector<ObjectInfo> Objects;

  Master_Map record() const;
  std::string document() const;
};

}  // namespace talvora
