/*
 * Loads a sprite by name through the asset manager, and shows it in an image from the load
 * callback.
 */
#include "client/foundation/helpers/ImageExtension.hpp"

#include "client/foundation/assets/AssetManager.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

void ImageExtension::ChangeSprite(Image& image, const std::string& spriteName, bool setNativeSize) {
  if (spriteName.empty()) return;
  const auto show = [&](const std::string&, const Sprite& sprite) {
    image.setSprite(sprite);
    image.setEnabled(true);
    // Without a sprite there is no native size, so the image keeps its current one.
    if (sprite && setNativeSize) image.setNativeSize();
  };
  AssetManager::Instance().LoadSprite(spriteName, {NoOwner, show});
}

}  // namespace talvora
