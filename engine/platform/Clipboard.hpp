#pragma once

#include <optional>
#include <string>

namespace talvora {

// The system's clipboard. Without a window, the first returns nothing and the second false.
std::optional<std::string> clipboardText();
bool setClipboardText(const std::string& text);

}  // namespace talvora
