// Packs the ground of the maps and the objects on it.
#include <algorithm>
#include <map>
#include <nlohmann/json.hpp>
#include <optional>
#include <sstream>

#include "client/masterdata/ColumnText.hpp"
#include "client/protocol/messages/masterdata/Buildings.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "client/protocol/messages/masterdata/Tutorials.hpp"
#include "engine/assets/AssetDecoder.hpp"
#include "engine/assets/AssetPath.hpp"
#include "engine/assets/BundleWriter.hpp"
#include "engine/visual/Texture.hpp"
#include "pipeline/packer/Packer.hpp"
#include "pipeline/packer/Packing.hpp"
#include "pipeline/packer/models/Island.hpp"
#include "pipeline/packer/models/Thicket.hpp"
#include "pipeline/packer/sprites/Lettering.hpp"
#include "pipeline/packer/sprites/Minimap.hpp"
#include "pipeline/packer/sprites/SpriteSource.hpp"
#include "pipeline/world/SampleWorld.hpp"

namespace talvora::pipeline {

namespace {

// Length of a cell's side. The ground and the bushes must use the same value, or the bushes would
// no longer stand on their cells.
constexpr float VillageCell = 5;

// Converts the village's grid to a plan like those of the other maps, with rows of letters from north to south.
GroundPlan createVillagePlan(const Master_MyVillage& village) {
  // startY is the northernmost row and y falls with each row, so the corner has to be computed
  // from the last one. With startY 10 and height 4, the rows lie at 10, 9, 8 and 7, and the
  // corner's y is 7 * 5 = 35.
  GroundPlan plan{VillageCell, Vec2(village.startX, village.startY - village.height + 1) * VillageCell, {}, {}, true};
  for (int row = 0; row < village.height; ++row) {
    std::string letters;
    for (int column = 0; column < village.width; ++column) {
      // Each cell has three numbers, stored row by row: the first is the ground, the second the
      // bush. In a village 4 cells wide, row 2 and column 1 are cell 9, whose numbers start at
      // index 27.
      const int ground = village.data[std::size_t(3) * std::size_t(row * village.width + column)];
      // Numbers other than 0 and 2 all count as field.
      letters += ground == 0 ? MapGround::Water : ground == 2 ? MapGround::Rock : MapGround::Field;
    }
    plan.rows.push_back(std::move(letters));
  }
  return plan;
}

// Returns the centres of the cells that each bush covers. The keys are bush ids.
std::map<int, std::vector<Vec2>> thicketCellsOf(const Master_MyVillage& village) {
  std::map<int, std::vector<Vec2>> thickets;
  for (int cell = 0; cell < village.width * village.height; ++cell) {
    const int bush = village.data[std::size_t(cell) * 3 + 1];
    // Splits the cell's index into column and row. With a width of 4, cell 9 lies one column east
    // of startX and two rows south of startY.
    const Vec2 at(village.startX + cell % village.width, village.startY - cell / village.width);
    // The numbers 0 and 1 are no bush ids, so these cells are left out. Adding 0.5 moves from the
    // cell's corner to its centre.
    if (bush > 1) thickets[bush].push_back((at + 0.5f) * VillageCell);
  }
  return thickets;
}

// Takes the first village of the table, so the table needs at least one entry.
const Master_MyVillage& villageOf(const SampleWorld& world) {
  return XDR::As<Master_MyVillages>(*world.table("myvillage"))->Data.front();
}

// If a line contains several of these words, the order of the table decides, not the order in the
// line: "crystals cacti" gives cacti. Without any of them, pines grow.
Growth growthOf(const Outline& line) {
  const std::pair<const char*, Growth> words[]{
      {"birches", Growth::Birches}, {"cacti", Growth::Cacti}, {"crystals", Growth::Crystals}};
  for (const auto& [word, growth] : words)
    if (std::ranges::find(line.words, word) != line.words.end()) return growth;
  return Growth::Pines;
}

// Ground from the world's own maps takes precedence. Map 1 falls back to the village's grid, and
// other maps without ground give no plan.
std::optional<GroundPlan> groundPlanOf(const SampleWorld& world, int map) {
  if (const MapGround* ground = world.ground(map))
    return GroundPlan{ground->CellSize, Vec2(0), ground->Rows, ground->Paved};
  return map == 1 ? std::optional(createVillagePlan(villageOf(world))) : std::nullopt;
}

GroundColours groundColoursOf(const Outline& terrain, const Palette& palette) {
  // The colour is the word after its keyword, as in "field green+10 road brown". The keywords can
  // come in any order.
  const auto colour = [&](const char* of) {
    const auto place = std::ranges::find(terrain.words, of);
    if (place == terrain.words.end()) terrain.fail(std::string("a terrain needs a colour for its ") + of);
    const std::string& name = terrain.word(std::size_t(place - terrain.words.begin()) + 1);
    // The palette's errors don't know where the text comes from, so the location of the terrain's
    // line is added here.
    return addLocationToErrors(terrain, [&] { return palette.colour(name); });
  };
  return {colour("field"), colour("road"), colour("rock"), colour("water"), colour("shore")};
}

// Returns the objects that are shown on the minimap. Throws an error if there is no picture for an object that can be
// gathered.
std::vector<MinimapThing> minimapThingsOf(const Master_Map& layout, const MinimapArt& art) {
  // The things point to the pictures in `art` instead of copying them, so `art` must outlive the
  // result.
  std::vector<MinimapThing> things;
  for (const Master_MapObject& object : layout.Objects) {
    const auto sign = art.find(object.Name);
    // The minimap shows the world from above, so it uses x and z and ignores the height y. Objects
    // without a picture are left out, unless they have a resource.
    const Vec3 place = ParseOffset(object.Position, ',');
    if (sign != art.end())
      things.push_back({{place.x, place.z}, &sign->second});
    else if (object.ResourceId != 0)
      throw std::runtime_error("sprites/minimap.txt has no picture for " + object.Name);
  }
  return things;
}

}  // namespace

const SampleWorld& Packer::world() {
  // The pack functions call this, while planning gets by with paths. If none of them runs, they
  // don't cause the world to be loaded.
  if (!world_) world_ = std::make_unique<SampleWorld>(SampleWorld::load(path("world")));
  return *world_;
}

std::vector<Path> Packer::mapSources(std::vector<Path> others) const {
  others.insert(others.end(), {path("world/maps"), path("world/tables"), path("world/schema.txt")});
  return others;
}

void Packer::planTerrains() {
  const Path file = path("terrain.txt");
  // Read while planning, because the second word, the asset's path, decides the bundle. The first
  // word is the map's number, which is only checked when the terrain is packed.
  for (const Outline& line : readOutline(file).children) {
    const std::string& bundle = bundleOf(line.word(2));
    // `line` is copied, because the outline is gone when the function runs.
    product(bundle).parts.push_back({mapSources({file, path("palette.txt")}), [this, line](BundleWriter& writer) {
                                       auto plan = groundPlanOf(world(), static_cast<int>(line.number(1)));
                                       if (!plan) line.fail("there is no map " + line.word(1));
                                       plan->growth = growthOf(line);
                                       addModel(writer, (plan->isVillage ? makeIsland : makeTerrain)(
                                                            line.word(2), *plan, groundColoursOf(line, *palette_)));
                                     }});
  }
}

// Packs a minimap for each world map as a sprite.
void Packer::planMinimaps() {
  const Path file = path("terrain.txt"), signs = path("sprites/minimap.txt");
  const auto pack = [this, file, signs](BundleWriter& writer) {
    SpriteSource source(*palette_);
    source.read(readOutline(signs));
    Lettering lettering;
    // All signs are painted once before the first map, and each minimap uses the same pictures.
    MinimapArt art;
    for (std::size_t i = 0; i < source.count(); ++i) {
      PaintedSprite sign = source.paint(i, lettering);
      art.emplace(std::move(sign.name), std::move(sign.picture));
    }
    const auto& maps = XDR::As<Master_WorldMaps>(*world().table("worldmap"))->Data;
    for (const Outline& line : readOutline(file).children) {
      // terrain.txt can also list maps that aren't world maps or have no layout. They get a
      // terrain but no minimap.
      const auto map = std::ranges::find(maps, static_cast<int>(line.number(1)), &Master_WorldMap::MapId);
      const Master_Map* layout = map == maps.end() ? nullptr : world().layout(map->MapId);
      if (!layout) continue;
      const Picture picture = drawMinimap(*groundPlanOf(world(), map->MapId), groundColoursOf(line, *palette_), art,
                                          minimapThingsOf(*layout, art));
      // A map with the resource name "Forest" gives "minimap_map_forest.png".
      const std::string name = AssetPath::toLower("Minimap_Map_" + map->MapResourceName) + ".png";
      const std::string folder = "assets/resourcesforbundle/sprites/", page = folder + "pages/page_" + name;
      picture.savePng(output_ / "pages" / name);
      writer.add(AssetKind::Picture, page, readFile(output_ / "pages" / name));
      // Each minimap is a page of its own, so the sprite covers the whole picture. It refers to
      // the page by name, so both calls of add must use the same `page`.
      const Sprite whole(nullptr, Rect{Vec2(0), Vec2(picture.width(), picture.height())}, {});
      writer.add(AssetKind::Sprite, folder + name, encodeSprite(page, whole));
    }
  };
  product("bundleatlas")
      .parts.push_back(
          {{path("world/maps"), path("world/tables/worldmap.txt"), path("palette.txt"), file, signs}, pack});
}

// Packs a model for each bush in the village, and a template that contains all bushes at their positions.
void Packer::planThickets() {
  const std::string folder = "World/Village/";
  const auto pack = [this, folder](BundleWriter& writer) {
    std::ostringstream scene;
    // Each bush becomes a line below "Thickets". The indentation matters, because it makes the
    // bushes children of that object.
    scene << "Bushes\n  Thickets\n";
    for (const auto& [bush, cells] : thicketCellsOf(villageOf(world()))) {
      const std::string name = "Bush_" + std::to_string(bush);
      const Thicket thicket = makeThicket(folder + name, cells, VillageCell, *palette_, bush);
      addModel(writer, thicket.model);
      // The scene places each bush at the middle that makeThicket returns, so model and position
      // have to come from the same call.
      const Vec3 at = thicket.middle;
      scene << "    " << name << " from " << folder << name << " at " << at.x << " " << at.y << " " << at.z << "\n";
    }
    writer.add(AssetKind::Template, downloadedName(folder + "Bushes.template"), scene.str());
  };
  product(bundleOf(folder)).parts.push_back({mapSources({path("palette.txt")}), pack});
}

// Packs the maps' layouts, and a list of the bundles that aren't downloaded at the first start.
void Packer::planLayouts() {
  product("data").parts.push_back(
      {mapSources({path("bundles.txt")}), [this](BundleWriter& writer) {
         for (const int map : world().layoutIds()) {
           const std::string name = downloadedName(world().layoutAssetPath(map));
           // Adds the extension only where the path lacks it, so that no name ends in
           // ".json.json".
           writer.add(AssetKind::Text, name.ends_with(".json") ? name : name + ".json", world().layoutJson(map));
         }
         nlohmann::ordered_json levels = nlohmann::ordered_json::object();
         // Looks at the products when the bundle is packed, not when it is planned, so products
         // that are planned after this one are included. Those with level 0 are left out: if only
         // "sounds" has level 1, the text is {"sounds":1}.
         for (const Product& product : products_) {
           if (product.level > 0) levels[product.name] = product.level;
         }
         writer.add(AssetKind::Text, downloadedName("Data/AssetBundlesAdditional.json"), levels.dump());
       }});
}

}  // namespace talvora::pipeline
