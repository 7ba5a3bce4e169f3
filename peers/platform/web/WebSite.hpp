#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace talvora {

struct WebFile {
  std::string Type, Body;
};

// What the platform and the game's maker have on the web: the pages of content/platform/pages.txt, and portraits.
// `target` is a path with its query, such as "/portraits/1001.png?small".
std::optional<WebFile> FindWebFile(std::string_view target, bool inKorean);

}  // namespace talvora
