#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Format.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

class Text;

// Keeps the text widget of its object in the player's language.
class MultiLanguageText : public Component {
 public:
  std::string TextKey;

  // Shows the text again, with the values that it was last given.
  void RefreshText();
  // Shows the text with these values in its places.
  void Refresh(std::vector<FormatValue> list = {});
  // Shows another text. A key that no table has changes nothing.
  void Change(std::string_view textKey, std::vector<FormatValue> list = {});
  void OnChangeLanguage() { RefreshText(); }

  void onEnabled() override;
  void onDisabled() override;

 private:
  std::vector<FormatValue> list_;

  DESCRIBE(FIELDS(TextKey))
};

}  // namespace talvora
