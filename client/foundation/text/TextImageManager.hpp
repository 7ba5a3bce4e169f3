#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/foundation/Singleton.hpp"

namespace talvora {

// Images that carry words, by their position in the table.
enum class TEXTIMAGE : std::int32_t { None = -1, TEST = 0, MAX = 1 };

// The sprite names of images that carry words, in the current language.
class TextImageManager : public Singleton<TextImageManager> {
 public:
  void Init();
  void Free();
  // TextManager calls it once its own language has changed.
  void ChangeLanguage();

  std::string GetTextImageKeyFromEnum(TEXTIMAGE textImage) const;
  bool IsTextImageExist(TEXTIMAGE textImage) const;
  bool IsTextImageExist(std::string_view key) const { return IsTextImageExist(Position(key)); }
  // Empty for an unknown image.
  std::string GetTextImage(TEXTIMAGE textImage) const;
  std::string GetTextImage(std::string_view key) const { return GetTextImage(Position(key)); }

  Signal<> OnChangeLanguage;

 private:
  TEXTIMAGE Position(std::string_view key) const;
  void LoadTextImageValue();

  std::vector<std::string> keys_, spriteNames_;
};

}  // namespace talvora
