#pragma once

#include <string>

namespace talvora {

class Image;

namespace ImageExtension {

// Shows a sprite by its name, also on an image that was switched off. An empty name changes nothing; an unknown one
// leaves the image without a sprite.
void ChangeSprite(Image& image, const std::string& spriteName, bool setNativeSize);

}  // namespace ImageExtension

}  // namespace talvora
