// Measures a village with every building and 600 pieces of road and wall, without drawing.
#include <benchmark/benchmark.h>

#include <set>

#include "bench/PlayedGame.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/scenes/ITravel.hpp"
#include "client/village/map/Map.hpp"
#include "engine/visual/DrawWorld.hpp"
#include "engine/visual/Frame.hpp"

namespace talvora::playthrough {
namespace {

using Village::Map;
using Building = BuildingState::Building;

constexpr std::int32_t Lumbermill = 1000, PebblePath = 10001, PlankPath = 10002, PicketFence = 11001, StoneWall = 11002;
constexpr std::int32_t PiecesOfEach = 150;

GridPoint NextFreeCell() {
  for (std::int32_t z = 21; z > -40; --z)
    for (std::int32_t x = -77; x < 23; ++x)
      if (Map::Instance().Grid().IsBuild(x, z)) return {x, z};
  throw std::runtime_error("the village is full");
}

// Adds a piece without telling the server.
void AddPiece(std::int32_t design) {
  const auto [x, z] = NextFreeCell();
  auto piece = Buildings().CreateBuilding(design, 1, Building::State::Normal, {}, x, z);
  Map::Instance().Grid().MarkBuilding(*piece);
  Buildings().AddBuildingData(std::move(piece));
}

struct FullVillage : PlayedGame {
  FullVillage() : PlayedGame("player grown\n  neighbours quiet\n") {
    for (const std::int32_t design : {PebblePath, PlankPath, PicketFence, StoneWall})
      for (auto count = Buildings().GetBuildingCount(design); count < PiecesOfEach; ++count) AddPiece(design);
    Map::Instance().ReturnHome();
    simulation.StartedDevice().Player().wait(2);
  }
};

// Counts the combinations of mesh, part and material, since each is drawn with one call.
double CountDrawCalls() {
  World& world = World::current();
  const View view = viewOf(world, *Camera::main(world), world.service<Viewport>().size);
  std::set<std::tuple<const void*, int, const void*>> batches;
  for (const MeshDraw& draw : view.meshes) batches.emplace(draw.mesh.get(), draw.part, draw.material.get());
  return static_cast<double>(batches.size() + view.shapes.size());
}

void EnterVillage(benchmark::State& state) {
  FullVillage village;
  for (auto _ : state) {
    ITravel::Required().LeaveMap(MapRows().GetMapMyVillageId(), true);
    while (UILoading::Shown()) village.simulation.Frame();
  }
}
BENCHMARK(EnterVillage)->Unit(benchmark::kMillisecond)->Iterations(5);

// Measures rebuilding the village, which happens twice for each visit to a friend.
void RebuildVillage(benchmark::State& state) {
  FullVillage village;
  for (auto _ : state) Map::Instance().ReturnHome();
}
BENCHMARK(RebuildVillage)->Unit(benchmark::kMillisecond)->Iterations(20);

void FrameWhileDragging(benchmark::State& state) {
  FullVillage village;
  InputSimulator& user = village.simulation.StartedDevice().Player();
  user.press({640, 300});
  Map::Instance().StartConstruct(Lumbermill);
  const std::int64_t before = village.simulation.FrameCount();
  for (float way = 100; auto _ : state) user.move({640 + (way = -way), 300});
  state.counters["frames"] = {static_cast<double>(village.simulation.FrameCount() - before),
                              benchmark::Counter::kIsRate};
  state.counters["drawCalls"] = CountDrawCalls();
}
BENCHMARK(FrameWhileDragging)->Unit(benchmark::kMillisecond)->Iterations(50);

// Measures checking the rules for a new piece of road, and updating the shapes of all pieces.
void PlacePiece(benchmark::State& state) {
  FullVillage village;
  const auto piece = Buildings().CreateBuilding(PebblePath, 1, Building::State::Prepare, {}, -20, -30);
  for (auto _ : state) {
    benchmark::DoNotOptimize(Actions::CanPlace(*piece));
    Map::Instance().RefreshBuildings(BuildingType::Deco_Road);
  }
}
BENCHMARK(PlacePiece)->Unit(benchmark::kMicrosecond)->Iterations(200);

}  // namespace
}  // namespace talvora::playthrough
