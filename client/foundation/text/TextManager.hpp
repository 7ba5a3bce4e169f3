#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>

#include "client/foundation/Singleton.hpp"

namespace talvora {

// All texts that the player sees, by key, in the current language. Fill in placeholders with formatText:
//   formatText(TextManager::Instance().GetText("REMAIN_TIME_HOURS"), hours, minutes)
class TextManager : public Singleton<TextManager> {
 public:
  enum class Language : std::int32_t { Kor, Eng, Jpn, Twn, Tha, Max };

  // LanguageKey returns the text key of the language's name. Nation returns the code that the server uses for the
  // language.
  static std::string_view LanguageKey(Language language);
  static std::string_view Nation(Language language);
  static std::string_view Code(Language language);  // such as "ja" or "zh-TW"

  Language CurrentLanguage() const { return language_; }  // Max before Init
  std::string_view CurrentNation() const { return Nation(language_); }

  // Sets the language and removes all texts. Call LoadText next.
  void Init(Language language);
  void Free() { textsByKey_.clear(); }
  // Adds the texts of a table, such as "Data/Text", and replaces existing ones.
  void LoadText(std::string_view path);

  // Reloads all texts, then notifies the widgets and the server.
  void ChangeLanguage(Language language);
  // Does nothing if no language belongs to the nation.
  void ChangeNation(std::string_view nation);

  // Returns the key itself if there is no such text.
  std::string GetText(std::string_view key) const;
  bool IsTextExist(std::string_view key) const { return Find(key) != nullptr; }
  bool IsFormatText(std::string_view key) const;

  // Returns the path of a table's texts in the current language: "Data/TextKor" for "Data/Text".
  std::string LocalisedPath(std::string_view path) const;

  // Emitted after the new texts are loaded.
  Signal<> OnChangeLanguage;
  // Emitted with the new language's nation code, which NetworkManager sends to the server.
  Signal<const std::string&> OnRequestSetNation;

 private:
  struct TextData {
    std::string Text;
    bool IsFormat = false;  // contains placeholders such as {0}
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
