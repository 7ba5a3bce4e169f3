#pragma once

#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace talvora {

// What is wrong with a line; whoever reads the line knows where it stands.
class LineMistake : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

struct ScriptToken {
  enum class Kind { Name, Number, Text, Local, Global, Sign };
  Kind Is = Kind::Sign;
  std::string Text;  // without quotation marks, $ and @
};
using ScriptTokens = std::vector<ScriptToken>;

ScriptTokens tokensOf(std::string_view line);
bool isScriptName(std::string_view text);
std::string quotedForScript(std::string_view text);

// Goes through the tokens of a line. Throws LineMistake where they aren't what is expected.
class TokenCursor {
 public:
  explicit TokenCursor(std::span<const ScriptToken> tokens) : rest_(tokens) {}

  bool atEnd() const { return rest_.empty(); }
  bool isAt(ScriptToken::Kind kind) const { return !atEnd() && rest_.front().Is == kind; }
  // Signs and names, several with blanks between them.
  bool isAt(std::string_view words) const { return TokenCursor(*this).skip(words); }
  bool skip(std::string_view words);
  void expect(std::string_view words);
  void expectEnd() const;
  const ScriptToken& take();
  std::string takeName();
  // Up to the next comma outside of brackets.
  ScriptTokens takeArgument();

 private:
  [[noreturn]] void refuse(const std::string& expected) const;

  std::span<const ScriptToken> rest_;
};

}  // namespace talvora
