#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/widgets/ButtonExtension.hpp"
#include "engine/ui/widgets/Text.hpp"
#include "peers/platform/LocalPlatform.hpp"

namespace talvora {

// Shows the platform's questions and notices, such as the payment prompt. Covers the whole game, including the loading
// indicator.
class UIPlatformDialog : public Screen<UIPlatformDialog, Layer::Debug> {
 public:
  static void Show(const LocalPlatform::Dialog& dialog, std::function<void(bool yes)> onAnswer);

 private:
  void OnClickYes() { CloseAndAnswer(answer_, true); }
  void OnClickNo() { CloseAndAnswer(answer_, false); }

  Ref<Text> TextTitle, TextMessage, TextYes;
  Ref<ButtonExtension> ButtonYes, ButtonNo;
  Answer<bool> answer_{*this, false};

  DESCRIBE(FIELDS(TextTitle, TextMessage, TextYes, ButtonYes, ButtonNo), OPERATIONS(OnClickYes, OnClickNo))
};

}  // namespace talvora
