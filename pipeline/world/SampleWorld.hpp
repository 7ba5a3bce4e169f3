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

// What a new player owns before the first request. None of it is a master table: the game server hands it out.
struct StartBuilding {
  SourcePlace Place;
  int BuildingId = 0;
  int Level = 1;
  int X = 0;  // grid cell of the corner with the lowest x and z
  int Y = 0;
  int Rotate = 0;
};

struct StartGoods {
  int RewardType = 0;  // the kinds that rewards use: items, piggies, birds, carts
  int Id = 0;
  int Count = 0;
};

// The lie of the land under a map's objects, from which the packer models the terrain. Rows run from north to south;
// the south-west corner is the world's origin.
struct MapGround {
  static constexpr char Water = '~';
  static constexpr char Field = '.';
  static constexpr char Road = '=';
  static constexpr char Rock = '^';

  float CellSize = 0;  // world units
  std::vector<std::string> Rows;
  std::vector<Vec2> Paved;  // the middles of the round places where roads begin or meet
};

// A picture, model, effect or sound that a table or layout names.
struct WorldAsset {
  std::string Kind;  // "sprite", "model", "effect" or "sound"
  std::string Name;
  SourcePlace Place;  // the first that names it
  bool operator<(const WorldAsset& other) const { return std::tie(Kind, Name) < std::tie(other.Kind, other.Name); }
};

// Every mistake of the sources in one message, one a line, each with its file and line.
class SampleWorldError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// The world that the local game server serves and the content packer packs, read from the text sources in
// content/world. Tables and layouts keep their addresses as long as the world lives.
class SampleWorld {
 public:
  // Reads and checks everything. Throws SampleWorldError when a source has a mistake or refers to nothing.
  static SampleWorld load(const std::filesystem::path& folder);

  SampleWorld(SampleWorld&&) noexcept;
  SampleWorld& operator=(SampleWorld&&) noexcept;
  ~SampleWorld();

  // The 59 table names that the client knows, such as "item", in the order in which it applies them.
  const std::vector<std::string>& tableNames() const;

  // The list record of a table, such as Master_Items for "item"; null for a name that is no table.
  const XDR::IMessage* table(std::string_view name) const;

  // The number of the row that the sources call so, such as 10000 for "item" and "Timber"; 0 for none.
  int numberOf(std::string_view table, std::string_view rowName) const;

  // The in-game notices, which travel apart from the tables. Each Notice is written in all languages, with | between.
  const Master_Notices& notices() const;

  // Ids of the world maps and dungeons that have a layout. The home village has none.
  const std::vector<int>& layoutIds() const;

  // What the server sends for a map id; null when the map has no layout.
  const Master_Map* layout(int mapId) const;

  // The same layout as the JSON document that ships with the client, and its asset path below "World/Fields/".
  std::string layoutDocument(int mapId) const;
  std::string layoutAsset(int mapId) const;

  const MapGround* ground(int mapId) const;

  const std::vector<StartBuilding>& startBuildings() const;
  const std::vector<StartGoods>& startGoods() const;
  const std::vector<int>& startBushes() const;  // unlocked from the beginning, one or more on each map

  const std::set<WorldAsset>& assets() const;
  // The names that the sources of its events may use, theirs among them.
  const ScriptVocabulary& scriptVocabulary() const;

 private:
  struct Content;
  explicit SampleWorld(std::unique_ptr<Content> content);
  std::unique_ptr<Content> content_;
};

}  // namespace talvora
