#pragma once

#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

// A mistake in a readable source: "FILE:LINE: what", or "line LINE: what" where the source is no file.
class OutlineError : public std::runtime_error {
 public:
  OutlineError(int line, const std::string& message, const std::string* file = nullptr)
      : std::runtime_error((file ? *file + ":" : "line ") + std::to_string(line) + ": " + message), line(line) {}
  int line;
};

// A line of words, and the lines indented below it: the form in which templates, pictures, models, sounds and texts
// are written. A word in double quotes may hold blanks, and \n and \" in it. A line that begins with # is a remark.
struct Outline {
  int line = 0;
  std::vector<std::string> words;
  std::vector<Outline> children;
  std::shared_ptr<const std::string> file;  // its name, for mistakes

  // The lines without indentation are the children of the result. Throws OutlineError.
  static Outline parse(std::string_view source, std::shared_ptr<const std::string> file = nullptr);

  // The line and those below it, as parse() reads them.
  std::string text(int indent = 0) const;

  const std::string& key() const { return words.front(); }
  // Throws OutlineError where the line has fewer words.
  const std::string& word(std::size_t index) const;
  float number(std::size_t index) const;
  Colour colour(std::size_t index) const;  // #FFAA00 or, with an alpha, #FFAA0080
  [[noreturn]] void fail(const std::string& message) const { throw OutlineError(line, message, file.get()); }
};

}  // namespace talvora
