#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

#include "engine/base/Math.hpp"
#include "pipeline/events/Mistakes.hpp"

namespace talvora {
namespace XDR {
class IMessage;
}
struct Master_Map;
struct Master_Notices;
struct ScriptVocabulary;

// A building of a new player. The game server creates it; it isn't part of the tables.
struct StartBuilding {
  SourceLocation Location;
  int BuildingId = 0;
  int Level = 1;
  int X = 0;  // grid cell with the lowest x and z
  int Y = 0;
  int Rotate = 0;
};

struct StartGoods {
  int RewardType = 0;  // a RewardType: item, piggy, bird or cart
  int Id = 0;
  int Count = 0;
};

// The ground below a map's objects, from which the packer models the terrain. Rows run from north to south. The
// south-west corner is the world's origin.
struct MapGround {
  static constexpr char Water = '~';
  static constexpr char Field = '.';
  static constexpr char Road = '=';
  static constexpr char Rock = '^';

  float CellSize = 0;  // world units
  std::vector<std::string> Rows;
  std::vector<Vec2> Paved;  // centres of the round areas where roads begin or meet
};

// A picture, model, effect or sound that a table or layout names.
struct WorldAsset {
  std::string Kind;  // "sprite", "model", "effect" or "sound"
  std::string Name;
  SourceLocation Location;  // first place where it is named
  bool operator<(const WorldAsset& other) const { return std::tie(Kind, Name) < std::tie(other.Kind, other.Name); }
};

// Contains all mistakes in the sources, one per line, each with its file and line number.
class SampleWorldError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// The game's world, read from the text sources in content/world. The local game server and the content packer use it.
// References to tables and layouts are valid as long as this object exists.
class SampleWorld {
 public:
  // Reads and checks all sources. Throws SampleWorldError if they contain mistakes.
  static SampleWorld load(const std::filesystem::path& folder);

  SampleWorld(SampleWorld&&) noexcept;
  SampleWorld& operator=(SampleWorld&&) noexcept;
  ~SampleWorld();

  // The names of the client's 59 tables, such as "item", in the order in which the client applies them.
  const std::vector<std::string>& tableNames() const;

  // Returns the message with all rows of a table, such as Master_Items for "item"; null if there is no such table.
  const XDR::IMessage* table(std::string_view name) const;

  // Returns the id of a row by its name in the sources, such as 10000 for "item" and "Timber"; 0 if not found.
  int numberOf(std::string_view table, std::string_view rowName) const;

  // The notices shown in the game, which aren't sent with the tables. Each Notice contains all languages, separated by
  // |.
  const Master_Notices& notices() const;

  // The ids of all world maps and dungeons. The village has no layout.
  const std::vector<int>& layoutIds() const;

  // Returns the message that the server sends for a map; null if the map has no layout.
  const Master_Map* layout(int mapId) const;

  // Return the same layout as a JSON document for the client, and its asset path below "World/Fields/".
  std::string layoutDocument(int mapId) const;
  std::string layoutAsset(int mapId) const;

  const MapGround* ground(int mapId) const;

  const std::vector<StartBuilding>& startBuildings() const;
  const std::vector<StartGoods>& startGoods() const;
  const std::vector<int>& startBushes() const;  // bushes that are removed from the beginning, at least one on each map

  const std::set<WorldAsset>& assets() const;
  // Returns all names that event sources can use, including those of the events.
  const ScriptVocabulary& scriptVocabulary() const;

 private:
  struct Content;
  explicit SampleWorld(std::unique_ptr<Content> content);
  std::unique_ptr<Content> content_;
};

}  // namespace talvora
