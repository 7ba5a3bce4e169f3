#pragma once

#include <optional>
#include <string>

namespace talvora {

// These need the program's window. Without one, they return nullopt or false.
std::optional<std::string> clipboardText();
bool setClipboardText(const std::string& text);

}  // namespace talvora
