/*
 * Defines two scenes that fill a SoundAdditive component from the same list of clip names. They
 * differ in the function that finds a sound: one asks the built-in resources, the other
 * AssetManager. Clips without a sound are skipped, so either scene may cover just a part of the
 * list.
 */
#include "client/foundation/SoundScenes.hpp"

#include <functional>
#include <string>

#include "client/foundation/AssetManager.hpp"
#include "client/foundation/SoundAdditive.hpp"
#include "client/foundation/SoundManager.hpp"
#include "engine/app/App.hpp"
#include "engine/assets/Assets.hpp"
#include "engine/audio/Sound.hpp"

namespace talvora {
namespace {

constexpr int EffectChannels = 3;

using FindSound = std::function<std::shared_ptr<Sound>(const std::string& path)>;

// Every clip that there is a sound for.
void addSounds(World& world, const FindSound& find) {
  Object& object = world.create("Sounds");
  // Inactive until the lists are filled, so that the component's onCreated doesn't see them empty.
  object.setActive(false);
  auto& sounds = object.add<SoundAdditive>();
  for (std::size_t i = 1; i < static_cast<std::size_t>(SoundClip::Max); ++i) {
    const std::string name(EnumNames<SoundClip>[i]);
    const bool isBgm = name.starts_with("Bgm");
    const auto sound = find((isBgm ? "Sounds/Bgm/" : "Sounds/Effect/") + name);
    // A sound and its channel number are pushed together, so the same index fits both lists;
    // skipping before either push keeps them aligned.
    if (!sound) continue;
    (isBgm ? sounds.BGM : sounds.Effect).push_back(sound);
    (isBgm ? sounds.BGMChannel : sounds.EffectChannel).push_back(isBgm ? 1 : EffectChannels);
  }
  object.setActive(true);
}

}  // namespace

void DefineSoundScenes(World& world) {
  world.defineScene("SoundDefault", [](World& scene) {
    scene.create("SoundManager").add<SoundManager>();
    addSounds(scene, [](const std::string& path) { return App::current().assets().resource<Sound>(path); });
  });
  world.defineScene("SoundAdditive", [](World& scene) {
    addSounds(scene, [](const std::string& path) { return AssetManager::Instance().LoadAsset<Sound>(path); });
  });
}

}  // namespace talvora
