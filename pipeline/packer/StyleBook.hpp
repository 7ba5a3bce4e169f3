#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Outline.hpp"

namespace talvora::pipeline {

// Reads styles, which let similar items share a description. A style consists of layers. Words that start with $ are
// settings. The style defines their default values, and each item that uses the style can change them. Layers with a
// setting of "none" are left out.
//
//   style badge size 64x64 colour cream glyph none
//     circle fill $colour+15 $colour
//     glyph $glyph size 40
//   use badge colour red
//     Map_Icon_Heart glyph ❤️
//
// "use house+factory" combines two styles. If both define a setting, the first value wins. Lines below an item are
// additional layers. A setting can also follow an equals sign: key=$smoke.
class StyleBook {
 public:
  using Settings = std::map<std::string, std::string>;
  struct Item {
    std::string name;
    Outline line;  // the line that names the item
    Settings settings;
    std::vector<Outline> layers;
  };

  // `settings` contains names of settings that every item can have, such as "size". The caller reads them from
  // Item::settings.
  explicit StyleBook(std::set<std::string> settings = {}) : known_(std::move(settings)) {}

  // Throws OutlineError for mistakes such as a repeated name. Items can use styles that are defined later.
  void read(const Outline& source);

  std::size_t count() const { return items_.size(); }
  const Outline& line(std::size_t index) const { return items_[index].line; }
  const std::string& name(std::size_t index) const { return line(index).key(); }
  Item item(std::size_t index) const;
  // Returns the layers that replace the line "add STYLE" in the item `user`. Settings that neither the line nor the
  // style defines are taken from the item.
  std::vector<Outline> getStyleLayers(const Outline& line, const std::string& style, Settings settings,
                                      const Item& user) const;

 private:
  struct Style {
    Settings settings;
    std::vector<Outline> layers;
  };
  struct Planned {
    Outline line;
    std::string style;
  };

  const Style& style(const Outline& line, const std::string& name) const;
  void collectSettings(const Outline& lines);

  std::map<std::string, Style> styles_;
  std::vector<Planned> items_;
  std::set<std::string> known_;  // names of all settings that styles define or use
};

}  // namespace talvora::pipeline
