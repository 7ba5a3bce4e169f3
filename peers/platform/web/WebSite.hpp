#pragma once

#include <chrono>
#include <optional>
#include <string>
#include <string_view>

namespace talvora {

struct WebFile {
  std::string Type, Body;
};

// Returns a page from content/platform/pages.txt or a portrait. `target` is a path with an optional query, such as
// "/portraits/1001.png?small". `language` is a code such as "ja" or "zh-TW".
std::optional<WebFile> FindWebFile(std::string_view target, std::string_view language);

// Returns the notice service's response for a nation such as "KOR". `site` is the base address of links and pictures.
// The notices are valid for a week, and each week has different news.
std::string NoticeList(const std::string& site, std::string_view nation, std::chrono::system_clock::time_point now);

// Returns the list of additional pictures for loading screens.
std::string MakeLoadingPictureList(const std::string& site);

}  // namespace talvora
