#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "client/foundation/SceneSingleton.hpp"
#include "engine/scene/Describe.hpp"

namespace talvora {

// Counts how often something happens again, for whoever looks into it with a debugger.
class TestManager : public SceneSingleton<TestManager> {
 public:
  // The first call of a key counts as 0. Returns the key's count.
  std::int32_t AddCall(const std::string& key) {
    const auto [entry, isNew] = callCount_.try_emplace(key, 0);
    return isNew ? 0 : ++entry->second;
  }

 private:
  std::map<std::string, std::int32_t> callCount_;

  DESCRIBE()
};

}  // namespace talvora
