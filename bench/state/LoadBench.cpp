// Measures loading the player's state from the server's responses at the start, for a player with 200 buildings, 1,000
// kinds of each sort of item, and 100 friends.
#include <benchmark/benchmark.h>

#include "client/masterdata/MasterData.hpp"
#include "client/state/GameData.hpp"
#include "client/state/StartUpLoad.hpp"
#include "engine/app/App.hpp"
#include "pipeline/world/SampleWorld.hpp"
#include "tests/client/state/GrownPlayer.hpp"
#include "tests/support/TestFolder.hpp"
#include "tests/support/TestPaths.hpp"

namespace talvora {
namespace {

void LoadGrownPlayer(benchmark::State& state) {
  const TestFolder folder;
  AppSettings settings;
  settings.folders = Folders::below(folder.path);
  const App app(std::move(settings));
  const SampleWorld world = SampleWorld::load(TestPaths::World());
  MasterData::Instance().Load([&](std::string_view name) { return world.table(name); });

  const GrownPlayer player;
  const auto answers = player.Answers();
  GameData& data = GameData::Instance();
  for (auto _ : state) {
    data.Init();
    for (std::size_t row = 0; row < answers.size(); ++row) StartUpRows()[row].Apply(data, *answers[row]);
  }
}
BENCHMARK(LoadGrownPlayer)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace talvora
