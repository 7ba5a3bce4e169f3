#pragma once

#include <string>
#include <unordered_set>

#include "client/foundation/Singleton.hpp"

namespace talvora {

// Remembers errors, so that each one is reported only once per run.
class SkeldaExceptionHandler : public Singleton<SkeldaExceptionHandler> {
 public:
  // Despite its name, returns true the first time and false for duplicates.
  bool IsDuplication(const std::string& condition, const std::string& stackTrace) {
    return seen_.insert(condition + stackTrace).second;
  }
  std::size_t GetHashTableLength() const { return seen_.size(); }
  std::size_t GetHashCountTableLength() const { return seen_.size(); }

 private:
  std::unordered_set<std::string> seen_;
};

}  // namespace talvora
