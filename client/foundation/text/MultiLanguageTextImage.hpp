#pragma once

#include <string>
#include <string_view>

#include "client/foundation/text/TextImageManager.hpp"

namespace talvora {

// Shows the image of `TextImageKey` in the player's language. The object must have an image widget.
class MultiLanguageTextImage : public Component {
 public:
  std::string TextImageKey;
  bool DoSetNativeSize = false;

  void Refresh();
  // Does nothing if the table has no such image.
  void Change(TEXTIMAGE textImage);
  void Change(std::string_view textImageKey);
  void OnChangeLanguage() { Refresh(); }

  void onEnabled() override;
  void onDisabled() override;

  DESCRIBE(FIELDS(TextImageKey, DoSetNativeSize))
};

}  // namespace talvora
