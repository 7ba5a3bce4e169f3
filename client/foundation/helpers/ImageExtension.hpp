#pragma once

#include <string>

namespace talvora {

class Image;

namespace ImageExtension {

// Shows a sprite by its name. The image is hidden until the sprite is loaded. An empty name changes nothing; an unknown
// one leaves the image without a sprite.
void ChangeSprite(Image& image, const std::string& spriteName, bool setNativeSize);

}  // namespace ImageExtension

}  // namespace talvora
