#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/foundation/Singleton.hpp"

namespace talvora {

// Images that contain text, by their index in the table.
enum class TEXTIMAGE : std::int32_t { None = -1, TEST = 0, MAX = 1 };

// Returns the sprite names of images that contain text, in the current language.
class TextImageManager : public Singleton<TextImageManager> {
 public:
  void Init();
  void Free();
  // Called by TextManager when the language changes.
  void ChangeLanguage();

  std::string GetTextImageKeyFromEnum(TEXTIMAGE textImage) const;
  bool IsTextImageExist(TEXTIMAGE textImage) const;
  bool IsTextImageExist(std::string_view key) const { return IsTextImageExist(Position(key)); }
  // Empty if there is no such image.
  std::string GetTextImage(TEXTIMAGE textImage) const;
  std::string GetTextImage(std::string_view key) const { return GetTextImage(Position(key)); }

  Signal<> OnChangeLanguage;

 private:
  TEXTIMAGE Position(std::string_view key) const;
  void LoadTextImageValue();

  std::vector<std::string> keys_, spriteNames_;
};

}  // namespace talvora
