// Measures the icons, gauges and screens of a map, without drawing.
#include <benchmark/benchmark.h>

#include "bench/PlayedGame.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/ui/home/items/UIMapItemBase.hpp"
#include "client/ui/home/markers/UIMapHpGauge.hpp"
#include "client/ui/home/markers/UIMapIcon.hpp"
#include "client/ui/home/world/minimap/UIMinimap.hpp"
#include "client/ui/scenes/IPlayerCart.hpp"
#include "engine/ui/UiSystem.hpp"
#include "engine/visual/Camera.hpp"
#include "engine/visual/DrawWorld.hpp"
#include "engine/visual/Frame.hpp"
#include "tests/support/SampleIds.hpp"

namespace talvora::playthrough {
namespace {

constexpr const char* OnTheMap = "player settled\n  neighbours quiet\ntravel Mossy_Hollow\nwait 3\n";

// Spreads indices over a grid of ten columns with 8 units between neighbours. Index 0 lies 40
// units before the cart on both axes, and index 55 exactly on the cart.
Vec3 PointBesideCart(int index) {
  return IPlayerCart::Required().GetPosition() + Vec3(index % 10 - 5, 0, index / 10 - 5) * 8.0f;
}

// The arguments are the number of icons with a countdown, and the number of gauges.
void FrameWithMarkers(benchmark::State& state) {
  PlayedGame map(OnTheMap);
  // All icons get the same start, so their countdowns also end at the same moment.
  const std::uint64_t now = Timer::GetUnixTime();
  for (int i = 0; i < state.range(0); ++i) {
    MapMarker::Spawn<UIMapIcon>(PointBesideCart(i))
        ->Init(1, 0, UIMapIcon::Sort::Battle, UIMapIcon::State::Regen, now, now + 59, {}, UIMapIcon::Motion::Stop);
  }
  for (int i = 0; i < state.range(1); ++i) {
    Object& fighter = World::current().create("Fighter");
    fighter.setPosition(PointBesideCart(i));
    MapMarker::Spawn<UIMapHpGauge>()->Init(UIMapHpGauge::Sort::Unit, fighter, 5, 1, 2);
  }
  for (auto _ : state) {
    map.simulation.Frame();
    World& world = World::current();
    // A new frame in each iteration keeps the painted output from piling up over the 300
    // iterations.
    Frame frame;
    UiSystem::current().paintWorld(frame, viewOf(world, *Camera::main(world), world.service<Viewport>().size));
    UiSystem::current().paint(frame);
  }
}
// The run without markers is the baseline. Subtracting it from the second run leaves the cost of
// 100 icons and 40 gauges.
BENCHMARK(FrameWithMarkers)->Args({0, 0})->Args({100, 40})->Unit(benchmark::kMillisecond)->Iterations(300);

void OpenMinimap(benchmark::State& state) {
  PlayedGame map(OnTheMap);
  // Starting the map stays outside the loop, so the time covers one opening and one closing.
  for (auto _ : state) UIMinimap::Open().Close();
}
BENCHMARK(OpenMinimap)->Unit(benchmark::kMillisecond)->Iterations(50);

// Measures collecting three items that split into ten pieces each, until the last piece has arrived.
void CollectThirtyPieces(benchmark::State& state) {
  PlayedGame map(OnTheMap);
  auto& building = World::current().create("Building").add<UIMapItemBase>();
  building.object().setPosition(PointBesideCart(55));
  const Rewards::Reward timber{RewardType::Item, sample::Timber, 10};
  // The loop runs this fixed number of frames and doesn't ask whether a piece is still flying.
  // Raise it if the flights get longer.
  constexpr int UntilTheLast = 90;
  for (auto _ : state) {
    for (int item = 0; item < 3; ++item) building.AppendItemInfo(timber);
    building.RemoveItemAll({{timber, {}}, {timber, {}}, {timber, {}}});
    for (int frame = 0; frame < UntilTheLast; ++frame) map.simulation.Frame();
  }
  // The library multiplies this counter by the iterations and divides it by the time, so it reads
  // as simulated frames per second.
  state.counters["frames"] = {UntilTheLast, benchmark::Counter::kIsIterationInvariantRate};
}
BENCHMARK(CollectThirtyPieces)->Unit(benchmark::kMillisecond)->Iterations(5);

}  // namespace
}  // namespace talvora::playthrough
