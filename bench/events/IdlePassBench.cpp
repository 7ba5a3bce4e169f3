// Measures a frame in which 60 events wait for their conditions.
#include <benchmark/benchmark.h>

#include "client/events/GameEventRunner.hpp"
#include "client/state/GameData.hpp"
#include "engine/app/App.hpp"
#include "tests/support/TestFolder.hpp"
#include "tests/support/world/SampleTables.hpp"

namespace talvora {
namespace {

// Calls the runner's update directly instead of stepping the app, so nothing else of a frame is
// measured.
void UpdateIdleEvents(benchmark::State& state) {
  const TestFolder folder;
  AppSettings settings;
  settings.folders = Folders::below(folder.path);
  const App app(std::move(settings));
  // The tables are loaded before the game data is initialised, and both before events are added.
  loadSampleTables();
  GameData::Instance().Init();

  GameEventRunner& runner = GameEventRunner::Instance();
  constexpr std::int32_t BoardQuest = 101, CharacterQuest = 21003, MarketTrigger = 10024, DailyReset = 1100001;
  // Fifteen rounds of four ids make the 60 events, so each id is added fifteen times.
  for (int round = 0; round < 15; ++round)
    for (const std::int32_t id : {BoardQuest, CharacterQuest, MarketTrigger, DailyReset}) runner.AddEvent(id);
  runner.SetEnabled(true);
  for (auto _ : state) runner.onUpdate();
}
BENCHMARK(UpdateIdleEvents)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace talvora
