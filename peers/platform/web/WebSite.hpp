#pragma once

#include <chrono>
#include <optional>
#include <string>
#include <string_view>

namespace talvora {

struct WebFile {
  std::string Type, Body;
};

// What the platform and the game's maker have on the web: the pages of content/platform/pages.txt, and portraits.
// `target` is a path with its query, such as "/portraits/1001.png?small"; `language` a code such as "ja" or "zh-TW".
std::optional<WebFile> FindWebFile(std::string_view target, std::string_view language);

// The answer of the notice service to a player of that nation ("KOR"). The notices' links and pictures lie below the
// address `site`; they run for a week, and the next one has other news.
std::string NoticeList(const std::string& site, std::string_view nation, std::chrono::system_clock::time_point now);

// What the maker adds to the game's own picture for its loading screens.
std::string LoadingPictureList(const std::string& site);

}  // namespace talvora
