#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace talvora {

// Why a script can't go on.
class ScriptFailure : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// One line of a script, read word by word. Blanks part the words, quotes hold a text together, and a word that begins
// with # ends the line. What doesn't fit throws a ScriptFailure.
class ScriptLine {
 public:
  // Those that say something.
  static std::vector<ScriptLine> allOf(const std::string& script);

  int place() const { return place_; }  // from 1
  const std::string& text() const { return text_; }
  bool isIndented() const { return text_.front() == ' ' || text_.front() == '\t'; }

  bool atEnd() const { return next_ == words_.size(); }
  void end() const;  // nothing may be left
  std::string word();
  bool isQuoted() const { return !atEnd() && words_[next_].quoted; }  // the next word
  double number();
  // These leave a word that doesn't fit, or stands in quotes.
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

// None unless all of the text is a number.
std::optional<double> numberIn(std::string_view text);

}  // namespace talvora
