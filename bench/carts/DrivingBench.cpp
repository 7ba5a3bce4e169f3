// The first map, which has the most warps, with all its clouds lifted. Without drawing.
#include <benchmark/benchmark.h>

#include "apps/playthrough/runner/Entering.hpp"
#include "client/carts/Cart.hpp"
#include "client/carts/Warp.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/Places.hpp"
#include "tests/support/TestFolder.hpp"

namespace talvora::playthrough {
namespace {

constexpr Vec3 Start{125, 0, 125}, Island{325, 0, 285}, FarNorth{375, 0, 495};

struct OnTheMap {
  OnTheMap() {
    stage.Servers().PrepareNextPlayer("like grown\nneighbours quiet\n");
    EnterGame(stage);
    TravelTo(stage, "Mossy_Hollow");
    stage.Playing().Player().wait(6);
  }

  const TestFolder scratch;
  Stage stage{{.World = Places::World(), .Content = Places::PackedContent(), .Scratch = scratch.path}};
};

void RouteSearch(benchmark::State& state, Vec3 near) {
  const OnTheMap map;
  const Vec3 target = World::current().service<NavMesh>().nearest(near, 100).value();
  std::size_t legs = 0;
  for (auto _ : state) legs = Cart::Instance()->FindRoute(target).size();
  state.counters["legs"] = static_cast<double>(legs);
  state.counters["warps"] = static_cast<double>(Warp::AllOf(World::current()).size());
}
BENCHMARK_CAPTURE(RouteSearch, ToTheIsland, Island)->Unit(benchmark::kMillisecond)->Iterations(50);
BENCHMARK_CAPTURE(RouteSearch, AcrossTheMap, FarNorth)->Unit(benchmark::kMillisecond)->Iterations(50);

// To and fro, while the icons of what is in sight come and go.
void FrameOfDriving(benchmark::State& state) {
  OnTheMap map;
  Cart& cart = *Cart::Instance();
  for (bool isOut = false; auto _ : state) {
    if (cart.GetState() == Cart::State::Idle) cart.Move((isOut = !isOut) ? FarNorth : Start);
    map.stage.Frame();
  }
}
BENCHMARK(FrameOfDriving)->Unit(benchmark::kMillisecond)->Iterations(1000);

}  // namespace
}  // namespace talvora::playthrough
