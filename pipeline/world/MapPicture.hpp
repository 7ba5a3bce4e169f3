#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "pipeline/world/Mistakes.hpp"

namespace talvora {

// What a letter of a map picture stands for: words of the legend such as "group Nut_Thieves patrol 25".
struct MapFeature {
  std::string Kind;
  std::string Name;
  std::string Target;  // its name for scripts
  std::map<std::string, float, std::less<>> Settings;

  float setting(std::string_view name, float otherwise = 0) const;
};

// A map drawn in letters. The first row is the north edge.
struct MapPicture {
  SourcePlace Place;
  std::map<std::string, std::string, std::less<>> Settings;  // "map", "cell" and so on
  std::map<char, MapFeature> Legend;
  std::vector<std::string> Rows;
};

MapPicture readMapPicture(const std::filesystem::path& file, Mistakes& mistakes);

}  // namespace talvora
