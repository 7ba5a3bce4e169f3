#pragma once

#include <string>
#include <string_view>

namespace talvora {

// A "cluster" is what a reader counts as one letter: with its accents, or an emoji of several code points. This is the
// first one of an UTF-8 text; a broken byte counts as one. Empty only for an empty text.
std::string_view firstCluster(std::string_view text);
std::size_t countClusters(std::string_view text);
// The first code point; U+FFFD for a broken byte. `length` is set to its bytes.
char32_t firstCodePoint(std::string_view text, std::size_t& length);

// Whether a reader can see it. Signs that can't be seen may only shape an emoji.
bool isVisible(std::string_view cluster);
bool isBlank(std::string_view text);  // nothing in it can be seen
// Accents, and the pieces of Korean syllables, become one with their letter wherever there is such a letter: so texts
// that look the same are the same.
std::string composed(std::string_view text);

}  // namespace talvora
