#pragma once

#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.hpp"

namespace talvora {

// A mistake in a source file, such as a syntax error or an unknown name: "FILE:LINE: MESSAGE", or "line LINE: MESSAGE"
// if the source isn't a file.
class OutlineError : public std::runtime_error {
 public:
  OutlineError(int line, const std::string& message, const std::string* file = nullptr)
      : std::runtime_error((file ? *file + ":" : "line ") + std::to_string(line) + ": " + message), line(line) {}
  int line;
};

// A line of words, with the lines indented below it as children. Templates, pictures, models, sounds and texts are
// written in this format. A word in double quotes may contain spaces, \n and \". A line that begins with # is a
// comment.
struct Outline {
  int line = 0;
  std::vector<std::string> words;
  std::vector<Outline> children;
  std::shared_ptr<const std::string> file;  // the file's name, for error messages

  // Returns a root whose children are the unindented lines. Throws OutlineError.
  static Outline parse(std::string_view source, std::shared_ptr<const std::string> file = nullptr);

  // Returns the line and its children in the format that parse() reads.
  std::string text(int indent = 0) const;

  const std::string& key() const { return words.front(); }
  // These throw OutlineError if the line has fewer words, or if the word isn't a number or colour.
  const std::string& word(std::size_t index) const;
  float number(std::size_t index) const;
  Colour colour(std::size_t index) const;  // #FFAA00 or, with alpha, #FFAA0080
  [[noreturn]] void fail(const std::string& message) const { throw OutlineError(line, message, file.get()); }
};

}  // namespace talvora
