#pragma once

#include <map>
#include <string>

#include "engine/base/Math.hpp"
#include "engine/base/Outline.hpp"

namespace talvora::pipeline {

// The named colours for pictures and models. "brown+20" is 20 percent lighter than brown, "brown-20" is darker, and
// "brown/50" is half transparent. Colours can also be written as #rrggbb.
class Palette {
 public:
  void read(const Outline& source);
  // Throws std::invalid_argument for an unknown name.
  Colour colour(const std::string& text) const;

 private:
  std::map<std::string, Colour> colours_;
};

}  // namespace talvora::pipeline
