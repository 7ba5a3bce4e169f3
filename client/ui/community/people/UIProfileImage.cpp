#include "client/ui/community/people/UIProfileImage.hpp"

#include "client/foundation/assets/WebTextureCache.hpp"
#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"

namespace talvora {

void UIProfileImage::SetUserId(std::int64_t userId) {
  userId_ = userId;
  if (const TexturePtr texture = WebTextureCache::Instance().GetTexture(userId))
    SetTexture(texture);
  else
    SetProfileImage();
}

void UIProfileImage::OnShown() {
  Listen(WebTextureCache::Instance().OnUpdateMemberNoTexture2D, &UIProfileImage::OnUpdateMemberNoTexture2D);
  SetUserId(userId_);
}

// `texture` is null if the download has failed.
void UIProfileImage::OnUpdateMemberNoTexture2D(std::int64_t userId, const TexturePtr& texture) {
  if (userId == userId_ && texture) SetTexture(texture);
}

void UIProfileImage::SetTexture(const TexturePtr& texture) {
  ImageProfile->object().setActive(false);
  RawImageProfile->object().setActive(true);
  RawImageProfile->setSprite(Sprite(texture));
}

void UIProfileImage::SetProfileImage() {
  ImageProfile->object().setActive(true);
  RawImageProfile->object().setActive(false);
  ImageExtension::ChangeSprite(*ImageProfile, DungeonRows().IsNpcFriend(userId_) ? "Mail_Native" : "Pig", false);
}

void ShowPlayerIcon(Image& image, std::int32_t iconId) {
  const auto icon = PlayerRows().GetPlayerIcon(iconId);
  image.object().setActive(icon != nullptr);
  if (icon) ImageExtension::ChangeSprite(image, icon->IconName, false);
}

}  // namespace talvora
