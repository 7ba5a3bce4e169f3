#pragma once

#include <string>

namespace talvora {

namespace DeviceClipboard {

std::string GetValue();
void SetValue(const std::string& text);

}  // namespace DeviceClipboard

}  // namespace talvora
