#pragma once

#include <string>
#include <string_view>

namespace talvora {

// A "cluster" is a character as the reader sees it: a letter with its accents, or an emoji of several code points.
// Returns the first one of a UTF-8 text. An invalid byte counts as a cluster.
std::string_view firstCluster(std::string_view text);
std::size_t countClusters(std::string_view text);
// Returns the first code point, or U+FFFD for an invalid byte. Sets `length` to its number of bytes.
char32_t firstCodePoint(std::string_view text, std::size_t& length);

// False for spaces and for characters that only change others, such as the joiners in emojis.
bool isVisible(std::string_view cluster);
bool isBlank(std::string_view text);  // true if no character is visible
// Combines letters with their accents, and the parts of Korean syllables, into single code points where possible. Texts
// that look the same are then equal.
std::string composed(std::string_view text);

}  // namespace talvora
