#pragma once

#include <cstdint>

#include "client/foundation/SceneSingleton.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/scene/Action.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// Fetches one player's item stand every minute, and updates the number over the stand in the current village. Doesn't
// show errors. Stops after the first failure.
class StandManager : public SceneSingleton<StandManager> {
 public:
  static constexpr std::int64_t RefreshSeconds = 60;

  // Raised after each response, with the result code.
  Signal<std::int32_t> OnComplete;

  void StartRefresh(std::int64_t userId);  // the first request is sent immediately
  void StopRefresh();                      // also ignores a pending response
  // Delays the next request by a full minute. Call when other code has fetched this player's stand.
  void ResetRefresh(std::int64_t userId);

  std::int64_t UserId() const { return userId_; }
  bool IsPending() const { return isPending_; }
  std::int64_t LastUpdatedTime() const { return lastUpdatedTime_; }
  std::int64_t RemainUpdateTime() const;  // seconds

 private:
  Routine RefreshStandInfo();

  std::int64_t userId_ = 0;
  std::int64_t lastUpdatedTime_ = 0;  // time of the last request, in Unix seconds
  bool isPending_ = false;
  RoutineHandle watch_;

  DESCRIBE()
};

}  // namespace talvora
