/*
 * Collects styles and the items that use them, then works out an item's settings and layers on
 * request. Reading only stores the lines and the names of settings. Values are merged and put in
 * place of the $ words when an item is asked for, so all sources should be read by then. Replacing
 * works on copies, so a stored style can serve many items.
 */
#include "pipeline/packer/StyleBook.hpp"

#include <algorithm>
#include <optional>
#include <sstream>

namespace talvora::pipeline {

namespace {

StyleBook::Settings readPairs(const Outline& line, std::size_t first) {
  StyleBook::Settings pairs;
  // If a name appears twice, the later value wins. For "style badge size 64x64", reading from word
  // 2 gives size = 64x64.
  for (std::size_t i = first; i < line.words.size(); i += 2) pairs[line.words[i]] = line.word(i + 1);
  return pairs;
}

// Finds a setting in a word such as "$colour+20" or "key=$smoke". Returns the positions of its $ and of the end of its
// name.
std::optional<std::pair<std::size_t, std::size_t>> findSetting(const std::string& word) {
  const std::size_t start = word.find('$');
  // A $ only counts at the start of a word or right after =, so a word such as "a$b" stays as it
  // is.
  if (start == std::string::npos || (start > 0 && word[start - 1] != '=')) return std::nullopt;
  // Without an operator the name runs to the end of the word. For "$colour+20" the result is 0 and
  // 7.
  return std::pair(start, std::min(word.find_first_of("+-/", start), word.size()));
}

// Replaces the settings in a layer and its nested lines with their values. Returns false if the layer must be left out
// because one of the values is "none".
bool replaceSettings(Outline& layer, const StyleBook::Settings& settings) {
  const bool passesOn = layer.key() == "add";  // "add" passes the values to another style, where "none" is allowed
  for (std::string& word : layer.words) {
    const auto place = findSetting(word);
    if (!place) continue;
    const auto [start, end] = *place;
    const auto found = settings.find(word.substr(start + 1, end - start - 1));
    if (found == settings.end()) layer.fail("there is no value for " + word);
    // Word 1 of an "add" line names the style, so "none" there still drops the line, while "none"
    // in a later word is passed on.
    if (found->second == "none" && (!passesOn || &word == &layer.words[1])) return false;
    word.replace(start, end - start, found->second);
  }
  // A nested line with "none" disappears alone; its parent stays.
  std::erase_if(layer.children, [&](Outline& child) { return !replaceSettings(child, settings); });
  return true;
}

}  // namespace

void StyleBook::collectSettings(const Outline& lines) {
  for (const std::string& word : lines.words)
    if (const auto place = findSetting(word))
      known_.insert(word.substr(place->first + 1, place->second - place->first - 1));
  for (const Outline& line : lines.children) collectSettings(line);
}

void StyleBook::read(const Outline& source) {
  collectSettings(source);
  for (const Outline& group : source.children) {
    if (group.key() == "style") {
      const bool isNew = styles_.try_emplace(group.word(1), readPairs(group, 2), group.children).second;
      if (!isNew) group.fail("there are two styles \"" + group.word(1) + "\"");
      for (const auto& [name, value] : styles_[group.word(1)].settings) known_.insert(name);
      continue;
    }
    if (group.key() != "use") group.fail("expected \"style\" or \"use\"");
    for (const Outline& line : group.children) {
      const auto same = [&](const Planned& other) { return other.line.key() == line.key(); };
      if (std::ranges::any_of(items_, same)) line.fail("\"" + line.key() + "\" is defined twice");
      // With "use badge colour red", the line "Heart glyph x" is stored as "Heart colour red glyph
      // x".
      Outline item = line;
      // Add the group's settings to each item. The item's own settings come later and override them.
      item.words.insert(item.words.begin() + 1, group.words.begin() + 2, group.words.end());
      items_.push_back({std::move(item), group.word(1)});
    }
  }
}

StyleBook::Item StyleBook::item(std::size_t index) const {
  const auto& [line, names] = items_[index];
  Item item{line.key(), line, readPairs(line, 1), {}};
  // Names are checked here rather than while reading, because a style that is read later can still
  // add to the known names.
  for (const auto& [name, value] : item.settings)
    if (!known_.contains(name)) line.fail("no style has a setting \"" + name + "\"");
  std::istringstream each(names);
  for (std::string name; std::getline(each, name, '+');) {
    const Style& used = style(line, name);
    // insert never overwrites, so the item's own values win over the styles', and an earlier style
    // wins over a later one.
    item.settings.insert(used.settings.begin(), used.settings.end());
    item.layers.insert(item.layers.end(), used.layers.begin(), used.layers.end());
  }
  item.layers.insert(item.layers.end(), line.children.begin(), line.children.end());
  std::erase_if(item.layers, [&](Outline& layer) { return !replaceSettings(layer, item.settings); });
  return item;
}

std::vector<Outline> StyleBook::getStyleLayers(const Outline& line, const std::string& name, Settings settings,
                                               const Item& user) const {
  const Style& added = style(line, name);
  // The order of the two inserts sets the priority, because a value that is already there stays.
  settings.insert(added.settings.begin(), added.settings.end());
  settings.insert(user.settings.begin(), user.settings.end());
  std::vector<Outline> layers = added.layers;
  std::erase_if(layers, [&](Outline& layer) { return !replaceSettings(layer, settings); });
  return layers;
}

const StyleBook::Style& StyleBook::style(const Outline& line, const std::string& name) const {
  const auto found = styles_.find(name);
  if (found == styles_.end()) line.fail("there is no style \"" + name + "\"");
  return found->second;
}

}  // namespace talvora::pipeline
