#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Format.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

class Text;

// Shows the text of `TextKey` in the player's language. The object must have a text widget.
class MultiLanguageText : public Component {
 public:
  std::string TextKey;

  // Updates the text, and keeps the current placeholder values.
  void RefreshText();
  // Shows the text with these values for its placeholders.
  void Refresh(std::vector<FormatValue> list = {});
  // Shows another text. Does nothing if there is no such key.
  void Change(std::string_view textKey, std::vector<FormatValue> list = {});
  void OnChangeLanguage() { RefreshText(); }

  void onEnabled() override;
  void onDisabled() override;

 private:
  std::vector<FormatValue> list_;

  DESCRIBE(FIELDS(TextKey))
};

}  // namespace talvora
