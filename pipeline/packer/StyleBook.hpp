#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Outline.hpp"

namespace talvora::pipeline {

// Things that look alike, described once. A style lists its layers; words that begin with $ are settings, which the
// style gives and each user of it may change. A layer with a setting of "none" falls away.
//
//   style badge size 64x64 colour cream glyph none
//     circle fill $colour+15 $colour
//     glyph $glyph size 40
//   use badge colour red
//     Map_Icon_Heart glyph ❤️
//
// "use house+factory" puts several styles together, which share their settings; the first to give one counts. Lines
// below a user are further layers of its own. A setting may also follow an equals sign: key=$smoke.
class StyleBook {
 public:
  using Settings = std::map<std::string, std::string>;
  struct Item {
    std::string name;
    Outline line;  // which names it
    Settings settings;
    std::vector<Outline> layers;
  };

  // `settings` are those that whoever follows the layers looks at himself.
  explicit StyleBook(std::set<std::string> settings = {}) : known_(std::move(settings)) {}

  // Throws OutlineError, also for a name that is used twice. A style may come later than its users.
  void read(const Outline& source);

  std::size_t count() const { return items_.size(); }
  const Outline& line(std::size_t index) const { return items_[index].line; }
  const std::string& name(std::size_t index) const { return line(index).key(); }
  Item item(std::size_t index) const;
  // The layers of a style inside another one. A setting that neither the line nor that style gives is the user's.
  std::vector<Outline> layers(const Outline& line, const std::string& style, Settings settings, const Item& user) const;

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
  void learnSettings(const Outline& lines);

  std::map<std::string, Style> styles_;
  std::vector<Planned> items_;
  std::set<std::string> known_;  // all settings that some style gives or uses
};

}  // namespace talvora::pipeline
