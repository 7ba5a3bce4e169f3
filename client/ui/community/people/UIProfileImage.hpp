#pragma once

#include <cstdint>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

// A player's profile picture, with a portrait from the game as placeholder until it is downloaded. The template is
// UI/Parts/People/Portrait.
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

// Shows the icon that a player has chosen. Hides the image if the table has no such icon.
void ShowPlayerIcon(Image& image, std::int32_t iconId);

}  // namespace talvora
