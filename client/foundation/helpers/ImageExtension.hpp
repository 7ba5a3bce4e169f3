#pragma once

#include <string>

namespace talvora {

class Image;

namespace ImageExtension {

// Shows a sprite by name, and enables the image. An empty name changes nothing, an unknown name clears the sprite.
void ChangeSprite(Image& image, const std::string& spriteName, bool setNativeSize);

}  // namespace ImageExtension

}  // namespace talvora
