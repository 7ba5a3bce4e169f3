/*
 * Maps image keys to sprite names through two lists that share their indices: keys_, which is the
 * same for all languages, and spriteNames_, which is loaded for the current one. A key is first
 * turned into its position, and the position then selects the sprite name.
 */
#include "client/foundation/text/TextImageManager.hpp"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "client/foundation/assets/JsonAsset.hpp"
#include "client/foundation/text/TextManager.hpp"

namespace talvora {
namespace {

constexpr std::string_view TablePath = "Data/TextImage";

// Reads a list of names. Elements that aren't strings become empty, so that the indices still match.
std::vector<std::string> LoadNames(std::string_view path) {
  std::vector<std::string> names;
  for (const auto& name : LoadJsonAsset(path)) names.push_back(name.is_string() ? name.get<std::string>() : "");
  return names;
}

}  // namespace

void TextImageManager::Init() {
  keys_ = LoadNames(TablePath);
  LoadTextImageValue();
}

void TextImageManager::Free() {
  keys_.clear();
  spriteNames_.clear();
}

void TextImageManager::ChangeLanguage() {
  // The names must be loaded before the signal, because the widgets read them in their handlers.
  LoadTextImageValue();
  OnChangeLanguage();
}

void TextImageManager::LoadTextImageValue() {
  spriteNames_ = LoadNames(TextManager::Instance().LocalisedPath(TablePath));
}

TEXTIMAGE TextImageManager::Position(std::string_view key) const {
  const auto found = std::ranges::find(keys_, key);
  // An empty key counts as missing, although LoadNames can store empty names for invalid elements.
  return key.empty() || found == keys_.end() ? TEXTIMAGE::None : static_cast<TEXTIMAGE>(found - keys_.begin());
}

std::string TextImageManager::GetTextImageKeyFromEnum(TEXTIMAGE textImage) const {
  // None is -1, which becomes the largest size_t, so one comparison rejects it together with
  // positions past the end.
  const auto position = static_cast<std::size_t>(textImage);
  return position < keys_.size() ? keys_[position] : "";
}

bool TextImageManager::IsTextImageExist(TEXTIMAGE textImage) const {
  return static_cast<std::size_t>(textImage) < std::min(keys_.size(), spriteNames_.size());
}

std::string TextImageManager::GetTextImage(TEXTIMAGE textImage) const {
  const auto position = static_cast<std::size_t>(textImage);
  return position < spriteNames_.size() ? spriteNames_[position] : "";
}

}  // namespace talvora
