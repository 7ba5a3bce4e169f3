#pragma once

#include <cstdint>

#include "client/foundation/Singleton.hpp"

namespace talvora {

enum class Performance : std::int32_t { Low = 1, Mid, High, Max };

// The performance level that the player chose in the settings. Stored in the preferences.
class GamePerformance : public Singleton<GamePerformance> {
 public:
  static constexpr int FrameRate30 = 30, FrameRate60 = 60;

  GamePerformance();

  Performance PerformanceLevel() const { return level_; }
  void SetPerformanceLevel(Performance level);
  int FrameRate() const { return level_ == Performance::Low ? FrameRate30 : FrameRate60; }
  Signal<Performance> OnChangePerformance;

 private:
  Performance level_{};
};

}  // namespace talvora
