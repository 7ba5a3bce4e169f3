/*
 * Splits a script line into tokens and lets a reader walk over them. The tokenizer shortens its
 * view of the line from the front, with the helpers removing what they have read, until nothing is
 * left. A cursor then narrows a span over the finished tokens and throws LineMistake when they
 * don't fit. It refers to the token vector without owning it, so the vector must outlive the
 * cursor and the references that it returns.
 */
#include "pipeline/events/ScriptTokens.hpp"

#include <algorithm>

namespace talvora {
namespace {

bool isDigit(char letter) { return letter >= '0' && letter <= '9'; }
bool isNameCharacter(char letter) {
  return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z') || isDigit(letter) || letter == '_' ||
         letter == '.';
}

std::string takeWord(std::string_view& line, bool isNumber) {
  std::size_t length = 0;
  // A sign belongs to a number only directly after an e, so 1e-5 is one word, but 1-5 ends after
  // the 1. Reading the previous character is valid because numbers start with a digit, which has
  // been accepted by then.
  const auto isSignOfExponent = [&] {
    return isNumber && line[length - 1] == 'e' && (line[length] == '+' || line[length] == '-');
  };
  while (length < line.size() && (isNameCharacter(line[length]) || isSignOfExponent())) ++length;
  if (length == 0) throw LineMistake("a variable needs a name");
  std::string word(line.substr(0, length));
  line.remove_prefix(length);
  return word;
}

// Starts behind the opening quotation mark and removes the closing one too. \n becomes a line
// break and \s a space, while another escaped character stands for itself, so \" doesn't end the
// text.
std::string takeQuoted(std::string_view& line) {
  std::string text;
  for (std::size_t at = 1; at < line.size(); ++at) {
    if (line[at] == '"') {
      line.remove_prefix(at + 1);
      return text;
    }
    const bool isEscaped = line[at] == '\\' && at + 1 < line.size();
    if (isEscaped) ++at;
    text += isEscaped && line[at] == 'n' ? '\n' : isEscaped && line[at] == 's' ? ' ' : line[at];
  }
  throw LineMistake("a quotation mark is missing");
}

}  // namespace

ScriptTokens tokenize(std::string_view line) {
  using Kind = ScriptToken::Kind;
  ScriptTokens tokens;
  while (!line.empty()) {
    const char first = line.front();
    if (first == ' ' || first == '\r') {
      line.remove_prefix(1);
    } else if (first == '"') {
      tokens.push_back({Kind::Text, takeQuoted(line)});
    } else if (first == '$' || first == '@') {
      line.remove_prefix(1);
      tokens.push_back({first == '$' ? Kind::Local : Kind::Global, takeWord(line, false)});
    } else if (isNameCharacter(first)) {
      std::string word = takeWord(line, isDigit(first));
      const bool isNumber = isDigit(first) || word == "inf" || word == "nan";
      tokens.push_back({isNumber ? Kind::Number : Kind::Name, std::move(word)});
    } else {
      // An = joins a preceding =, !, < or >, so <= is one token, but += is two.
      const bool isDouble =
          std::string_view("=!<>").find(first) != std::string_view::npos && line.substr(1).starts_with('=');
      tokens.push_back({Kind::Sign, std::string(line.substr(0, isDouble ? 2 : 1))});
      line.remove_prefix(isDouble ? 2 : 1);
    }
  }
  return tokens;
}

bool isScriptName(std::string_view text) {
  return !text.empty() && !isDigit(text.front()) && std::ranges::all_of(text, isNameCharacter);
}

// The counterpart of takeQuoted, which turns the result back into the same text.
std::string quoteForScript(std::string_view text) {
  std::string quoted = "\"";
  for (const char letter : text) {
    if (letter == '"' || letter == '\\' || letter == '\n') quoted += '\\';
    quoted += letter == '\n' ? 'n' : letter;
  }
  // Write a final space as \s, because an outline takes a quotation mark after a space for the start of a new string.
  if (quoted.ends_with(' ')) quoted.replace(quoted.size() - 1, 1, "\\s");
  return quoted + '"';
}

bool TokenCursor::accept(std::string_view words) {
  // Work on a copy and store it after the last word has matched. A partial match therefore
  // consumes nothing, and isAt can share this code.
  std::span<const ScriptToken> rest = rest_;
  while (!words.empty()) {
    const std::size_t end = std::min(words.find(' '), words.size());
    const bool isWord =
        !rest.empty() && (rest.front().Is == ScriptToken::Kind::Name || rest.front().Is == ScriptToken::Kind::Sign);
    if (!isWord || rest.front().Text != words.substr(0, end)) return false;
    rest = rest.subspan(1);
    words.remove_prefix(std::min(end + 1, words.size()));
  }
  rest_ = rest;
  return true;
}

void TokenCursor::throwExpected(const std::string& expected) const {
  throw LineMistake(atEnd() ? expected + " is missing" : "expected " + expected + " instead of " + rest_.front().Text);
}

void TokenCursor::expect(std::string_view words) {
  if (!accept(words)) throwExpected("\"" + std::string(words) + "\"");
}

void TokenCursor::expectEnd() const {
  if (!atEnd()) throwExpected("the end of the line");
}

const ScriptToken& TokenCursor::take() {
  if (atEnd()) throwExpected("a value");
  const ScriptToken& token = rest_.front();
  rest_ = rest_.subspan(1);
  return token;
}

std::string TokenCursor::takeName() {
  if (!isAt(ScriptToken::Kind::Name)) throwExpected("a name");
  return take().Text;
}

// Brackets raise the depth, and a comma ends the argument only at depth 0: from "f(a, b), c" this
// takes "f(a, b)" and leaves the comma for the caller. An empty rest makes take throw.
ScriptTokens TokenCursor::takeArgument() {
  ScriptTokens tokens;
  int depth = 0;
  do {
    if (isAt("(") || isAt("[")) ++depth;
    if (isAt(")") || isAt("]")) --depth;
    tokens.push_back(take());
  } while (!atEnd() && (depth > 0 || !isAt(",")));
  return tokens;
}

}  // namespace talvora
