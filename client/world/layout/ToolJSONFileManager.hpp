#pragma once

#include <filesystem>
#include <nlohmann/json_fwd.hpp>

#include "client/world/layout/MapInfo.hpp"

// Reads and writes layouts as JSON, for the game and the map tools. Reading throws a LayoutError if something is
// missing or invalid.
namespace talvora::ToolJSONFileManager {

using Json = nlohmann::ordered_json;

inline constexpr const char* DefaultSavePath = "Assets/ResourcesForBundle/World/Fields";

// Load a text asset. The part of `path` before "World" is ignored.
Json LoadData(std::string_view path);
MapInfo LoadMapInfo(std::string_view path);
std::vector<TemplateInfo> LoadTemplateInfoList(std::string_view path);

MapInfo JSONToMapInfo(const Json& document);
TemplateInfo JSONToTemplateInfo(const Json& entry);
ObjectInfo JSONToMapObject(const Json& entry);

Json MapInfoToJSON(const MapInfo& map);
Json TemplateInfoToJSON(const TemplateInfo& info);
Json ObjectInfoToJSON(const ObjectInfo& object);

// Save a layout below the project folder `project`. Return false if the file can't be written.
bool SaveMapInfo(const std::filesystem::path& project, const MapInfo& map, const std::string& fileName);
bool SaveTemplateInfoList(const std::filesystem::path& project, const std::vector<TemplateInfo>& templates);
bool SaveData(const std::filesystem::path& file, const Json& document);

// There is no binary format for layouts, so these functions write nothing and return an empty layout.
inline void PrintMapInfoToBinary(const MapInfo&, const std::string& /*fileName*/, bool /*isBattleData*/) {}
inline MapInfo LoadBinaryMapInfo(const std::string& /*fileName*/, bool /*isBattleData*/) { return {}; }

// Vectors are written as "1.5,0,-2". When reading, additional numbers are ignored.
Vec3 StringToVector3(std::string_view text);
Vec4 StringToVector4(std::string_view text);
std::string Vector3ToString(Vec3 vector);
std::string Vector4ToString(Vec4 vector);

}  // namespace talvora::ToolJSONFileManager
