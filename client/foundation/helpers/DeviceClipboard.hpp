#pragma once

#include <string>

namespace talvora {

// Reads and writes the device's clipboard.
namespace DeviceClipboard {

std::string GetValue();
void SetValue(const std::string& text);

}  // namespace DeviceClipboard

}  // namespace talvora
