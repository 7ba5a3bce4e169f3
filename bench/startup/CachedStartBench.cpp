// From nothing to the loaded player, for one who has played before: everything but his state is on the device. Without
// drawing, and as fast as the machine can.
#include <benchmark/benchmark.h>

#include "client/startup/GameSettings.hpp"
#include "client/startup/StartGame.hpp"
#include "engine/app/App.hpp"
#include "engine/app/Script.hpp"
#include "peers/Peers.hpp"
#include "peers/platform/views/ConnectLocalPlatform.hpp"
#include "tests/TestFolder.hpp"

namespace talvora {
namespace {

bool Play(const Peers& peers, const Path& home, const std::string& script) {
  AppSettings settings;
  settings.folders = Folders::below(home);
  settings.builtInAssets = Path(TALVORA_CONTENT) / "resources.bundle";
  settings.network = std::make_shared<SetNetwork>();
  App app(std::move(settings));
  GameSettings::Instance().BundleServerUrl = peers.BundleUrl();
  ConnectLocalPlatform(app, {.GameServerUrl = peers.GameUrl()});
  StartGame(app);
  return Script(script).run(app, home);
}

void CachedStart(benchmark::State& state) {
  const TestFolder home;
  const Peers peers({.World = TALVORA_SOURCES "/content/world", .Content = TALVORA_CONTENT});
  const std::string firstStart = Files().read(Path(TALVORA_SOURCES "/content/scripts/first-start.txt")).value_or("");
  if (!Play(peers, home.path, firstStart)) return state.SkipWithError("the first start fails");
  for (auto _ : state) {
    if (!Play(peers, home.path, "until UIPlayerOverview")) return state.SkipWithError("a start fails");
  }
}
BENCHMARK(CachedStart)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace talvora
