#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The banner with the server's notices, over the village and the maps. NoticeSchedule decides when a notice is shown.
class UIInGameNotice : public Screen<UIInGameNotice> {
 public:
  static constexpr ScreenPolicy Policy{.IsPartOfDisplay = true};

  void onUpdate() override;

 private:
  void OnShown() override;
  void ShowMessage();

  Ref<Object> ImageBack;
  Ref<Text> TextNotice;
  float secondsWithoutWindow_ = 0;

  DESCRIBE(FIELDS(ImageBack, TextNotice))
};

}  // namespace talvora
