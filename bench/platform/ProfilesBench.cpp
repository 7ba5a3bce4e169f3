#include <benchmark/benchmark.h>

#include <numeric>

#include "client/foundation/assets/WebTextureCache.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "engine/app/App.hpp"
#include "peers/host/Peers.hpp"
#include "peers/platform/LocalPlatform.hpp"
#include "tests/support/TestFolder.hpp"

namespace talvora {
namespace {

// Measures the time from requesting the profiles of a ranking with a hundred rows until the last picture has loaded.
void LoadRankingProfiles(benchmark::State& state) {
  const Peers peers;
  const TestFolder folder;
  AppSettings settings;
  settings.folders = Folders::below(folder.path);
  App app(std::move(settings));
  KivoNativeBridge::Instance().Connect(
      std::make_unique<LocalPlatform>(app, LocalPlatformSettings{.GameServerUrl = peers.GameUrl()}));
  KIVOControlManager& platform = KIVOControlManager::Instance();
  platform.Login(KIVOOAuthProviderType::Guest, {});
  while (!platform.IsLoggedIn()) app.step(0.016f);

  std::vector<std::int64_t> members(100, 1000);
  for (auto _ : state) {
    std::iota(members.begin(), members.end(), members.back() + 1);  // new ids, which aren't cached
    platform.LoadProfile(members);
    for (const std::int64_t member : members) {
      while (!WebTextureCache::Instance().GetTexture(member)) {
        app.mainQueue().waitFor(std::chrono::milliseconds(1));
        app.step(0.016f);
      }
    }
  }
}
BENCHMARK(LoadRankingProfiles)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace talvora
