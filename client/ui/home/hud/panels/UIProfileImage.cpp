/*
 * Shows the cached picture for one user id and asks the cache again whenever it reports an update,
 * so a picture that arrives late appears without another SetUserId.
 */
#include "client/ui/home/hud/panels/UIProfileImage.hpp"

#include "client/foundation/assets/WebTextureCache.hpp"

namespace talvora {

void UIProfileImage::SetUserId(std::int64_t userId) {
  userId_ = userId;
  Refresh();
}

void UIProfileImage::OnShown() {
  Listen(WebTextureCache::Instance().OnUpdateMemberNoTexture2D, &UIProfileImage::Refresh);
  Refresh();
}

void UIProfileImage::Refresh() {
  const TexturePtr texture = WebTextureCache::Instance().GetTexture(userId_);
  Picture->object().setActive(texture != nullptr);
  if (texture) Picture->setSprite(Sprite(texture));
}

}  // namespace talvora
