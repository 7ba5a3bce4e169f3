#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "client/foundation/SceneSingleton.hpp"
#include "engine/scene/Describe.hpp"

namespace talvora {

// Counts repeated calls, for debugging.
class TestManager : public SceneSingleton<TestManager> {
 public:
  // Returns how often the key was used before.
  std::int32_t AddCall(const std::string& key) {
    const auto [entry, isNew] = callCount_.try_emplace(key, 0);
    return isNew ? 0 : ++entry->second;
  }

 private:
  std::map<std::string, std::int32_t> callCount_;

  DESCRIBE()
};

}  // namespace talvora
