#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace talvora {

// Thrown when a script can't continue.
class ScriptFailure : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// One line of a script, read word by word. Words are separated by blanks; a text in quotes counts as one word. A word
// that starts with # begins a comment. Reading a word that doesn't fit throws a ScriptFailure.
class ScriptLine {
 public:
  // Leaves out empty lines and comments.
  static std::vector<ScriptLine> parseAll(const std::string& script);

  int lineNumber() const { return place_; }  // line number, from 1
  const std::string& text() const { return text_; }
  bool isIndented() const { return text_.front() == ' ' || text_.front() == '\t'; }

  bool atEnd() const { return next_ == words_.size(); }
  void end() const;  // throws if words are left
  std::string takeWord();
  bool isQuoted() const { return !atEnd() && words_[next_].quoted; }  // true if the next word is in quotes
  double number();
  // `take` reads the next word only if it equals `word`, and `takeNumber` only if it is a number. Neither reads words
  // in quotes.
  bool take(std::string_view word);
  std::optional<double> takeNumber();

 private:
  struct Word {
    std::string text;
    bool quoted;
  };
  ScriptLine(int place, std::string text);

  int place_;
  std::string text_;
  std::vector<Word> words_;
  std::size_t next_ = 0;
};

// Null unless the whole text is a number.
std::optional<double> parseFiniteNumber(std::string_view text);

}  // namespace talvora
