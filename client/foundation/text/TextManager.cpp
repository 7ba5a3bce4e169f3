/*
 * Holds the texts of the current language and drives the change to another one. LoadText joins a
 * table's key file with its localised value file by index and stores the result in textsByKey_,
 * which all lookups read through Find. ChangeLanguage sets the language, loads the tables and then
 * informs the text widgets, the images and the server, in that order.
 */
#include "client/foundation/text/TextManager.hpp"

#include <algorithm>
#include <array>
#include <nlohmann/json.hpp>

#include "client/foundation/GameConst.hpp"
#include "client/foundation/assets/JsonAsset.hpp"
#include "client/foundation/helpers/Utils.hpp"
#include "client/foundation/text/TextImageManager.hpp"
#include "engine/app/App.hpp"
#include "engine/base/EnumNames.hpp"
#include "engine/platform/Preferences.hpp"
#include "engine/visual/text/Font.hpp"

namespace talvora {
namespace {

// The three tables are indexed by Language, with a last element for Max, so a new language needs
// an entry at the same position in each. A value outside the tables makes at() throw.
constexpr std::array<std::string_view, 6> LanguageKeys{"LANGUAGE_KOR", "LANGUAGE_ENG", "LANGUAGE_JPN",
                                                       "LANGUAGE_TWN", "LANGUAGE_THA", ""};
constexpr std::array<std::string_view, 6> Nations{"KOR", "ENG", "JPN", "TWN", "THA", ""};
constexpr std::array<std::string_view, 6> Codes{"ko", "en", "ja", "zh-TW", "th", ""};

}  // namespace

std::string_view TextManager::LanguageKey(Language language) {
  return LanguageKeys.at(static_cast<std::size_t>(language));
}

std::string_view TextManager::Nation(Language language) { return Nations.at(static_cast<std::size_t>(language)); }

std::string_view TextManager::Code(Language language) { return Codes.at(static_cast<std::size_t>(language)); }

void TextManager::Init(Language language) {
  SetLanguage(language);
  textsByKey_.clear();
}

void TextManager::SetLanguage(Language language) {
  language_ = language;
  Font::standard().setLanguage(Code(language));
  App::current().preferences().setIntegerAndSave(GameConst::KeyLanguage, static_cast<std::int64_t>(language));
}

// Keys and values are in two files, in the same order.
void TextManager::LoadText(std::string_view path) {
  const auto keys = LoadJsonAsset(path);
  const auto values = LoadJsonAsset(LocalisedPath(path));
  if (!keys.is_array() || !values.is_array()) return;
  // If the files differ in length, the surplus entries are ignored. Invalid entries are skipped
  // without shifting the others.
  for (std::size_t i = 0; i < std::min(keys.size(), values.size()); ++i) {
    if (!keys[i].is_string() || keys[i] == "" || !values[i].is_object()) continue;
    const auto text = values[i].find("Text");
    const auto isFormat = values[i].find("IsFormat");
    if (text == values[i].end() || !text->is_string()) continue;
    textsByKey_[keys[i].get<std::string>()] = {std::string(Utils::Trim(text->get_ref<const std::string&>())),
                                               isFormat != values[i].end() && *isFormat == true};
  }
}

std::string TextManager::LocalisedPath(std::string_view path) const {
  return std::string(path) + std::string(EnumNames<Language>[static_cast<std::size_t>(language_)]);
}

void TextManager::ChangeLanguage(Language language) {
  // Must come first, because LoadText builds its paths from language_.
  SetLanguage(language);
  LoadText("DefaultText/DefaultText");
  // Loaded second, so its text wins if both tables have the same key. Nothing is cleared before,
  // so a key that the new tables lack keeps its previous text.
  LoadText("Data/Text");
  OnChangeLanguage();
  TextImageManager::Instance().ChangeLanguage();
  OnRequestSetNation(std::string(Nation(language)));
}

void TextManager::ChangeNation(std::string_view nation) {
  const auto found = std::ranges::find(Nations, nation);
  if (nation.empty() || found == Nations.end()) return;
  // The position in Nations is the Language value: "JPN" is at index 2, which is Language::Jpn.
  ChangeLanguage(static_cast<Language>(found - Nations.begin()));
}

// The result points into textsByKey_ and becomes invalid when the entry is removed, for example by
// Init or Free.
const TextManager::TextData* TextManager::Find(std::string_view key) const {
  const auto found = textsByKey_.find(key);
  return found == textsByKey_.end() ? nullptr : &found->second;
}

std::string TextManager::GetText(std::string_view key) const {
  const TextData* text = Find(key);
  return text ? text->Text : std::string(key);
}

bool TextManager::IsFormatText(std::string_view key) const {
  const TextData* text = Find(key);
  return text && text->IsFormat;
}

}  // namespace talvora
