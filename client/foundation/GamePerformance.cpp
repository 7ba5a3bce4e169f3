/*
 * Restores the stored performance level on first use, and saves and announces each change to it.
 */
#include "client/foundation/GamePerformance.hpp"

#include "engine/app/App.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

constexpr const char* PerformanceKey = "OPTION_GAME_PERFORMANCE";

}  // namespace

GamePerformance::GamePerformance() {
  const auto stored = App::current().preferences().getInteger(PerformanceKey);
  // `level_` is still 0 here, which no enumerator has, so even the default Mid passes the equality
  // check and is saved.
  SetPerformanceLevel(stored ? static_cast<Performance>(*stored) : Performance::Mid);
}

void GamePerformance::SetPerformanceLevel(Performance level) {
  if (level == level_) return;
  level_ = level;
  App::current().preferences().setIntegerAndSave(PerformanceKey, static_cast<int>(level));
  OnChangePerformance(level);
}

}  // namespace talvora
