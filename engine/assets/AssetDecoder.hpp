#pragma once

#include <string>

#include "engine/assets/AssetKind.hpp"
#include "engine/base/Asset.hpp"

namespace talvora {

class Bundle;

// Makes the object of one stored asset. What it refers to (a sprite's picture, a template's models) comes from the
// same bundle. Throws std::runtime_error for damaged data.
Asset decodeAsset(Bundle& bundle, AssetKind kind, const std::string& name, std::string bytes);

}  // namespace talvora
