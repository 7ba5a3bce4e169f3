#pragma once

#include <string>
#include <vector>

#include "client/world/layout/ObjectInfo.hpp"

namespace talvora {

struct Master_Map;

// The objects of a map. The server sends them as a message, and the client has them as a JSON file. The client combines
// the two by index and id.
struct MapLayout {
  int MapId = 0;
  std::string Name;
  std::string AssetPath;
  std::vector<TemplateInfo> Templates;
  std::vector<ObjectInfo> Objects;

  Master_Map record() const;
  std::string toJson() const;
};

}  // namespace talvora
