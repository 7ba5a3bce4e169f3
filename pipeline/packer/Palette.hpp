#pragma once

#include <map>
#include <string>

#include "engine/base/Math.hpp"
#include "engine/base/Outline.hpp"

namespace talvora::pipeline {

// The named colours that pictures and models share. "brown+20" is brown lightened by 20 percent, "brown-20" is
// darkened, "brown/50" is half transparent. #rrggbb also works.
class Palette {
 public:
  void read(const Outline& source);
  // Throws std::invalid_argument for an unknown name.
  Colour colour(const std::string& text) const;

 private:
  std::map<std::string, Colour> colours_;
};

}  // namespace talvora::pipeline
