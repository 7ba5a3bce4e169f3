#pragma once

#include <optional>
#include <string>

namespace talvora {

// These access the system's clipboard. They return nothing or false if the program has no window.
std::optional<std::string> clipboardText();
bool setClipboardText(const std::string& text);

}  // namespace talvora
