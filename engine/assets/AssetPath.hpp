#pragma once

#include <string>
#include <string_view>

// Assets are found by their paths, without the extension and ignoring case.
namespace talvora::AssetPath {

std::string toLower(std::string_view path);
// Converts "Assets/UI/Common/Button.txt" to "assets/ui/common/button".
std::string key(std::string_view assetName);
// Returns the part after the last slash.
std::string fileName(std::string_view path);
// Compares whole folder and file names: "ui/button" ends with "button", but not with "ton".
bool endsWith(std::string_view path, std::string_view end);

}  // namespace talvora::AssetPath
