// Measures the first map, without drawing, while piggies gather at 30 of its 200 resources.
#include <benchmark/benchmark.h>

#include "bench/PlayedGame.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/world/objects/CartCrew.hpp"
#include "client/world/objects/MapResources.hpp"
#include "client/world/objects/Piggy.hpp"

namespace talvora::playthrough {
namespace {

constexpr int Workers = 30;
constexpr Vec3 Start{125, 0, 125}, EasternWood{435, 0, 105};

struct AtWork : PlayedGame {
  AtWork() : PlayedGame("player grown\n  neighbours quiet\ntravel Mossy_Hollow\nwait 6\n") {
    // Set the state directly: no cart carries so many piggies, and the server would refuse them.
    const std::uint64_t now = Timer::GetUnixTime();
    // The base class has played the script by now, so the map has been entered. Taking the first
    // 30 requires at least that many resources.
    for (MapObjectResource* resource : std::span(MapResources::Instance().All()).first(Workers)) {
      // The work ends 3600 after it starts, so that the piggies are still gathering while the
      // frames are measured.
      resource->GameDataMap()->SetWorkInfo(MapObjectResource::Record::State::Collect, now, now + 3600, 1);
      resource->RefreshWorkingPiggy();
    }
    simulation.StartedDevice().Player().wait(2);
  }
};

void FrameOfDrivingPastWorkers(benchmark::State& state) {
  AtWork map;
  Cart& cart = *Cart::Instance();
  for (bool isOut = false; auto _ : state) {
    // Sends the cart on only when it is idle, so that it shuttles for as long as the frames last.
    // `isOut` flips before it is read: the first trip leads to the wood, the second back to the
    // start.
    if (cart.GetState() == Cart::State::Idle) cart.Move((isOut = !isOut) ? EasternWood : Start);
    map.simulation.Frame();
  }
  state.counters["piggies"] = static_cast<double>(World::current().findAll<Piggy>().size());
}
BENCHMARK(FrameOfDrivingPastWorkers)->Unit(benchmark::kMillisecond)->Iterations(1000);

void ShowIconsInSight(benchmark::State& state) {
  const AtWork map;
  CartCrew& crew = *CartCrew::Instance();
  // No frame runs in between, so time in the game stands still from call to call.
  for (auto _ : state) crew.ShowIconsInSight();
  state.counters["resources"] = static_cast<double>(MapResources::Instance().All().size());
}
BENCHMARK(ShowIconsInSight)->Unit(benchmark::kMicrosecond)->Iterations(10000);

}  // namespace
}  // namespace talvora::playthrough
