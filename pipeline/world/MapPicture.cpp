/*
 * Parses the text file of a map in two phases: settings and legend entries first, then, after the
 * word "picture", one row of letters per line. The picture's Location moves along with the lines,
 * and the helpers use it as the place of their mistakes. A mistake doesn't end the reading, so one
 * pass can report several, and callers have to check for mistakes before they use the picture.
 */
#include "pipeline/world/MapPicture.hpp"

#include <set>

#include "engine/base/ParseNumber.hpp"
#include "pipeline/world/SourceText.hpp"

namespace talvora {

float settingOf(const MapSettings& settings, std::string_view name, float otherwise) {
  const auto found = settings.find(name);
  return found == settings.end() ? otherwise : found->second;
}

namespace {

// Checks the row that was added last.
void checkRow(const MapPicture& picture, Mistakes& mistakes) {
  const std::string& row = picture.Rows.back();
  if (row.size() != picture.Rows[0].size()) mistakes.add(picture.Location, "the row is not as long as the first");
  // The set holds each letter once, so an undefined letter is reported once per row, however often
  // it occurs there.
  for (const char letter : std::set(row.begin(), row.end())) {
    if (!picture.Legend.contains(letter)) mistakes.add(picture.Location, std::string("undefined letter ") + letter);
  }
}

void readSetting(const SourceLocation& place, const Cell& name, const Cell& value, MapSettings& settings,
                 Mistakes& mistakes) {
  const auto number = parseNumber<float>(value.Text);
  if (!number) return mistakes.add(place, name.Text + " isn't a number: " + value.Text);
  // emplace() keeps the first value if the name is already there.
  if (!settings.emplace(name.Text, *number).second) mistakes.add(place, name.Text + " is defined twice");
}

// Reads an entry of the legend, such as "T tree Pine turn 20": a letter, a kind, a name, and settings with their
// values.
void readFeature(const std::vector<Cell>& words, MapPicture& picture, Mistakes& mistakes) {
  // The caller lets only words of at most one character through, so the first character is the
  // whole key. A repeated letter keeps its first meaning, and the rest of the line is skipped.
  const auto [entry, isNew] = picture.Legend.try_emplace(words[0].Text[0]);
  if (!isNew) return mistakes.add(picture.Location, words[0].Text + " is defined twice");
  MapFeature& feature = entry->second;
  feature.Location = picture.Location;
  feature.Kind = words[1].Text;
  if (words.size() > 2) feature.Name = words[2].Text;
  // Settings are pairs from the fourth word on. In "T tree Pine turn 20", at = 3 reads "turn" with
  // "20", and at = 5 ends the loop. With a sixth word, at + 1 would equal the size: a name without
  // a value.
  for (std::size_t at = 3; at < words.size(); at += 2) {
    if (at + 1 == words.size())
      mistakes.add(picture.Location, words[at].Text + " has no value");
    else if (words[at].Text == "target")
      feature.Target = words[at + 1].Text;
    else
      readSetting(picture.Location, words[at], words[at + 1], feature.Settings, mistakes);
  }
}

}  // namespace

MapPicture readMapPicture(const std::filesystem::path& file, Mistakes& mistakes) {
  static const std::set<std::string> settings{"cell", "StartX", "StartY"};
  MapPicture picture;
  picture.Location.File = "maps/" + file.filename().string();
  bool drawing = false;
  for (const SourceLine& line : readSourceLines(file)) {
    picture.Location.Line = line.Number;
    const std::vector<Cell> words = splitCells(line.Text);
    if (drawing) {
      picture.Rows.push_back(line.Text);
      checkRow(picture, mistakes);
    } else if (words[0].Text == "picture") {
      // From here on, each line is a row, even if it looks like a setting. The legend has to come
      // before, because checkRow() looks letters up as soon as a row is added.
      drawing = true;
    } else if (words.size() < 2) {
      mistakes.add(picture.Location, "a word is missing");
    } else if (words[0].Text == "map") {
      picture.Name = words[1].Text;
    } else if (settings.contains(words[0].Text)) {
      // Known settings are tested before the length of the word, since their names are longer than
      // the single letter of a legend entry.
      readSetting(picture.Location, words[0], words[1], picture.Settings, mistakes);
    } else if (words[0].Text.size() > 1) {
      mistakes.add(picture.Location, "a map has no " + words[0].Text);
    } else {
      readFeature(words, picture, mistakes);
    }
  }
  // Mistakes that concern the whole map, including those found later by users of the picture,
  // point to the first line.
  picture.Location.Line = 1;
  if (picture.Rows.empty()) mistakes.add(picture.Location, "the picture is missing");
  return picture;
}

}  // namespace talvora
