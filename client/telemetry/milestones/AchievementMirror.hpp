#pragma once

#include <set>
#include <string>

#include "client/foundation/Singleton.hpp"

namespace talvora {

// Brings the phone's games service up to date with the player's achievements, a step at each look.
class AchievementMirror : public Singleton<AchievementMirror>, public Tracked {
 public:
  struct Standing {
    std::string Id;  // at the service
    int CurrentAmount = 0;
    float Progress = 0;  // from 0 to 1
    bool IsCompleted = false;
  };
  void ReportProgress(const Standing& standing);

 private:
  std::set<std::string> pending_;  // ids whose report isn't answered yet
};

}  // namespace talvora
