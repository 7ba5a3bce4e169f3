#pragma once

#include "client/ui/community/news/NoticePopupManager.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows a notice: a picture from the web, which opens a link when tapped, and a check box that hides the notice for the
// rest of the day.
class UINoticePopup : public Screen<UINoticePopup, Layer::Popup> {
 public:
  static constexpr std::string_view Path = "UI/Community/";
  static UIShow DefaultShow() { return {.dim = UIDimType::Full}; }

  void Init(const NoticePopupManager::Notice& notice);
  void onUpdate() override;

 private:
  Routine LoadImage();
  Routine CloseAfterDelay();
  void OnClickLink();
  void OnClickCheck();
  void OnClickClose() { Close(); }

  Ref<Image> NoticeImage;
  Ref<Object> CheckMark;
  Ref<Text> RemainTimeText;
  NoticePopupManager::Notice notice_;

  DESCRIBE(FIELDS(NoticeImage, CheckMark, RemainTimeText), OPERATIONS(OnClickLink, OnClickCheck, OnClickClose))
};

}  // namespace talvora
