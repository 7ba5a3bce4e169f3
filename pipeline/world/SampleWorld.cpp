/*
 * Loads a world from a folder of text files and then answers questions about it. load() fills a
 * Content in stages, each building on the one before: schema, tables, maps and starting equipment,
 * then events and checks. Mistakes are gathered within a stage and thrown together at its end, so
 * the next stage can rely on valid data. After that the accessors only read; the references and
 * pointers they return lead into the Content and last as long as it does.
 */
#include "pipeline/world/SampleWorld.hpp"

#include <algorithm>
#include <map>

#include "client/protocol/messages/masterdata/Buildings.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "client/protocol/messages/masterdata/Quests.hpp"
#include "pipeline/world/MapBuilder.hpp"
#include "pipeline/world/WorldAssets.hpp"
#include "pipeline/world/WorldCheck.hpp"
#include "pipeline/world/WorldEvents.hpp"
#include "pipeline/world/WorldRules.hpp"

namespace talvora {
namespace {

// This table is left out of tableNames() and table(); notices() is the way to reach it.
constexpr std::string_view Notices = "notice";
constexpr std::string_view VillagePicture = "MyVillage.txt";

std::vector<std::filesystem::path> filesIn(const std::filesystem::path& folder) {
  std::vector<std::filesystem::path> files;
  for (const auto& entry : std::filesystem::directory_iterator(folder)) {
    if (entry.path().extension() == ".txt") files.push_back(entry.path());
  }
  // The order of a directory_iterator is unspecified. Sorting gives mistakes and layouts the same
  // order on every run.
  std::sort(files.begin(), files.end());
  return files;
}

// Only reads the keys of the texts, because the packer reads the texts themselves.
TextKeys readTextKeys(const std::filesystem::path& folder) {
  TextKeys keys;
  for (const std::filesystem::path& file : filesIn(folder)) {
    if (file.stem().has_extension()) continue;  // translations such as birds.jpn.txt have the same keys
    for (const SourceLine& line : readSourceLines(file)) keys.insert(splitCells(line.Text).front().Text);
  }
  return keys;
}

// Writes three numbers per cell, row by row from the north: ground, bush id and 0. "Sea" gives 0,
// 0, 0, and a bush with the id 7 gives 1, 7, 0, since bushes stand on ground 1. The picture must
// have been read without mistakes: front() needs a row, and at() needs each letter in the legend.
Master_MyVillage villageOf(const MapPicture& picture, const WorldTables& tables, Mistakes& mistakes) {
  static const std::map<std::string, int, std::less<>> grounds{{"Sea", 0}, {"Ground", 1}, {"Hill", 2}};
  Master_MyVillage village;
  village.startX = static_cast<int>(picture.setting("StartX"));
  village.startY = static_cast<int>(picture.setting("StartY"));
  village.height = static_cast<int>(picture.Rows.size());
  village.width = static_cast<int>(picture.Rows.front().size());
  for (const std::string& row : picture.Rows) {
    for (const char letter : row) {
      const std::string& kind = picture.Legend.at(letter).Kind;
      const auto ground = grounds.find(kind);
      // An id of 0 means that no bush has this name.
      const int bush = ground == grounds.end() ? tables.findRowId("bush", kind) : 0;
      if (ground == grounds.end() && bush == 0) {
        mistakes.add(picture.Location, kind + " is neither a ground nor a bush");
        // The village is incomplete here, but the mistake makes load() throw before anything
        // checks or returns it.
        return village;
      }
      village.data.insert(village.data.end(), {ground == grounds.end() ? 1 : ground->second, bush, 0});
    }
  }
  return village;
}

// Works on a copy of the rows and replaces each letter with one of four kinds of ground.
MapGround createGround(const MapPicture& picture) {
  MapGround ground{picture.setting("cell"), picture.Rows, {}};
  for (std::size_t row = 0; row < ground.Rows.size(); ++row) {
    for (std::size_t column = 0; column < ground.Rows[row].size(); ++column) {
      char& letter = ground.Rows[row][column];
      const std::string& kind = picture.Legend.at(letter).Kind;
      if (kind == "start" || kind == "paving")
        ground.Paved.push_back((Vec2(column, ground.Rows.size() - 1 - row) + 0.5f) * ground.CellSize);
      const bool water = kind == "Water" || kind == "fish";
      const bool road = kind == "Road" || picture.Legend.at(letter).setting("road") != 0;
      // Water wins over road, and road over rock; whatever is left, such as a start without a
      // "road" setting, becomes field. The letter is replaced last because the lookups above need
      // the original.
      letter = water ? MapGround::Water : road ? MapGround::Road : kind == "Rock" ? MapGround::Rock : MapGround::Field;
    }
  }
  return ground;
}

// Either has a number for each requested column or is dropped, so users can index Numbers without
// checking its size.
struct StartRow {
  SourceLocation Location;
  std::vector<int> Numbers;  // in the order of the columns
};

// Reads a table of what new players start with. The client doesn't need it, so its rows have no message class.
std::vector<StartRow> readStartTable(const std::filesystem::path& folder, const std::string& name,
                                     const std::vector<std::string>& columns, const WorldSchema& schema,
                                     const RowNames& names, Mistakes& mistakes) {
  std::map<std::string, ColumnKind, std::less<>> kinds;
  // As whole numbers, cells can hold formulas or names of rows, which RowValues turns into ids.
  for (const std::string& column : columns) kinds[column] = ColumnKind::Whole;
  std::vector<StartRow> rows;
  for (const SourceRow& source :
       readTableSource(folder / "tables" / (name + ".txt"), name, {columns.begin(), columns.end()}, mistakes)) {
    // Each row gets its own RowValues, because an exception leaves the columns in progress marked
    // as open. The schema has to describe the table, as the pointer is followed unchecked.
    RowValues values(source, *schema.table(name), schema, names, kinds);
    try {
      StartRow& row = rows.emplace_back(StartRow{source.Location, {}});
      for (const std::string& column : columns) {
        row.Numbers.push_back(static_cast<int>(readNumber(values.value(column)).value_or(0)));
      }
    } catch (const std::exception& error) {
      // The row was added before its values were calculated, so a failure has to take the
      // unfinished one out again. The following rows are still read.
      rows.pop_back();
      mistakes.add(source.Location, error.what());
    }
  }
  return rows;
}

}  // namespace

// Everything a loaded world owns. Layouts follows the order of the files, while Records and
// Grounds hold the same maps by id.
struct SampleWorld::Content {
  WorldSchema Schema;
  WorldTables Tables;
  std::vector<std::string> TableNames;
  std::vector<MapLayout> Layouts;
  std::vector<int> LayoutIds;
  std::map<int, Master_Map> Records;
  std::map<int, MapGround> Grounds;
  std::vector<StartBuilding> Buildings;
  std::vector<StartGoods> Goods;
  std::vector<int> Bushes;
  std::set<WorldAsset> Assets;
  ScriptVocabulary Vocabulary;

  void readMaps(const std::filesystem::path& folder, Mistakes& mistakes) {
    for (const std::filesystem::path& file : filesIn(folder)) {
      const MapPicture picture = readMapPicture(file, mistakes);
      // This also applies to mistakes from earlier files: the remaining pictures are still read,
      // to report their mistakes, but nothing more is built.
      if (!mistakes.none()) continue;  // a layout can't be built from an invalid picture
      if (file.filename() == VillagePicture) {
        auto villages = std::make_unique<Master_MyVillages>();
        villages->Data.push_back(villageOf(picture, Tables, mistakes));
        Tables.setRows("myvillage", std::move(villages), {picture.Location});
        // The village becomes a table with a single row, so it has no layout, record or ground.
        continue;
      }
      MapLayout layout = buildMapLayout(picture, Tables, mistakes);
      if (!mistakes.none()) continue;
      Records[layout.MapId] = layout.record();
      Grounds[layout.MapId] = createGround(picture);
      // Moving the layout comes last, because the lines above still read it.
      Layouts.push_back(std::move(layout));
    }
    // The keys of a std::map are sorted and unique, so the ids are ascending.
    for (const auto& [mapId, record] : Records) LayoutIds.push_back(mapId);
  }

  void readNewPlayer(const std::filesystem::path& folder, Mistakes& mistakes) {
    const RowNames& names = Tables.names();
    // The indexes below follow the order of this column list, so both have to change together.
    for (const auto& [place, row] : readStartTable(folder, "startbuilding", {"BuildingId", "Level", "X", "Y", "Rotate"},
                                                   Schema, names, mistakes)) {
      Buildings.push_back({place, row[0], row[1], row[2], row[3], row[4]});
    }
    for (const auto& [place, row] :
         readStartTable(folder, "startgoods", {"RewardType", "Id", "Count"}, Schema, names, mistakes)) {
      Goods.push_back({row[0], row[1], row[2]});
    }
    for (const Master_Bush& bush : Tables.rows<Master_Bushes>()) {
      // Only bushes with 0 in this column belong to a new player's village.
      if (bush.BushUnlockBefore == 0) Bushes.push_back(bush.BushId);
    }
  }
};

// Throws a SampleWorldError with the collected report if a stage finds mistakes, so a SampleWorld
// exists only for a folder that passed all the checks.
SampleWorld SampleWorld::load(const std::filesystem::path& folder) {
  auto content = std::make_unique<Content>();
  Mistakes mistakes;
  const auto stopAtMistakes = [&] {
    if (!mistakes.none()) throw SampleWorldError(mistakes.report(folder));
  };
  content->Schema = WorldSchema::read(folder / "schema.txt", mistakes);
  checkSchema(content->Schema, mistakes);
  // The tables are read with the help of the schema, so they have to wait until it is valid.
  stopAtMistakes();
  content->Tables = WorldTables::read(folder, content->Schema, mistakes);
  stopAtMistakes();
  content->readMaps(folder / "maps", mistakes);
  content->readNewPlayer(folder, mistakes);
  const TextKeys texts = readTextKeys(folder / "texts");
  // Maps, starting equipment and texts share one stop, so a report can cover all three.
  stopAtMistakes();

  content->Vocabulary = readWorldEvents(folder, content->Tables, content->Schema, texts, mistakes);
  checkTables(content->Tables, content->Schema, texts, mistakes);
  checkRules(content->Tables, mistakes);
  checkLayouts(content->Layouts, content->Tables, mistakes);
  checkVillage(content->Buildings, content->Bushes, content->Tables, mistakes);
  // The events and all four checks run before this stop, for the same reason.
  stopAtMistakes();

  for (const WorldTable& table : content->Tables.all()) {
    if (table.Schema->Name != Notices) content->TableNames.push_back(table.Schema->Name);
  }
  // Comes after the last stop, so that assets are gathered only from tables and layouts that
  // passed the checks.
  content->Assets = collectAssets(content->Tables, content->Schema, content->Layouts);
  return SampleWorld(std::move(content));
}

// The move operations and the destructor are defined here because unique_ptr needs the complete
// Content to delete it. A move hands over the pointer only, so references into the Content stay
// valid.
SampleWorld::SampleWorld(std::unique_ptr<Content> content) : content_(std::move(content)) {}
SampleWorld::SampleWorld(SampleWorld&&) noexcept = default;
SampleWorld& SampleWorld::operator=(SampleWorld&&) noexcept = default;
SampleWorld::~SampleWorld() = default;

const std::vector<std::string>& SampleWorld::tableNames() const { return content_->TableNames; }

// Returns null for an unknown name and also for the notices.
const XDR::IMessage* SampleWorld::table(std::string_view name) const {
  const WorldTable* table = name == Notices ? nullptr : content_->Tables.find(name);
  return table ? table->List.get() : nullptr;
}

int SampleWorld::findRowId(std::string_view table, std::string_view rowName) const {
  return content_->Tables.findRowId(table, rowName);
}

const Master_Notices& SampleWorld::notices() const {
  // Relies on the notice table being there and holding Master_Notices; neither is tested.
  return static_cast<const Master_Notices&>(*content_->Tables.find(Notices)->List);
}

const std::vector<int>& SampleWorld::layoutIds() const { return content_->LayoutIds; }

const Master_Map* SampleWorld::layout(int mapId) const {
  const auto found = content_->Records.find(mapId);
  return found == content_->Records.end() ? nullptr : &found->second;
}

// Creates the JSON anew on each call, and returns an empty text for an unknown id.
std::string SampleWorld::layoutJson(int mapId) const {
  for (const MapLayout& layout : content_->Layouts) {
    if (layout.MapId == mapId) return layout.toJson();
  }
  return "";
}

std::string SampleWorld::layoutAssetPath(int mapId) const {
  const Master_Map* map = layout(mapId);
  // Drops whatever precedes "World/Fields/": "Assets/World/Fields/Cave" becomes
  // "World/Fields/Cave". The path has to contain that part, or substr() throws std::out_of_range.
  return map ? map->AssetPath.substr(map->AssetPath.find("World/Fields/")) : "";
}

// Null for an unknown id.
const MapGround* SampleWorld::ground(int mapId) const {
  const auto found = content_->Grounds.find(mapId);
  return found == content_->Grounds.end() ? nullptr : &found->second;
}

const std::vector<StartBuilding>& SampleWorld::startBuildings() const { return content_->Buildings; }
const std::vector<StartGoods>& SampleWorld::startGoods() const { return content_->Goods; }
const std::vector<int>& SampleWorld::startBushes() const { return content_->Bushes; }
const ScriptVocabulary& SampleWorld::scriptVocabulary() const { return content_->Vocabulary; }
const std::set<WorldAsset>& SampleWorld::assets() const { return content_->Assets; }

}  // namespace talvora
