/*
 * Reads lines of game texts, checks them and writes them as JSON. A file without a language in its
 * name defines keys with English and Korean texts. A file with a language adds translations, so it
 * must be read after the file that defines its keys. Both JSON outputs follow the order in which
 * keys were first added, so a position in one matches the same position in the other.
 */
#include "pipeline/packer/TextSource.hpp"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <sstream>
#include <stdexcept>

#include "pipeline/packer/Sources.hpp"

namespace talvora::pipeline {

namespace {

// Also drops a trailing \r, so that lines with Windows line endings give the same text.
std::string trim(std::string_view text) {
  const std::size_t first = text.find_first_not_of(' '), last = text.find_last_not_of(" \r");
  return first == std::string_view::npos ? std::string() : std::string(text.substr(first, last - first + 1));
}

std::string unescape(std::string text) {
  for (std::size_t at = text.find("\\n"); at != std::string::npos; at = text.find("\\n", at)) text.replace(at, 2, "\n");
  return text;
}

// True if the text contains a numbered placeholder such as {0}.
bool isFormat(std::string_view text) {
  for (std::size_t at = text.find('{'); at != std::string_view::npos; at = text.find('{', at + 1)) {
    if (at + 1 < text.size() && text[at + 1] >= '0' && text[at + 1] <= '9') return true;
  }
  return false;
}

// Returns all placeholders and tags, such as {0:N0} and <b>. A translation must contain the same ones, but can change
// their order.
std::vector<std::string_view> findPlaceholdersAndTags(std::string_view text) {
  std::vector<std::string_view> marks;
  for (std::size_t at = text.find_first_of("{<"); at != std::string_view::npos; at = text.find_first_of("{<", at)) {
    // A mark that is never closed runs to the end of the text, so "a <b" gives "<b".
    const std::size_t end = std::min(text.find(text[at] == '{' ? '}' : '>', at), text.size() - 1) + 1;
    marks.push_back(text.substr(at, end - at));
    at = end;
  }
  // Sorting removes the order but keeps repeats, so a mark used twice must appear twice in the
  // translation.
  std::ranges::sort(marks);
  return marks;
}

// Returns "Jpn" for texts/common.jpn.txt, and an empty string for texts/common.txt.
std::string languageOf(const std::filesystem::path& file) {
  std::string part = file.stem().extension().string();
  // The extension of "common.jpn" is ".jpn", four characters with the dot. Other lengths mean that
  // the name has no language.
  if (part.size() != 4) return {};
  part.erase(0, 1);
  // Subtracting 32 turns a lower-case ASCII letter into its capital: j (106) becomes J (74).
  part[0] = static_cast<char>(part[0] - 32);
  return part;
}

}  // namespace

void TextSource::read(const std::filesystem::path& file) {
  const std::string language = languageOf(file);
  if (!language.empty() && std::ranges::count(Languages, language) == 0)
    throw std::runtime_error(file.string() + ": the game has no language " + language);
  std::istringstream lines(readFile(file));
  std::string line;
  for (int number = 1; std::getline(lines, line); ++number) {
    line = trim(line);
    if (line.empty() || line.starts_with('#')) continue;
    const auto fail = [&](const std::string& message) {
      throw std::runtime_error(file.string() + ":" + std::to_string(number) + ": " + message);
    };
    const std::size_t blank = std::min(line.find(' '), line.size());
    const std::string key = line.substr(0, blank), text = trim(std::string_view(line).substr(blank));
    const auto compare = [&](std::string_view english, std::string_view translation) {
      if (findPlaceholdersAndTags(english) == findPlaceholdersAndTags(translation)) return;
      fail(key + " must have the same placeholders and tags as \"" + std::string(english) + "\"");
    };
    if (!language.empty()) {
      if (!texts_.contains(key)) fail("there is no text " + key);
      compare(texts_[key]["Eng"], text);
      // emplace refuses a language that the key already has, including the Eng and Kor that add()
      // sets.
      if (!texts_[key].emplace(language, unescape(text)).second) fail(key + " is defined twice");
      continue;
    }
    // The separator must occur exactly once. Since the text is already trimmed, "Hello |" fails
    // too.
    const std::size_t bar = text.find(" | ");
    if (bar == std::string::npos || text.find(" | ", bar + 3) != std::string::npos)
      fail(key + " needs an English and a Korean text with | between them");
    if (texts_.contains(key)) fail(key + " is defined twice");
    const std::string english = trim(text.substr(0, bar)), korean = trim(text.substr(bar + 3));
    compare(english, korean);
    add(key, english, korean);
  }
}

// Replaces all texts of a known key, including other translations, but keeps its place in the
// order. Unlike read(), it accepts a repeated key and doesn't compare placeholders.
void TextSource::add(const std::string& key, const std::string& english, const std::string& korean) {
  if (!texts_.contains(key)) order_.push_back(key);
  texts_[key] = {{"Eng", unescape(english)}, {"Kor", unescape(korean)}};
}

std::string TextSource::keysToJson() const { return nlohmann::json(order_).dump(); }

std::string TextSource::values(std::string_view language) const {
  nlohmann::ordered_json values = nlohmann::json::array();
  for (const std::string& key : order_) {
    const Texts& texts = texts_.at(key);
    const auto found = texts.find(std::string(language));
    // add() sets "Eng" for each key, so at() finds it.
    const std::string& text = found != texts.end() && !found->second.empty() ? found->second : texts.at("Eng");
    values.push_back({{"Text", text}, {"IsFormat", isFormat(text)}});
  }
  return values.dump();
}

std::vector<std::string> TextSource::findUntranslatedKeys(std::string_view language) const {
  std::vector<std::string> keys;
  for (const std::string& key : order_) {
    const Texts& texts = texts_.at(key);
    const auto found = texts.find(std::string(language));
    // Keep this condition in step with values(), which falls back to English in the same cases.
    if (found == texts.end() || found->second.empty()) keys.push_back(key);
  }
  return keys;
}

}  // namespace talvora::pipeline
