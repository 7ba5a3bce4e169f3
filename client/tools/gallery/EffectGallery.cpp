/*
 * Opens the gallery's scenes in development, and loads packed content from a local folder for
 * programs without servers. LoadContent works in strict order, finishing each step before the
 * next: server address, bundle list, bundles, sounds.
 */
#include "client/tools/gallery/EffectGallery.hpp"

#include <stdexcept>

#include "client/foundation/assets/AssetManager.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/sdk/device/GameSettings.hpp"
#include "engine/app/App.hpp"
#include "engine/app/Script.hpp"

namespace talvora {

bool EffectGallery::Open(Room room) {
  if (!GameSettings::Instance().IsDevelopment) return false;
  // The enum's names serve as scene names, and its values index them, so a renamed room needs a
  // renamed scene.
  World::current().loadScene(std::string(EnumNames<Room>[static_cast<std::size_t>(room)]));
  return true;
}

void EffectGallery::LoadContent(App& app, const std::filesystem::path& content) {
  AssetManager& assets = AssetManager::Instance();
  // An asset error ends the wait too, even if the work never reports its end.
  const auto waitWhile = [&](auto isBusy) {
    while (isBusy() && assets.error == Error::None) stepWithoutHurry(app);
    if (assets.error != Error::None)
      throw std::runtime_error("the bundles of " + content.string() + " can't be loaded");
  };
  assets.SetBundleServer(
      {.address = "file://" + std::filesystem::absolute(content / "bundles").string(), .versionFolder = false});
  const RoutineHandle listing = start(assets, assets.LoadBundleInfo());
  waitWhile([&] { return listing.running(); });
  assets.LoadBundle([] {});
  waitWhile([&] { return !assets.isDone; });
  const auto sounds = SoundManager::Instance().LoadAdditive([] {});
  waitWhile([&] { return !sounds->finished; });
}

}  // namespace talvora
