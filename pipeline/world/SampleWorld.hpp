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

// A building that each new player has. Only the game server uses it, so it isn't part of the client's tables.
struct StartBuilding {
  SourceLocation Location;
  int BuildingId = 0;
  int Level = 1;
  int X = 0;  // lowest x of the building's cells; Y is the lowest z
  int Y = 0;
  int Rotate = 0;
};

struct StartGoods {
  int RewardType = 0;  // the RewardType of an item, piggy, bird or cart
  int Id = 0;
  int Count = 0;
};

// The ground of a map as letters, from which the packer creates the terrain. Rows run from north to south. The
// south-west corner is the world's origin.
struct MapGround {
  static constexpr char Water = '~';
  static constexpr char Field = '.';
  static constexpr char Road = '=';
  static constexpr char Rock = '^';

  float CellSize = 0;  // in world units
  std::vector<std::string> Rows;
  std::vector<Vec2> Paved;  // centres of the round paved areas where roads begin or meet
};

// A picture, model, effect or sound that is used by a table or a layout.
struct WorldAsset {
  std::string Kind;  // "sprite", "model", "effect" or "sound"
  std::string Name;
  SourceLocation Location;  // the first place that uses it
  bool operator<(const WorldAsset& other) const { return std::tie(Kind, Name) < std::tie(other.Kind, other.Name); }
};

// Lists all mistakes in the sources. Each line contains a file name, a line number and the mistake.
class SampleWorldError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// The game's world, read from the text sources in content/world. The local game server and the packer use it.
// References to tables and layouts are valid as long as this object exists.
class SampleWorld {
 public:
  // Reads and checks all sources. Throws SampleWorldError if they contain mistakes.
  static SampleWorld load(const std::filesystem::path& folder);

  SampleWorld(SampleWorld&&) noexcept;
  SampleWorld& operator=(SampleWorld&&) noexcept;
  ~SampleWorld();

  // Returns the names of the client's tables, such as "item", in the order in which the client loads them.
  const std::vector<std::string>& tableNames() const;

  // Returns a message with all rows of a table, such as Master_Items for "item". Null if there is no such table.
  const XDR::IMessage* table(std::string_view name) const;

  // Returns the id of the row with this name in the sources. For example, "Timber" in "item" is 10000. Returns 0 if not
  // found.
  int findRowId(std::string_view table, std::string_view rowName) const;

  // Returns the notices shown in the game, which aren't sent with the tables. Each text contains all languages,
  // separated by |.
  const Master_Notices& notices() const;

  // Returns the ids of all world maps and dungeons. The village has no layout.
  const std::vector<int>& layoutIds() const;

  // Returns a map's layout as the server sends it. Null if the map has no layout.
  const Master_Map* layout(int mapId) const;

  // Return a map's layout as a JSON file for the client, and the asset path of this file.
  std::string layoutJson(int mapId) const;
  std::string layoutAssetPath(int mapId) const;

  const MapGround* ground(int mapId) const;

  const std::vector<StartBuilding>& startBuildings() const;
  const std::vector<StartGoods>& startGoods() const;
  const std::vector<int>& startBushes() const;  // bushes and clouds that are cleared for new players

  const std::set<WorldAsset>& assets() const;
  // Returns the names that the source files of events can use, such as those of table rows and texts.
  const ScriptVocabulary& scriptVocabulary() const;

 private:
  struct Content;
  explicit SampleWorld(std::unique_ptr<Content> content);
  std::unique_ptr<Content> content_;
};

}  // namespace talvora
