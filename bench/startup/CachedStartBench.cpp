// From nothing to the loaded player, for one who has played before: everything but his state is on the device. Without
// drawing, and as fast as the machine can.
#include <benchmark/benchmark.h>

#include "apps/playthrough/runner/Entering.hpp"
#include "tests/support/Places.hpp"
#include "tests/support/TestFolder.hpp"

namespace talvora::playthrough {
namespace {

void CachedStart(benchmark::State& state) {
  const TestFolder scratch;
  Stage stage({.World = Places::World(), .Content = Places::PackedContent(), .Scratch = scratch.path});
  EnterGame(stage);
  for (auto _ : state) {
    stage.InHand().Quit();
    stage.InHand().Start(stage.Servers());
    EnterGame(stage);
  }
}
BENCHMARK(CachedStart)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace talvora::playthrough
