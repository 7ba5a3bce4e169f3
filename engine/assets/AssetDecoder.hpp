#pragma once

#include <functional>
#include <string>
#include <typeindex>

#include "engine/assets/AssetKind.hpp"
#include "engine/base/Asset.hpp"

namespace talvora {

class Bundle;

// Finds an asset of a type by its path, or by the end of it; none where there is no such asset.
using AssetFinder = std::function<Asset(std::type_index type, const std::string& path)>;

AssetKind kindOf(std::type_index type);

// Makes the object of one stored asset. A sprite takes its picture from the same bundle; what a template names comes
// from the finder. Throws std::runtime_error for damaged data.
Asset decodeAsset(Bundle& bundle, AssetKind kind, const std::string& name, const AssetFile& file,
                  const AssetFinder& find);

// How a sprite is stored: the name of its picture, its region and its border.
class Sprite;
std::string encodeSprite(const std::string& pictureName, const Sprite& sprite);

}  // namespace talvora
