#pragma once

#include <string>
#include <string_view>

#include "client/foundation/text/TextImageManager.hpp"

namespace talvora {

// Keeps the image widget of its object in the player's language.
class MultiLanguageTextImage : public Component {
 public:
  std::string TextImageKey;
  bool DoSetNativeSize = false;

  void Refresh();
  // An image that the table doesn't have changes nothing.
  void Change(TEXTIMAGE textImage);
  void Change(std::string_view textImageKey);
  void OnChangeLanguage() { Refresh(); }

  void onEnabled() override;
  void onDisabled() override;

  DESCRIBE(FIELDS(TextImageKey, DoSetNativeSize))
};

}  // namespace talvora
