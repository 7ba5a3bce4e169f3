// From nothing to the loaded player, for one who has played before: everything but his state is on the device. Without
// drawing, and as fast as the machine can.
#include <benchmark/benchmark.h>

#include "client/sdk/device/GameSettings.hpp"
#include "client/startup/StartGame.hpp"
#include "engine/app/App.hpp"
#include "engine/app/Script.hpp"
#include "peers/host/Peers.hpp"
#include "peers/platform/views/ConnectLocalPlatform.hpp"
#include "tests/support/Places.hpp"
#include "tests/support/TestFolder.hpp"

namespace talvora {
namespace {

bool Play(const Peers& peers, const Path& home, const std::string& script) {
  AppSettings settings;
  settings.folders = Folders::below(home);
  settings.builtInAssets = Path(Places::PackedContent().string()) / "resources.bundle";
  settings.network = std::make_shared<SetNetwork>();
  App app(std::move(settings));
  GameSettings::Instance().BundleServerUrl = peers.BundleUrl();
  ConnectLocalPlatform(app, {.GameServerUrl = peers.GameUrl()});
  StartGame(app);
  return Script(script).run(app, home);
}

void CachedStart(benchmark::State& state) {
  const TestFolder home;
  const Peers peers({.World = Places::World().string(), .Content = Places::PackedContent().string()});
  const std::string firstStart = Files().read(Places::Sources() / "content/scripts/first-start.txt").value_or("");
  if (!Play(peers, home.path, firstStart)) return state.SkipWithError("the first start fails");
  for (auto _ : state) {
    if (!Play(peers, home.path, "until UIPlayerOverview")) return state.SkipWithError("a start fails");
  }
}
BENCHMARK(CachedStart)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace talvora
