// Measures entering the first map with ten times as many objects, without drawing. bench_game measures the original
// map.
#include <benchmark/benchmark.h>

#include <chrono>
#include <nlohmann/json.hpp>

#include "bench/PlayedGame.hpp"
#include "client/foundation/assets/AssetManager.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/scenes/ITravel.hpp"
#include "client/world/layout/ToolJSONFileManager.hpp"
#include "tests/support/SampleIds.hpp"

namespace talvora::playthrough {
namespace {

constexpr std::size_t Objects = 3000;
constexpr const char* LayoutOfHollow = "World/Fields/South/SouthForest";

// Adds trees until the map has this number of objects. The server doesn't know about them.
void PlantTrees(std::size_t objects) {
  MapInfo map = ToolJSONFileManager::LoadMapInfo(LayoutOfHollow);
  ObjectInfo tree = *std::ranges::find(map.GetObjects(), MapObjectType::MAP_TREE, &ObjectInfo::Type);
  std::vector<std::int64_t> planted;
  for (int cell = 0; map.GetObjects().size() < objects; ++cell) {
    tree.Index = static_cast<std::int32_t>(map.GetObjects().size());
    tree.UniqueId = planted.emplace_back(map.Index * 1'000'000'000'000'000 + cell);
    tree.Position = Vec3(3 + cell % 54, 0, 3 + cell / 54) * 10.0f;
    map.AddObject(tree);
  }
  const auto text = std::make_shared<TextAsset>(ToolJSONFileManager::MapInfoToJSON(map).dump());
  const auto slipIn = [text, planted](const std::string&) {
    AssetManager::Instance().AddToDictionary(LayoutOfHollow, text);
    for (const std::int64_t id : planted)
      Resources().AddMapObjectResource(sample::MossyHollow, MapResourceSort::Wood, id, {});
  };
  World::current().sceneLoaded.Add({NoOwner, slipIn});
}

// The simulation's clock doesn't advance within a frame, so time budgets never run out. With many objects, the longest
// frame is therefore longer than in the game.
void EnterMap(benchmark::State& state) {
  using Clock = std::chrono::steady_clock;
  PlayedGame game("player grown\n  neighbours quiet\ntravel Mossy_Hollow\nwait 3\n");
  PlantTrees(Objects);
  std::chrono::duration<double, std::milli> longest{0};
  for (auto _ : state) {
    ITravel::Required().LeaveMap(sample::MossyHollow, true);
    while (UILoading::Shown()) {
      const auto begin = Clock::now();
      game.simulation.Frame();
      longest = std::max<decltype(longest)>(longest, Clock::now() - begin);
    }
  }
  state.counters["longestFrameMs"] = longest.count();
}
BENCHMARK(EnterMap)->Unit(benchmark::kMillisecond)->Iterations(5);

}  // namespace
}  // namespace talvora::playthrough
