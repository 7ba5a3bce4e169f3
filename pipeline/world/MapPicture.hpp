#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "pipeline/events/Mistakes.hpp"

namespace talvora {

using MapSettings = std::map<std::string, float, std::less<>>;
float settingOf(const MapSettings& settings, std::string_view name, float otherwise);

// The meaning of a letter in a map picture. The legend contains entries such as "group Nut_Thieves patrol 25".
struct MapFeature {
  SourceLocation Location;
  std::string Kind;
  std::string Name;
  std::string Target;  // name that scripts use for the object
  MapSettings Settings;

  float setting(std::string_view name, float otherwise = 0) const { return settingOf(Settings, name, otherwise); }
};

// A map drawn with letters. The first row is the northern edge.
struct MapPicture {
  SourceLocation Location;
  std::string Name;      // the map's name in the tables; empty for the village
  MapSettings Settings;  // contains "cell"; for the village, "StartX" and "StartY"
  std::map<char, MapFeature> Legend;
  std::vector<std::string> Rows;

  float setting(std::string_view name) const { return settingOf(Settings, name, 0); }
};

MapPicture readMapPicture(const std::filesystem::path& file, Mistakes& mistakes);

}  // namespace talvora
