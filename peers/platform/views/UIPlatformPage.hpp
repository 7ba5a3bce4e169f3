#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Text.hpp"
#include "peers/platform/LocalPlatform.hpp"

namespace talvora {

// The platform's web browser. Shows only a page's title and text.
class UIPlatformPage : public Screen<UIPlatformPage, Layer::Debug> {
 public:
  static void Show(LocalPlatform::Page page);

 private:
  Routine Load(std::string url, std::string title);
  void OnClickClose() { CloseAndAnswer(closed_); }

  Ref<Text> TextTitle, TextPage;
  Answer<> closed_{*this};

  DESCRIBE(FIELDS(TextTitle, TextPage), OPERATIONS(OnClickClose))
};

}  // namespace talvora
