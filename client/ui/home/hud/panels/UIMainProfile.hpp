#pragma once

#include <string_view>

#include "client/ui/community/people/UIProfileImage.hpp"
#include "client/ui/home/hud/panels/SlideGroup.hpp"
#include "engine/ui/Layout.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows the name, level and icon of the village's owner. If that is the player, also shows the experience.
class UIMainProfile : public ScreenPart {
 public:
  Ref<UIProfileImage> ProfileImage;
  Ref<Object> ImageExp;  // experience flies to it

  void ShowPlayer();  // updates itself when the player's data changes
  void ShowFriend();  // shows the owner of the visited village
  void Show() { Slide->Show(); }
  void Hide();

 private:
  void OnShown() override;
  void Refresh();
  void ShowPerson(std::string_view name, std::int32_t level, std::int32_t iconId);

  Ref<SlideGroup> Slide;
  Ref<Object> Experience;
  Ref<HorizontalLayout> NameRow;
  Ref<Image> ImageFillExp, ImagePlayerIcon;
  Ref<Text> TextExp, TextLevel, TextNickName;
  bool isFriend_ = false;

  DESCRIBE(FIELDS(ProfileImage, ImageExp, Slide, Experience, NameRow, ImageFillExp, ImagePlayerIcon, TextExp, TextLevel,
                  TextNickName))
};

}  // namespace talvora
