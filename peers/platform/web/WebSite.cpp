/*
 * Produces the content of the platform's small web site: text pages, portraits and two JSON lists
 * of pictures. FindWebFile tries the portrait folder first and then searches PagesSource, where
 * FindPage picks the block for the path and TranslationIn picks the language of each line. The
 * lists are built separately from fixed tables.
 */
#include "peers/platform/web/WebSite.hpp"

#include <array>
#include <charconv>
#include <sstream>

#include "peers/platform/web/Portrait.hpp"

namespace talvora {

// A line that starts with "/" lists the paths of a page. The lines below it, indented by two
// spaces, hold its title and then its paragraphs.
extern const char* const PagesSource;

namespace {

// Returns true if one of the paths in `names`, which are separated by spaces, matches `target`. A path with a query
// matches every target that starts with it.
bool MatchesTarget(const std::string& names, std::string_view target) {
  std::istringstream words(names);
  for (std::string name; words >> name;) {
    // "/news" matches "/news?id=3", and "/news?id=3" also matches "/news?id=35".
    if (name.find('?') == std::string::npos ? name == target.substr(0, target.find('?')) : target.starts_with(name))
      return true;
  }
  return false;
}

// Returns the part of "English | Korean | ..." in the given language, or the English one.
std::string TranslationIn(std::string_view language, const std::string& line) {
  // Must be in the order of the columns in the text.
  constexpr std::array<std::string_view, 5> Order{"en", "ko", "ja", "zh", "th"};
  std::size_t start = 0;
  for (const std::string_view code : Order) {
    const std::size_t bar = line.find(" | ", start);
    // In the last column `bar` is npos, and substr then stops at the end of the line. For "A | B",
    // "ko" gives "B", while "ja" finds no third column and gets "A".
    if (language.starts_with(code)) return line.substr(start, bar - start);
    if (bar == std::string::npos) break;
    start = bar + 3;
  }
  return line.substr(0, line.find(" | "));
}

std::optional<std::string> FindPage(std::string_view target, std::string_view language) {
  std::istringstream lines(PagesSource);
  std::string line;
  while (std::getline(lines, line) && !(line.starts_with('/') && MatchesTarget(line, target))) continue;

  std::string page;
  // Continues where the search stopped. If no path matched, the stream is at its end, the page
  // stays empty and the result is nullopt.
  while (std::getline(lines, line) && line.starts_with("  ")) {
    const std::string text = TranslationIn(language, line.substr(2));
    page += page.empty() ? "<!DOCTYPE html>\n<meta charset=\"utf-8\">\n<title>" + text + "</title>\n"
                         : "<p>" + text + "</p>\n";
  }
  return page.empty() ? std::nullopt : std::optional(page);
}

}  // namespace

std::optional<WebFile> FindWebFile(std::string_view target, std::string_view language) {
  if (constexpr std::string_view folder = "/portraits/"; target.starts_with(folder)) {
    std::uint64_t look = 0;
    // Parsing stops at the first character that isn't a digit, so "1001.png?small" gives 1001.
    // Without a valid number `look` stays 0, which draws the silhouette.
    std::from_chars(target.data() + folder.size(), target.data() + target.size(), look);
    return WebFile{"image/png", DrawPortrait(look, target.ends_with("?small") ? 64 : 128)};
  }
  if (auto page = FindPage(target, language)) return WebFile{"text/html; charset=utf-8", *std::move(page)};
  return std::nullopt;
}

std::string NoticeList(const std::string& site, std::string_view nation, std::chrono::system_clock::time_point now) {
  using std::chrono::weeks;
  constexpr struct {
    const char *Poster, *Page;
  } News[]{{"welcome", "/news"}, {"geese", "/news/geese"}, {"stands", "/news/stands"}};
  // Weeks are counted from 1 January 1970, a Thursday, so the news changes on Thursdays at
  // midnight UTC. Week 2900 leaves the remainder 2 and shows "stands".
  const auto week = std::chrono::floor<weeks>(now);
  const auto& news = News[static_cast<std::size_t>(week.time_since_epoch().count()) % std::size(News)];
  const auto unixTime = [](std::chrono::sys_seconds time) { return time.time_since_epoch().count(); };
  std::ostringstream list;
  const auto add = [&](int key, const char* poster, const char* page) {
    // The poster's name includes the nation, as in "/posters/geese-KOR.png".
    list << R"({"key": )" << key << R"(, "img_addr": ")" << site << "/posters/" << poster << '-' << nation
         << R"(.png", "link_addr": ")" << site << page
         << R"(", "new_popup": false, "param": true, "event_view": 0, "event_start": )" << unixTime(week)
         << R"(, "event_end": )" << unixTime(week + weeks(1)) << "}";
  };
  list << R"({"items": [)";
  add(1, news.Poster, news.Page);
  list << ", ";
  // This notice is on the list every week.
  add(2, "gems", "/supports.quenda.event");
  list << "]}";
  return list.str();
}

std::string MakeLoadingPictureList(const std::string& site) {
  std::string items;
  // The keys count up from 1 in the order of the pictures.
  for (int key = 0; const char* picture : {"road", "camp", "isles"}) {
    items += items.empty() ? "" : ", ";
    items += R"({"key": )" + std::to_string(++key) + R"(, "img_addr": ")" + site + "/posters/loading-" + picture +
             R"(.png"})";
  }
  return R"({"items": [)" + items + "]}";
}

}  // namespace talvora
