#include "client/foundation/helpers/ImageExtension.hpp"

#include <cstdint>
#include <unordered_map>

#include "client/foundation/assets/AssetManager.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {
namespace {

// An image in a recycled row may be asked for the next sprite before the last one is loaded: only the latest counts.
struct SpriteRequests {
  std::unordered_map<Handle, std::uint64_t> latest;
  std::uint64_t last = 0;
};

}  // namespace

void ImageExtension::ChangeSprite(Image& image, const std::string& spriteName, bool setNativeSize) {
  if (spriteName.empty()) return;
  image.setEnabled(false);
  SpriteRequests& requests = image.world().service<SpriteRequests>();
  const std::uint64_t request = requests.latest[image.handle()] = ++requests.last;
  const auto show = [&requests, request, handle = image.handle(), shown = Ref<Image>(image), setNativeSize](
                        const std::string&, const Sprite& sprite) {
    const auto latest = requests.latest.find(handle);
    if (latest == requests.latest.end() || latest->second != request) return;
    requests.latest.erase(latest);
    if (!shown) return;
    shown->setSprite(sprite);
    shown->setEnabled(true);
    if (sprite && setNativeSize) shown->setNativeSize();
  };
  AssetManager::Instance().LoadSprite(spriteName, {NoOwner, show});
}

}  // namespace talvora
