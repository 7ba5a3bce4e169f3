#pragma once

#include <string_view>

namespace talvora {

// True if players may choose this name: 2 to 8 visible letters or digits of any script. The server checks new names in
// the same way, but some stored names are shorter.
bool IsNickname(std::string_view name);
// True if the text is a valid name or the beginning of one.
bool IsNicknamePrefix(std::string_view text);

}  // namespace talvora
