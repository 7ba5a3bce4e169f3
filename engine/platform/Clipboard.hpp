#pragma once

#include <optional>
#include <string>

namespace talvora {

// What was copied in this or another program. None, and false, without a window.
std::optional<std::string> clipboardText();
bool setClipboardText(const std::string& text);

}  // namespace talvora
