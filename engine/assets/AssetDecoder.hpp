#pragma once

#include <functional>
#include <string>
#include <typeindex>

#include "engine/assets/AssetKind.hpp"
#include "engine/base/Asset.hpp"

namespace talvora {

class Bundle;

// Finds an asset by its type and its path, or the end of the path. Returns an empty Asset if not found.
using AssetFinder = std::function<Asset(std::type_index type, const std::string& path)>;

AssetKind kindOf(std::type_index type);

// Creates an asset from its stored form. Sprites load their picture from `bundle`. Materials and templates find the
// assets that they refer to with `find`. Throws std::runtime_error if the data is damaged.
Asset decodeAsset(Bundle& bundle, AssetKind kind, const std::string& name, const AssetFile& file,
                  const AssetFinder& find);

class Sprite;
// Returns a sprite in its stored form: the picture's name, the region and the border.
std::string encodeSprite(const std::string& pictureName, const Sprite& sprite);

}  // namespace talvora
