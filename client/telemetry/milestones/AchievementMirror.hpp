#pragma once

#include <set>
#include <string>

#include "client/foundation/Singleton.hpp"

namespace talvora {

// Reports the player's achievements to the phone's games service. The first report reveals an achievement, and later
// reports update its progress.
class AchievementMirror : public Singleton<AchievementMirror>, public Tracked {
 public:
  struct Standing {
    std::string Id;  // the achievement's id at the games service
    int CurrentAmount = 0;
    float Progress = 0;  // from 0 to 1
    bool IsCompleted = false;
  };
  void ReportProgress(const Standing& standing);

 private:
  std::set<std::string> pending_;  // achievements with a pending report
};

}  // namespace talvora
