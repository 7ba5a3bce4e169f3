#pragma once

#include <string>
#include <vector>

#include "client/world/layout/ObjectInfo.hpp"

namespace talvora {

struct Master_Map;

// The objects of a map. Written twice: as a message for the server, and as a JSON file for the client.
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
