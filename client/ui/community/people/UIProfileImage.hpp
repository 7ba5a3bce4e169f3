#pragma once

#include <cstdint>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

// A player's picture from his profile; a portrait of the game until that has come. Template: UI/Parts/People/Portrait.
class UIProfileImage : public ScreenPart {
 public:
  std::int64_t UserId() const { return userId_; }
  void SetUserId(std::int64_t userId);

 private:
  void OnShown() override;
  void OnUpdateMemberNoTexture2D(std::int64_t userId, const TexturePtr& texture);
  void SetTexture(const TexturePtr& texture);
  void SetProfileImage();

  Ref<Image> RawImageProfile, ImageProfile;
  std::int64_t userId_ = 0;

  DESCRIBE(FIELDS(RawImageProfile, ImageProfile))
};

// The icon that a player wears beside his name. The image is hidden for an id that the table hasn't got.
void ShowPlayerIcon(Image& image, std::int32_t iconId);

}  // namespace talvora
