/*
 * Loads the bundle list, then the bundles, then the sounds, and waits for each before starting the
 * next. The bundles come from the build folder through a file address. Nothing else runs the app's
 * loop meanwhile, so the waiting itself steps the app.
 */
#include "tests/support/packed/PackedContent.hpp"

#include <stdexcept>

#include "client/foundation/assets/AssetManager.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "engine/app/App.hpp"
#include "tests/support/TestPaths.hpp"

namespace talvora {

void LoadPackedContent(App& app) {
  AssetManager& assets = AssetManager::Instance();
  const auto waitWhile = [&](auto isBusy) {
    // An error also ends the loop, so a failed load throws below instead of being waited for
    // forever.
    while (isBusy() && assets.error == Error::None) {
      app.mainQueue().waitFor(std::chrono::milliseconds(10));
      app.step(0.01f);
    }
    if (assets.error != Error::None) throw std::runtime_error("the packed bundles can't be loaded");
  };
  assets.SetBundleServer(
      {.address = "file://" + (TestPaths::PackedContent() / "bundles").string(), .versionFolder = false});
  const RoutineHandle listing = start(assets, assets.LoadBundleInfo());
  waitWhile([&] { return listing.running(); });
  assets.LoadBundle([] {});
  waitWhile([&] { return !assets.isDone; });
  const auto sounds = SoundManager::Instance().LoadAdditive([] {});
  waitWhile([&] { return !sounds->finished; });
}

}  // namespace talvora
