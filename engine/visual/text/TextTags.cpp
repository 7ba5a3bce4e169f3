/*
 * Splits styled text into letters, or strips its tags. lettersOf and removeTags walk the text from
 * the front and offer each position to TagReader::readTag, which consumes a tag or returns 0, so
 * that the character there counts as text. The reader keeps the open colours, sizes and bold tags,
 * and each letter copies the values in force when it is reached.
 */
#include "engine/visual/text/TextTags.hpp"

#include <charconv>
#include <optional>

#include "engine/visual/text/Font.hpp"

namespace talvora {
namespace {

class TagReader {
 public:
  // The style's own colour and size lie at the bottom of the stacks. pop never removes them, so
  // back() has a value even after surplus closing tags.
  explicit TagReader(const TextStyle& style) : colours_{style.colour}, sizes_{style.size}, bolds_(style.bold ? 1 : 0) {}

  Colour colour() const { return colours_.back(); }
  float size() const { return sizes_.back(); }
  bool bold() const { return bolds_ > 0; }

  // Applies the tag at the start of the text. Returns its length, or 0 if there is none.
  std::size_t readTag(std::string_view text) {
    const std::size_t end = text.find('>');
    if (!text.starts_with('<') || end == std::string_view::npos) return 0;
    return apply(text.substr(1, end - 1)) ? end + 1 : 0;
  }

 private:
  template <class T>
  static bool pop(std::vector<T>& stack) {
    if (stack.size() > 1) stack.pop_back();
    return true;
  }

  bool apply(std::string_view tag) {
    if (tag == "/color") return pop(colours_);
    if (tag == "/size") return pop(sizes_);
    // Counting lets bold tags nest: in "<b><b>x</b>y" the y is still bold.
    if (tag == "b") return ++bolds_;
    if (tag == "/b") return bolds_ = std::max(0, bolds_ - 1), true;
    if (tag.starts_with("color=")) {
      tag.remove_prefix(6);
      const bool isQuoted = tag.size() >= 2 && tag.front() == '"' && tag.back() == '"';
      const std::optional<Colour> colour = parseColour(isQuoted ? tag.substr(1, tag.size() - 2) : tag);
      if (colour) colours_.push_back(*colour);
      return colour.has_value();
    }
    int size = 0;
    // Parsing stops at the first character that isn't a digit, so "size=24px" gives 24. "size=0"
    // and "size=big" leave no positive size and remain as text.
    if (tag.starts_with("size=")) std::from_chars(tag.data() + 5, tag.data() + tag.size(), size);
    if (size > 0) sizes_.push_back(float(size));
    return size > 0;
  }

  std::vector<Colour> colours_;
  std::vector<float> sizes_;
  int bolds_;
};

}  // namespace

std::vector<TextLayout::Letter> lettersOf(std::string_view text, const TextStyle& style) {
  std::vector<TextLayout::Letter> letters;
  TagReader tags(style);
  for (std::size_t index = 0; index < text.size();) {
    if (const std::size_t tag = style.tags ? tags.readTag(text.substr(index)) : 0) {
      index += tag;
      continue;
    }
    const std::string_view cluster = firstCluster(text.substr(index));
    // Control characters get no width. Where char is signed, the bytes of multi-byte characters
    // are negative, so the second test keeps them out.
    const float advance = cluster[0] < ' ' && cluster[0] >= 0 ? 0 : Font::standard().advance(cluster, tags.bold());
    if (cluster != "\r") {
      letters.push_back({std::string(cluster), index, tags.size(), advance * tags.size(), tags.colour(), tags.bold()});
    }
    index += cluster.size();
  }
  return letters;
}

std::string removeTags(std::string_view text) {
  std::string plain;
  TagReader tags{TextStyle()};
  while (!text.empty()) {
    const std::size_t tag = tags.readTag(text);
    // Multi-byte characters survive this bytewise copy, because their bytes are appended in order.
    if (tag == 0) plain += text.front();
    text.remove_prefix(std::max<std::size_t>(tag, 1));
  }
  return plain;
}

}  // namespace talvora
