#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>

#include "client/foundation/Singleton.hpp"

namespace talvora {

// All texts that the player sees, by key, in the current language. Fill the places of a format text with formatText:
//   formatText(TextManager::Instance().GetText("REMAIN_TIME_HOURS"), hours, minutes)
class TextManager : public Singleton<TextManager> {
 public:
  enum class Language : std::int32_t { Kor, Eng, Jpn, Twn, Tha, Max };

  // The key of the language's own name, and the nation that the server knows it by.
  static std::string_view LanguageKey(Language language);
  static std::string_view Nation(Language language);
  static std::string_view Code(Language language);  // such as "ja" or "zh-TW"

  Language CurrentLanguage() const { return language_; }  // Max before Init
  std::string_view CurrentNation() const { return Nation(language_); }

  // Sets the language and drops all texts. Load them next.
  void Init(Language language);
  void Free() { textsByKey_.clear(); }
  // Adds or replaces the texts of the table at an asset path, such as "Data/Text".
  void LoadText(std::string_view path);

  // Loads all texts anew and tells everyone who shows some, and the server.
  void ChangeLanguage(Language language);
  // Does nothing for a nation without a language of its own.
  void ChangeNation(std::string_view nation);

  // The key itself where no table has it.
  std::string GetText(std::string_view key) const;
  bool IsTextExist(std::string_view key) const { return Find(key) != nullptr; }
  bool IsFormatText(std::string_view key) const;

  // Where the current language's part of a table lies: "Data/Text" gives "Data/TextKor".
  std::string LocalisedPath(std::string_view path) const;

  // The new texts are loaded.
  Signal<> OnChangeLanguage;
  // The server wants to know the player's nation; the transport connects.
  Signal<const std::string&> OnRequestSetNation;

 private:
  struct TextData {
    std::string Text;
    bool IsFormat = false;  // has places such as {0} to fill
  };
  struct Hash : std::hash<std::string_view> {
    using is_transparent = void;
  };

  const TextData* Find(std::string_view key) const;
  void SetLanguage(Language language);

  Language language_ = Language::Max;
  std::unordered_map<std::string, TextData, Hash, std::equal_to<>> textsByKey_;
};

inline std::string TextOf(std::string_view key) { return TextManager::Instance().GetText(key); }

}  // namespace talvora
