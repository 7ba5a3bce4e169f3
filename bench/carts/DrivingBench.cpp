// Measures driving on the first map, without drawing. This map has the most warps, and its clouds are removed.
#include <benchmark/benchmark.h>

#include "bench/PlayedGame.hpp"
#include "client/carts/Cart.hpp"
#include "client/carts/Warp.hpp"

namespace talvora::playthrough {
namespace {

constexpr const char* OnTheMap = "player grown\n  neighbours quiet\ntravel Mossy_Hollow\nwait 6\n";
constexpr Vec3 Start{125, 0, 125}, Island{325, 0, 285}, FarNorth{375, 0, 495};

void FindRoute(benchmark::State& state, Vec3 near) {
  const PlayedGame map(OnTheMap);
  const Vec3 target = World::current().service<NavMesh>().findNearest(near, 100).value();
  std::size_t legs = 0;
  for (auto _ : state) legs = Cart::Instance()->FindRoute(target).size();
  state.counters["legs"] = static_cast<double>(legs);
  state.counters["warps"] = static_cast<double>(Warp::FindAll(World::current()).size());
}
BENCHMARK_CAPTURE(FindRoute, ToTheIsland, Island)->Unit(benchmark::kMillisecond)->Iterations(50);
BENCHMARK_CAPTURE(FindRoute, AcrossTheMap, FarNorth)->Unit(benchmark::kMillisecond)->Iterations(50);

// Drives back and forth, so that the icons of objects appear and disappear.
void FrameOfDriving(benchmark::State& state) {
  PlayedGame map(OnTheMap);
  Cart& cart = *Cart::Instance();
  for (bool isOut = false; auto _ : state) {
    if (cart.GetState() == Cart::State::Idle) cart.Move((isOut = !isOut) ? FarNorth : Start);
    map.simulation.Frame();
  }
}
BENCHMARK(FrameOfDriving)->Unit(benchmark::kMillisecond)->Iterations(1000);

}  // namespace
}  // namespace talvora::playthrough
