#pragma once

#include <string>

namespace talvora {

// Reveals a line of UTF-8 text character by character. Colour tags don't count as characters, and are always closed.
class Typewriter {
 public:
  explicit Typewriter(std::string line = {}) : line_(std::move(line)) {}

  bool IsAtEnd() const { return position_ >= line_.size(); }
  void AdvanceOneCharacter();
  void SkipToEnd();
  std::string Shown() const;

 private:
  std::string line_;
  std::size_t position_ = 0;
  bool isInColour_ = false;
};

}  // namespace talvora
