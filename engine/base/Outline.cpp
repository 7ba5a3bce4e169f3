/*
 * Reads indented text into a tree of lines, writes a line and its children back as text, and
 * converts single words to numbers and colours. parse() keeps a stack of open levels, cuts each
 * line into words with split() and attaches it to the parent on top of the stack. Mistakes are
 * thrown through fail(), which knows the line's number and file.
 */
#include "engine/base/Outline.hpp"

#include "engine/base/ParseNumber.hpp"

namespace talvora {

namespace {

// Limits the depth of the tree, because the code that walks it is recursive.
constexpr std::size_t DeepestLevel = 64;

// `line` only serves to report an error. Quotation marks count only at the start of a word, so a"b
// stays one word of three characters.
std::vector<std::string> split(std::string_view text, const Outline& line) {
  std::vector<std::string> words;
  for (std::size_t i = 0; i < text.size();) {
    if (text[i] == ' ') {
      ++i;
      continue;
    }
    std::string word;
    if (text[i] != '"') {
      const std::size_t end = std::min(text.find(' ', i), text.size());
      word = text.substr(i, end - i);
      i = end;
    } else {
      for (++i; i < text.size() && text[i] != '"'; ++i) {
        const bool escaped = text[i] == '\\' && i + 1 < text.size();
        if (escaped) ++i;
        // After a backslash, n becomes a line break and any other character stands for itself.
        word += escaped && text[i] == 'n' ? '\n' : text[i];
      }
      if (i == text.size()) line.fail("a quotation mark is missing");
      ++i;
    }
    words.push_back(std::move(word));
  }
  return words;
}

}  // namespace

Outline Outline::parse(std::string_view source, std::shared_ptr<const std::string> file) {
  struct Level {
    std::size_t indent;
    Outline* parent;
  };
  Outline root;
  // The pointers stay valid although the vectors of children grow: a line gets a new sibling only
  // after the level below it has been popped.
  std::vector<Level> levels{{0, &root}};
  for (int number = 1; !source.empty(); ++number) {
    const std::size_t end = std::min(source.find('\n'), source.size());
    std::string_view text = source.substr(0, end);
    source.remove_prefix(std::min(end + 1, source.size()));
    if (text.ends_with('\r')) text.remove_suffix(1);

    const std::size_t indent = text.find_first_not_of(' ');
    if (indent == std::string_view::npos || text[indent] == '#') continue;
    Outline line{number, {}, {}, file};
    if (text[indent] == '\t') line.fail("indent with spaces, not with tabs");

    if (indent > levels.back().indent) {
      if (levels.back().parent->children.empty()) line.fail("the first line is indented");
      if (levels.size() == DeepestLevel) line.fail("too many levels");
      levels.push_back({indent, &levels.back().parent->children.back()});
    }
    while (indent < levels.back().indent) levels.pop_back();
    // Indents must return to an open level. With levels 0, 2 and 4 open, an indent of 3 pops the
    // 4, meets the 2 and fails.
    if (indent != levels.back().indent) line.fail("the indentation matches no line above");
    line.words = split(text.substr(indent), line);
    levels.back().parent->children.push_back(std::move(line));
  }
  return root;
}

std::string Outline::text(int indent) const {
  std::string text(static_cast<std::size_t>(indent), ' ');
  for (const std::string& word : words) {
    if (&word != &words.front()) text += ' ';
    // An empty word needs quotes, because split() would otherwise skip it.
    if (!word.empty() && word.find_first_of(" \"\n") == std::string::npos) {
      text += word;
      continue;
    }
    text += '"';
    for (const char letter : word) {
      if (letter == '"' || letter == '\\') text += '\\';
      text += letter == '\n' ? "\\n" : std::string(1, letter);
    }
    text += '"';
  }
  text += '\n';
  for (const Outline& child : children) text += child.text(indent + 2);
  return text;
}

const std::string& Outline::word(std::size_t index) const {
  if (index >= words.size()) fail("\"" + key() + "\" needs more words");
  return words[index];
}

float Outline::number(std::size_t index) const {
  const std::string& text = word(index);
  const auto value = parseNumber<float>(text);
  if (!value) fail("\"" + text + "\" isn't a number");
  return *value;
}

Colour Outline::colour(std::size_t index) const {
  const std::string& text = word(index);
  const auto colour = parseColour(text);
  if (!colour) fail("\"" + text + "\" isn't a colour such as #FFAA00 or #FFAA0080");
  return *colour;
}

}  // namespace talvora
