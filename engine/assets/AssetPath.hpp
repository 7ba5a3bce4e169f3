#pragma once

#include <string>
#include <string_view>

// Assets are looked up by their paths without the extension, in any letter case.
namespace talvora::AssetPath {

std::string lower(std::string_view path);
// "Assets/UI/Common/Button.txt" gives "assets/ui/common/button".
std::string key(std::string_view assetName);
// The part after the last slash.
std::string file(std::string_view path);
// Whole folder and file names only: "ui/button" ends with "button", but not with "ton".
bool endsWith(std::string_view path, std::string_view end);

}  // namespace talvora::AssetPath
