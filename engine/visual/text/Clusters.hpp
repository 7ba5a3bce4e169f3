#pragma once

#include <string>
#include <string_view>

namespace talvora {

// Returns the first "cluster" of a UTF-8 text: a character as the reader sees it, such as a letter with its accents or
// an emoji of several code points. An invalid byte counts as a cluster.
std::string_view firstCluster(std::string_view text);
std::size_t countClusters(std::string_view text);
// Returns the first code point, or U+FFFD for an invalid byte. Sets `length` to its number of bytes.
char32_t firstCodePoint(std::string_view text, std::size_t& length);

// False if the cluster contains a space, a control character or an invisible one, such as a joiner. Emojis may contain
// joiners.
bool isVisible(std::string_view cluster);
bool isBlank(std::string_view text);  // true if no character is visible
// Combines letters with their accents (Unicode NFC), so that strings that look the same are equal.
std::string normaliseUnicode(std::string_view text);

}  // namespace talvora
