#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "pipeline/events/Mistakes.hpp"

namespace talvora {

using MapSettings = std::map<std::string, float, std::less<>>;
float settingOf(const MapSettings& settings, std::string_view name, float otherwise);

// What a letter of a map picture stands for: words of the legend such as "group Nut_Thieves patrol 25".
struct MapFeature {
  SourcePlace Place;
  std::string Kind;
  std::string Name;
  std::string Target;  // its name for scripts
  MapSettings Settings;

  float setting(std::string_view name, float otherwise = 0) const { return settingOf(Settings, name, otherwise); }
};

// A map drawn in letters. The first row is the north edge.
struct MapPicture {
  SourcePlace Place;
  std::string Name;      // of the map in the tables; none for the village
  MapSettings Settings;  // "cell", or the village's "StartX" and "StartY"
  std::map<char, MapFeature> Legend;
  std::vector<std::string> Rows;

  float setting(std::string_view name) const { return settingOf(Settings, name, 0); }
};

MapPicture readMapPicture(const std::filesystem::path& file, Mistakes& mistakes);

}  // namespace talvora
