#pragma once

#include <filesystem>
#include <nlohmann/json_fwd.hpp>

#include "client/world/layout/MapInfo.hpp"

// Layouts as JSON documents. The game reads them; the tools that make maps write them. Whatever reads throws a
// LayoutError for what is missing or makes no sense.
namespace talvora::ToolJSONFileManager {

using Json = nlohmann::ordered_json;

inline constexpr const char* DefaultSavePath = "Assets/ResourcesForBundle/World/Fields";

// From the text asset that the path names from its "World" on.
Json LoadData(std::string_view path);
MapInfo LoadMapInfo(std::string_view path);
std::vector<TemplateInfo> LoadTemplateInfoList(std::string_view path);

MapInfo JSONToMapInfo(const Json& document);
TemplateInfo JSONToTemplateInfo(const Json& entry);
ObjectInfo JSONToMapObject(const Json& entry);

Json MapInfoToJSON(const MapInfo& map);
Json TemplateInfoToJSON(const TemplateInfo& info);
Json ObjectInfoToJSON(const ObjectInfo& object);

// Into the project at `project`. False where the file can't be written.
bool SaveMapInfo(const std::filesystem::path& project, const MapInfo& map, const std::string& fileName);
bool SaveTemplateInfoList(const std::filesystem::path& project, const std::vector<TemplateInfo>& templates);
bool SaveData(const std::filesystem::path& file, const Json& document);

// Layouts have no binary form: nothing is written, and an empty one is read.
inline void PrintMapInfoToBinary(const MapInfo&, const std::string& /*fileName*/, bool /*isBattleData*/) {}
inline MapInfo LoadBinaryMapInfo(const std::string& /*fileName*/, bool /*isBattleData*/) { return {}; }

// "1.5,0,-2". Numbers beyond the last are ignored.
Vec3 StringToVector3(std::string_view text);
Vec4 StringToVector4(std::string_view text);
std::string Vector3ToString(Vec3 vector);
std::string Vector4ToString(Vec4 vector);

}  // namespace talvora::ToolJSONFileManager
