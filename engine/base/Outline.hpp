#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

// A mistake in a readable source, with the number of its line.
class OutlineError : public std::runtime_error {
 public:
  OutlineError(int line, const std::string& message)
      : std::runtime_error("line " + std::to_string(line) + ": " + message), line(line) {}
  int line;
};

// A line of words, and the lines indented below it: the form in which templates, pictures, models, sounds and texts
// are written. A word in double quotes may hold blanks, and \n and \" in it. A line that begins with # is a remark.
struct Outline {
  int line = 0;
  std::vector<std::string> words;
  std::vector<Outline> children;

  // The lines without indentation are the children of the result. Throws OutlineError.
  static Outline parse(std::string_view source);

  // The line and those below it, as parse() reads them.
  std::string text(int indent = 0) const;

  const std::string& key() const { return words.front(); }
  // Throws OutlineError where the line has fewer words.
  const std::string& word(std::size_t index) const;
  float number(std::size_t index) const;
  Colour colour(std::size_t index) const;  // #FFAA00 or, with an alpha, #FFAA0080
  [[noreturn]] void fail(const std::string& message) const { throw OutlineError(line, message); }
};

}  // namespace talvora
