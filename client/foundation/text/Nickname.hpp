#pragma once

#include <string_view>

namespace talvora {

// Whether a player may be called that: 2 to 8 letters and digits of any script, as UTF-16 counts them. The server
// checks the same.
bool IsNickname(std::string_view name);
// Whether a name, however long, may begin so.
bool MayBeginNickname(std::string_view text);

}  // namespace talvora
