#pragma once

#include <memory>
#include <string>

#include "engine/visual/Picture.hpp"

namespace talvora::pipeline {

// Draws emoji and words with the installed fonts. Each thread needs its own instance.
class Lettering {
 public:
  Lettering();
  ~Lettering();

  // These return a picture without empty borders. They throw std::runtime_error if no font has the characters.
  Picture drawEmoji(const std::string& cluster);
  Picture drawWord(const std::string& text, int size, Colour colour);

 private:
  struct Fonts;
  std::unique_ptr<Fonts> fonts_;
};

}  // namespace talvora::pipeline
