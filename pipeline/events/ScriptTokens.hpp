#pragma once

#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace talvora {

// A mistake in a line of a script. The caller adds the file's name and the line number.
class LineMistake : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

struct ScriptToken {
  enum class Kind { Name, Number, Text, Local, Global, Sign };
  Kind Is = Kind::Sign;
  std::string Text;  // without quotation marks, $ or @
};
using ScriptTokens = std::vector<ScriptToken>;

ScriptTokens tokenize(std::string_view line);
bool isScriptName(std::string_view text);
std::string quoteForScript(std::string_view text);

// Reads the tokens of a line one by one. Throws LineMistake if a token isn't the expected one.
class TokenCursor {
 public:
  explicit TokenCursor(std::span<const ScriptToken> tokens) : rest_(tokens) {}

  bool atEnd() const { return rest_.empty(); }
  bool isAt(ScriptToken::Kind kind) const { return !atEnd() && rest_.front().Is == kind; }
  // `words` are the expected next tokens: names and signs, separated by spaces.
  bool isAt(std::string_view words) const { return TokenCursor(*this).accept(words); }
  bool accept(std::string_view words);
  void expect(std::string_view words);
  void expectEnd() const;
  const ScriptToken& take();
  std::string takeName();
  // Returns the tokens up to the next comma outside of brackets.
  ScriptTokens takeArgument();

 private:
  [[noreturn]] void throwExpected(const std::string& expected) const;

  std::span<const ScriptToken> rest_;
};

}  // namespace talvora
