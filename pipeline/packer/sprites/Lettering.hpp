#pragma once

#include <memory>
#include <string>

#include "engine/visual/Picture.hpp"

namespace talvora::pipeline {

// Draws emoji and words from the installed fonts. Each thread needs one of its own.
class Lettering {
 public:
  Lettering();
  ~Lettering();

  // Cut to what is seen. Throws std::runtime_error where the font doesn't have it.
  Picture emoji(const std::string& cluster);
  Picture word(const std::string& text, int size, Colour colour);

 private:
  struct Fonts;
  std::unique_ptr<Fonts> fonts_;
};

}  // namespace talvora::pipeline
