#pragma once

#include <string_view>

namespace talvora {

// Whether a player may be called that: 2 to 8 letters and digits of any script, as a reader counts them. The server
// checks the same, but not the names that it has stored: some of those are shorter.
bool IsNickname(std::string_view name);
// Whether a name may begin so, or be so.
bool MayBeginNickname(std::string_view text);

}  // namespace talvora
