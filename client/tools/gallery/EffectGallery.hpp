#pragma once

#include <filesystem>

namespace talvora {

class App;

// Scenes in which effects are looked at; their sources lie in content/assets/Tools.
namespace EffectGallery {

enum class Room { EffectGallery, FlatShadows, LampShadows };

// Loads the scene in place of the present one. False, and nothing happens, in the game that players run.
bool Open(Room room);

// For programs without servers: steps the game until it has the bundles and sounds of this packed content. Throws
// where they can't be loaded.
void LoadContent(App& app, const std::filesystem::path& content);

}  // namespace EffectGallery

}  // namespace talvora
