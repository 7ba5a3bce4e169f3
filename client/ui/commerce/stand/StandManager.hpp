#pragma once

#include <cstdint>

#include "client/foundation/SceneSingleton.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/scene/Action.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// Fetches one player's item stand each minute, and keeps the count of the stand that is shown: what is sold at his own,
// what is on sale at a friend's. A failure passes in silence and ends the watch.
class StandManager : public SceneSingleton<StandManager> {
 public:
  static constexpr std::int64_t RefreshSeconds = 60;

  // With the result code, after each answer.
  Signal<std::int32_t> OnComplete;

  void StartRefresh(std::int64_t userId);  // the first fetch is at once
  void StopRefresh();                      // an answer that is under way is dropped
  // Somebody else has just fetched that stand.
  void ResetRefresh(std::int64_t userId);

  std::int64_t UserId() const { return userId_; }
  bool IsPending() const { return isPending_; }
  std::int64_t LastUpdatedTime() const { return lastUpdatedTime_; }
  std::int64_t RemainUpdateTime() const;  // seconds

 private:
  Routine RefreshStandInfo();

  std::int64_t userId_ = 0;
  std::int64_t lastUpdatedTime_ = 0;  // when the last request went out, in Unix seconds
  bool isPending_ = false;
  RoutineHandle watch_;

  DESCRIBE()
};

}  // namespace talvora
