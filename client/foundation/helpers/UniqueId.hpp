#pragma once

#include <cstdint>

#include "engine/scene/World.hpp"

namespace talvora {

// Links an object on the world map to its record.
class UniqueId : public Component {
 public:
  std::int64_t uniqueId = 0;

  DESCRIBE(FIELDS(uniqueId))
};

}  // namespace talvora
