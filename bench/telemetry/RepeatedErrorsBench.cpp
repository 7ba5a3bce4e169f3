#include <benchmark/benchmark.h>

#include <cstdio>

#include "client/sdk/device/GameSettings.hpp"
#include "client/telemetry/logs/Skelda.hpp"
#include "engine/app/App.hpp"
#include "tests/support/TestFolder.hpp"

namespace talvora {
namespace {

// Measures how fast repeated errors are recognised, such as those of a hook that fails in every frame.
void LogRepeatedErrors(benchmark::State& state) {
  if (!std::freopen("/dev/null", "w", stderr)) return state.SkipWithError("the log can't be silenced");
  const TestFolder folder;
  AppSettings settings;
  settings.folders = Folders::below(folder.path);
  settings.network = std::make_shared<SetNetwork>(false);
  App app(std::move(settings));
  GameSettings::Instance().Read("telemetry-log-server 127.0.0.1");
  Skelda::Initialize();
  for (auto _ : state) {
    for (int i = 0; i < 10'000; ++i) Log::error("the same again");
    app.step(0.02f);
  }
}
BENCHMARK(LogRepeatedErrors)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace talvora
