/*
 * Swaps an image's sprite by name and keeps the image hidden until the sprite arrives; an empty
 * name leaves it untouched.
 */
#include "client/foundation/ImageExtension.hpp"

#include "client/foundation/AssetManager.hpp"
#include "engine/ui/Image.hpp"

namespace talvora {

void ImageExtension::ChangeSprite(Image& image, const std::string& spriteName, bool setNativeSize) {
  if (spriteName.empty()) return;
  image.setEnabled(false);
  const auto show = [shown = Ref<Image>(image), setNativeSize](const std::string&, const Sprite& sprite) {
    if (!shown) return;
    shown->setSprite(sprite);
    // Enabled even when the sprite wasn't found, but then the size stays as it was.
    shown->setEnabled(true);
    if (sprite && setNativeSize) shown->setNativeSize();
  };
  AssetManager::Instance().LoadSprite(spriteName, show);
}

}  // namespace talvora
