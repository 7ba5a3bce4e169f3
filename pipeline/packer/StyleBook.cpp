#include "pipeline/packer/StyleBook.hpp"

#include <algorithm>

namespace talvora::pipeline {

namespace {

StyleBook::Settings pairsFrom(const Outline& line, std::size_t first) {
  StyleBook::Settings pairs;
  for (std::size_t i = first; i < line.words.size(); i += 2) pairs[line.words[i]] = line.word(i + 1);
  return pairs;
}

// Puts the settings into the layer and those below it. False where one of the layer's own is "none".
bool fillIn(Outline& layer, const StyleBook::Settings& settings) {
  const bool passesOn = layer.key() == "add";  // settings of another style, which may be "none" there
  for (std::string& word : layer.words) {
    if (!word.starts_with('$')) continue;
    const std::size_t end = std::min(word.find_first_of("+-/"), word.size());
    const auto found = settings.find(word.substr(1, end - 1));
    if (found == settings.end()) layer.fail("nothing sets " + word);
    if (found->second == "none" && (!passesOn || &word == &layer.words[1])) return false;
    word = found->second + word.substr(end);
  }
  std::erase_if(layer.children, [&](Outline& child) { return !fillIn(child, settings); });
  return true;
}

}  // namespace

void StyleBook::read(const Outline& source) {
  for (const Outline& group : source.children) {
    if (group.key() == "style") {
      styles_[group.word(1)] = {pairsFrom(group, 2), group.children};
      continue;
    }
    if (group.key() != "use") group.fail("expected \"style\" or \"use\"");
    for (const Outline& line : group.children) {
      const auto same = [&](const Planned& other) { return other.line.key() == line.key(); };
      if (std::ranges::any_of(items_, same)) line.fail("\"" + line.key() + "\" is there twice");
      Outline item = line;
      // What the group sets holds for all that don't say otherwise.
      item.words.insert(item.words.begin() + 1, group.words.begin() + 2, group.words.end());
      items_.push_back({std::move(item), group.word(1)});
    }
  }
}

StyleBook::Item StyleBook::item(std::size_t index) const {
  const auto& [line, style] = items_[index];
  Item item{line.key(), line.line, pairsFrom(line, 1), {}};
  if (!styles_.contains(style)) line.fail("there is no style \"" + style + "\"");
  const Settings& defaults = styles_.at(style).settings;
  item.settings.insert(defaults.begin(), defaults.end());
  item.layers = layers(line, style, item.settings);
  return item;
}

std::vector<Outline> StyleBook::layers(const Outline& line, const std::string& name, Settings settings) const {
  const auto style = styles_.find(name);
  if (style == styles_.end()) line.fail("there is no style \"" + name + "\"");
  settings.insert(style->second.settings.begin(), style->second.settings.end());
  std::vector<Outline> layers = style->second.layers;
  std::erase_if(layers, [&](Outline& layer) { return !fillIn(layer, settings); });
  return layers;
}

}  // namespace talvora::pipeline
