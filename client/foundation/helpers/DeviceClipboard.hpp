#pragma once

#include <string>

namespace talvora {

// What the player has copied, here or elsewhere.
namespace DeviceClipboard {

std::string GetValue();
void SetValue(const std::string& text);

}  // namespace DeviceClipboard

}  // namespace talvora
