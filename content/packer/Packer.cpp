/*
 * Turns a folder of hand-written sources into the bundles that the game loads, and repacks only
 * those whose sources have changed. Planning comes first: each plan method adds parts to products,
 * and a part is a list of source paths with a function that writes assets. Making a product then
 * compares a digest of its sources with the stamp of the last run, and calls these functions only
 * if the two differ. Because they run after planning, they own copies of what they need or use the
 * packer's members. At the end, old bundles are removed, the manifest is written, and all packed
 * files are opened again and checked.
 */
#include "content/packer/Packer.hpp"

#include <algorithm>
#include <fstream>
#include <iostream>
#include <map>
#include <nlohmann/json.hpp>
#include <optional>
#include <set>

#include "client/foundation/SoundClip.hpp"
#include "client/protocol/messages/masterdata/Buildings.hpp"
#include "content/packer/AtlasBuilder.hpp"
#include "content/packer/Checks.hpp"
#include "content/packer/Lettering.hpp"
#include "content/packer/ModelSource.hpp"
#include "content/packer/SoundSource.hpp"
#include "content/packer/Terrain.hpp"
#include "content/packer/TextSource.hpp"
#include "content/packer/Thicket.hpp"
#include "content/world/SampleWorld.hpp"
#include "engine/assets/AssetDecoder.hpp"
#include "engine/assets/AssetPath.hpp"
#include "engine/assets/Bundle.hpp"
#include "engine/assets/BundleWriter.hpp"
#include "engine/assets/MeshCodec.hpp"

namespace talvora {

namespace {

// Atomic, so that a build that is broken off leaves no half of a file.
void writeFile(const Path& file, const std::string& bytes) {
  std::filesystem::create_directories(file.parent_path());
  const Path part = file.string() + ".part";
  std::ofstream stream(part, std::ios::binary | std::ios::trunc);
  stream << bytes;
  // Closing flushes the last bytes, so the check below also notices a disk that fills up at the
  // very end.
  stream.close();
  if (!stream) throw std::runtime_error("can't write " + file.string());
  std::filesystem::rename(part, file);
}

// Throws on an unknown extension, so a stray file among the assets stops the run while it is still
// being planned.
AssetKind kindOfFile(const Path& file) {
  const std::string extension = file.extension().string();
  if (extension == ".template") return AssetKind::Template;
  if (extension == ".material") return AssetKind::Material;
  if (extension == ".scene") return AssetKind::Scene;
  if (extension == ".txt" || extension == ".json") return AssetKind::Text;
  throw std::runtime_error(file.string() + ": the packer doesn't know files of this kind");
}

// Names in the downloaded bundles get this prefix, while the built-in resources keep theirs.
// Scenes are an exception: they are stored without it in both.
std::string downloadedName(const std::string& assetPath) {
  return "assets/resourcesforbundle/" + AssetPath::lower(assetPath);
}

void addModel(BundleWriter& writer, const ModelSource::Model& model) {
  writer.add(AssetKind::Template, downloadedName(model.path) + ".template", model.templateText);
  for (const auto& [path, mesh] : model.meshes)
    writer.add(AssetKind::Mesh, downloadedName(path) + ".mesh", encodeMesh(mesh));
}

// The village's cells are numbers; its rows run from north to south as those of the drawings do.
GroundPlan villagePlan(const Master_MyVillage& village) {
  constexpr float CellSize = 5;
  // The origin belongs to the last row, because startY is the row farthest north. With startY 10
  // and a height of 4, the rows are 10 to 7, and the origin's y is 7 * 5 = 35.
  GroundPlan plan{CellSize, Vec2(village.startX, village.startY - village.height + 1) * CellSize, {}, true};
  for (int row = 0; row < village.height; ++row) {
    std::string letters;
    for (int column = 0; column < village.width; ++column) {
      // Each cell has three numbers in a row. The first is the ground; planThickets reads the
      // second.
      const int ground = village.data[std::size_t(3) * std::size_t(row * village.width + column)];
      letters += ground == 0 ? MapGround::kWater : ground == 2 ? MapGround::kRock : MapGround::kField;
    }
    plan.rows.push_back(std::move(letters));
  }
  return plan;
}

// Looks at the type of each table instead of its name, and takes the first row of the first one
// that has any. Returns null if the world has no village.
const Master_MyVillage* villageOf(const SampleWorld& world) {
  for (const std::string& name : world.tableNames()) {
    const auto* villages = XDR::As<Master_MyVillages>(*world.table(name));
    if (villages && !villages->Data.empty()) return &villages->Data.front();
  }
  return nullptr;
}

// A drawn ground takes precedence. Map 1 falls back on the village's cells, and any other map
// without a drawing has no plan, which planTerrains reports as an error.
std::optional<GroundPlan> groundPlan(const SampleWorld& world, int map) {
  if (const MapGround* ground = world.ground(map)) return GroundPlan{ground->CellSize, Vec2(0), ground->Rows};
  const Master_MyVillage* village = map == 1 ? villageOf(world) : nullptr;
  if (village) return villagePlan(*village);
  return std::nullopt;
}

}  // namespace

// The digest of the running program becomes part of every product's state, so a rebuilt packer
// packs everything anew.
Packer::Packer(Path sources, Path output)
    : sources_(std::move(sources)), output_(std::move(output)), ownDigest_(digest(readFile("/proc/self/exe"))) {}

// Defined here because a unique_ptr can only delete a type that is complete.
Packer::~Packer() = default;

// The palette has to be read before planning, because planModels already hands it to the model
// source. The manifest needs the finished files, and the check comes last, so its mistakes are
// reported when the bundles are already written.
void Packer::run() {
  std::filesystem::create_directories(output_);
  palette_ = std::make_unique<Palette>();
  palette_->read(readOutline(path("palette.txt")));
  plan();
  for (const Product& product : products_) make(product);
  removeOld();
  writeManifest();
  check();
}

// Finds a product by name, or appends it. The order in which names are first mentioned is
// therefore also the order of packing and of the manifest.
Packer::Product& Packer::product(const std::string& name) {
  const auto found = std::ranges::find(products_, name, &Product::name);
  return found != products_.end() ? *found : products_.emplace_back(Product{name});
}

void Packer::plan() {
  // Has to come first, because bundleOf needs the folders that this collects.
  planBundles();
  planSprites("", "Sprites/", {path("sprites/builtin")});
  planSprites("atlas", "assets/atlas/", {path("sprites/atlas")});
  planSprites("bundleatlas", "assets/resourcesforbundle/sprites/", {path("world/sprites.txt")});
  planTexts("", "DefaultText/DefaultText", {path("texts/default")});
  planTexts("data", "Data/Text", {path("texts/game"), path("world/texts")});
  planSounds();
  planModels();
  planEffects();
  planTerrains();
  planThickets();
  planLayouts();
  planAssets();
}

void Packer::planBundles() {
  // Makes the built-in product exist, and come first, even if the file doesn't mention
  // "resources".
  product("");
  const Path file = path("bundles.txt");
  for (const Outline& bundle : readOutline(file).children) {
    Product& target = product(bundle.key() == "resources" ? "" : bundle.key());
    withFileName(file, [&] { target.level = static_cast<int>(bundle.number(1)); });
    for (const Outline& line : bundle.children) {
      if (line.key() == "screens")
        planPlainScreens(target, line, file);
      else
        folders_.emplace_back(line.key(), target.name);
    }
  }
  // The longest folders come first, as bundleOf takes the first match. "World/Village/" thus wins
  // over "World/", whichever is listed first. Folders of equal length keep the file's order.
  std::ranges::stable_sort(folders_, std::greater(), [](const auto& folder) { return folder.first.size(); });
}

// A screen that has no template of its own gets a plain one when it is loaded.
void Packer::planPlainScreens(Product& target, const Outline& line, const Path& source) {
  // The words are copied, since the outline is gone by the time the function runs. The loop skips
  // word 0, the key "screens". A screen called Shop gets the template "Shop plain Shop".
  target.parts.push_back({{source}, [names = line.words, builtIn = target.name.empty()](BundleWriter& writer) {
                            for (std::size_t i = 1; i < names.size(); ++i) {
                              const std::string name = "UI/Common/" + names[i] + ".template";
                              writer.add(AssetKind::Template, builtIn ? name : downloadedName(name),
                                         names[i] + " plain " + names[i] + "\n");
                            }
                          }});
}

// Compares only the beginning of the text, so a folder that is listed without its final slash also
// matches longer names that start alike. A path that matches nothing is an error, not a default.
const std::string& Packer::bundleOf(const std::string& assetPath) const {
  const auto found =
      std::ranges::find_if(folders_, [&](const auto& folder) { return assetPath.starts_with(folder.first); });
  if (found == folders_.end()) throw std::runtime_error("bundles.txt puts " + assetPath + " into no bundle");
  return found->second;
}

// Templates, scenes and texts that are written by hand.
void Packer::planAssets() {
  for (const Path& file : filesBelow(path("assets"))) {
    const std::string assetPath = file.lexically_relative(path("assets")).string();
    const std::string& bundle = bundleOf(assetPath);
    const AssetKind kind = kindOfFile(file);
    std::string name = assetPath;
    // Scenes are stored under their bare file name, without folder or extension, whichever bundle
    // they are in.
    if (kind == AssetKind::Scene)
      name = file.stem().string();
    else if (!bundle.empty())
      name = downloadedName(assetPath);
    product(bundle).parts.push_back({{file}, [=](BundleWriter& writer) { writer.add(kind, name, readFile(file)); }});
  }
}

void Packer::planSprites(const std::string& bundle, const std::string& prefix, std::vector<Path> sources) {
  std::vector<Path> all = sources;
  // Palette and styles affect the painted pixels, so a change in them has to repack the sprites
  // too. They stay out of `sources`, whose files are all read as sprites.
  all.insert(all.end(), {path("palette.txt"), path("sprites/styles.txt")});
  product(bundle).parts.push_back(
      {all, [this, bundle, prefix, sources](BundleWriter& writer) {
         SpriteSource source(*palette_);
         source.read(readOutline(path("sprites/styles.txt")));
         for (const Path& folder : sources) {
           for (const Path& file : filesBelow(folder)) withFileName(file, [&] { source.read(readOutline(file)); });
         }
         std::vector<PaintedSprite> painted(source.count());
         forEachInParallel(painted.size(), [&](std::size_t i) {
           // One for each thread, so that sprites painted at the same time don't share it. Each
           // result goes to its own index, which keeps the order independent of the threads.
           thread_local Lettering lettering;
           withFileName(sources.front(), [&] { painted[i] = source.paint(i, lettering); });
         });

         const Atlas atlas = buildAtlas(painted);
         const auto pageName = [&](std::size_t page) {
           return prefix + "pages/page" + std::to_string(page + 1) + ".png";
         };
         for (const PlacedSprite& placed : atlas.sprites) {
           const PaintedSprite& sprite = painted[placed.sprite];
           // The region has no picture here; encodeSprite gets the name of its page instead, which
           // has to equal the name under which the page is added below.
           const Sprite region(nullptr, placed.region, sprite.border);
           writer.add(AssetKind::Sprite,
                      prefix + (prefix.starts_with("assets") ? AssetPath::lower(sprite.name) : sprite.name) + ".png",
                      encodeSprite(pageName(placed.page), region));
         }
         // The pages stay beside the bundles, to be looked at.
         std::filesystem::create_directories(output_ / "pages");
         for (std::size_t i = 0; i < atlas.pages.size(); ++i) {
           const Path page =
               output_ / "pages" / ((bundle.empty() ? "resources" : bundle) + std::to_string(i + 1) + ".png");
           // The page is read back from the file, so the bundle holds the same bytes as the
           // picture on disk.
           atlas.pages[i].savePng(page);
           writer.add(AssetKind::Picture, pageName(i), readFile(page));
         }
       }});
}

void Packer::planTexts(const std::string& bundle, const std::string& path, std::vector<Path> sources) {
  product(bundle).parts.push_back({sources, [this, bundle, path, sources](BundleWriter& writer) {
                                     TextSource texts;
                                     for (const Path& source : sources) {
                                       std::vector<Path> files = filesBelow(source);
                                       // "common.txt" before "common.jpn.txt"
                                       std::ranges::stable_sort(
                                           files, {}, [](const Path& file) { return file.stem().has_extension(); });
                                       for (const Path& file : files) texts.read(file);
                                     }
                                     // The keys are stored without a language and the values once
                                     // for each: with the path "Data/Text", the keys go to
                                     // "Data/Text.json" and the values for "jpn" to
                                     // "Data/Textjpn.json".
                                     const auto nameOf = [&](const std::string& language) {
                                       const std::string file = path + language + ".json";
                                       return bundle.empty() ? file : downloadedName(file);
                                     };
                                     writer.add(AssetKind::Text, nameOf(""), texts.keys());
                                     std::ostringstream missing;
                                     for (const std::string language : TextSource::Languages) {
                                       writer.add(AssetKind::Text, nameOf(language), texts.values(language));
                                       // Missing translations are only reported; they don't stop
                                       // the packing.
                                       const auto keys = texts.missing(language);
                                       if (keys.empty()) continue;
                                       std::cout << path << ": " << keys.size() << " of " << texts.count()
                                                 << " texts are English in " << language << "\n";
                                       for (const std::string& key : keys) missing << language << " " << key << "\n";
                                     }
                                     // Written even if nothing is missing, so that an empty list
                                     // replaces an outdated one.
                                     writeFile(output_ / ("missing-" + AssetPath::file(path) + ".txt"), missing.str());
                                   }});
}

// Every clip that the game knows has a sound: a few built-in ones, and the rest in the bundle "sounds". Two scenes hand
// them to the game.
void Packer::planSounds() {
  const Path folder = path("sounds");
  for (const bool builtIn : {true, false}) {
    product(builtIn ? "" : "sounds")
        .parts.push_back(
            {{folder}, [folder, builtIn](BundleWriter& writer) {
               SoundSource source;
               // The built-in sounds are read first, so that `first` holds just their names. Both
               // bundles read all the sources, and then pick their own clips.
               for (const Path& file : filesBelow(folder / "builtin"))
                 withFileName(file, [&] { source.read(readOutline(file)); });
               const std::vector<std::string> first = source.names();
               for (const Path& file : filesBelow(folder)) {
                 // Passes over files in subfolders, as those in "builtin" have already been read.
                 if (file.parent_path() == folder) withFileName(file, [&] { source.read(readOutline(file)); });
               }
               std::vector<std::string> names;
               for (int clip = 1; clip < static_cast<int>(SoundClip::Max); ++clip) {
                 const std::string name(EnumNames<SoundClip>[clip]);
                 // True for exactly one of the two bundles, so no clip is packed twice or left
                 // out. Clip 0 and Max are not sounds to pack; the loop leaves them out.
                 if ((std::ranges::count(first, name) > 0) == builtIn) names.push_back(name);
               }
               // Catches a misspelt name, which would otherwise be read but never packed.
               for (const std::string& name : source.names()) {
                 if (std::ranges::count(EnumNames<SoundClip>, name) == 0)
                   throw std::runtime_error(folder.string() + ": the game has no clip " + name);
               }
               std::vector<std::string> files(names.size());
               forEachInParallel(names.size(), [&](std::size_t i) { files[i] = source.synthesise(names[i]); });

               std::string scene = builtIn ? "SoundManager\n  + SoundManager\n" : "";
               // The first index is `music`, so 0 stands for effects and 1 for music. Names and
               // channels are appended in the same pass, so the third channel belongs to the third
               // clip.
               std::string lists[2][2];  // clips and their channels, of effects and of music
               for (std::size_t i = 0; i < names.size(); ++i) {
                 const bool music = names[i].starts_with("Bgm");
                 const std::string path = (music ? "Sounds/Bgm/" : "Sounds/Effect/") + names[i] + ".wav";
                 writer.add(AssetKind::Sound, builtIn ? path : downloadedName(path), files[i]);
                 lists[music][0] += " " + names[i];
                 lists[music][1] += " " + std::to_string(source.channels(names[i]));
               }
               scene += "Sounds\n  + SoundAdditive\n    BGM" + lists[1][0] + "\n    BGMChannel" + lists[1][1] +
                        "\n    Effect" + lists[0][0] + "\n    EffectChannel" + lists[0][1] + "\n";
               writer.add(AssetKind::Scene, builtIn ? "SoundDefault" : "SoundAdditive", scene);
             }});
  }
}

void Packer::planModels() {
  const Path folder = path("models");
  // Shared by the functions of all bundles below, which keep it alive after planning has ended.
  const auto source = std::make_shared<ModelSource>(*palette_);
  // Models are read while planning, unlike sprites and sounds, because their paths decide which
  // bundles get a part.
  for (const Path& file : filesBelow(folder)) withFileName(file, [&] { source->read(readOutline(file)); });
  std::map<std::string, std::vector<std::size_t>> modelsByBundle;
  for (std::size_t i = 0; i < source->count(); ++i) modelsByBundle[bundleOf(source->path(i))].push_back(i);

  for (const auto& [bundle, indices] : modelsByBundle) {
    // The whole folder is a source of each bundle with models, so a change to one model repacks
    // all of these bundles.
    product(bundle).parts.push_back({{folder, path("palette.txt")}, [folder, source, indices](BundleWriter& writer) {
                                       std::vector<ModelSource::Model> models(indices.size());
                                       // Only the building runs in parallel. The models are added
                                       // afterwards by a single thread and in a fixed order, so
                                       // the same sources give the same order of assets.
                                       forEachInParallel(models.size(), [&](std::size_t i) {
                                         try {
                                           models[i] = source->build(indices[i]);
                                         } catch (const OutlineError& error) {
                                           throw std::runtime_error(folder.string() + ": " + source->path(indices[i]) +
                                                                    ", " + error.what());
                                         }
                                       });
                                       for (const ModelSource::Model& model : models) addModel(writer, model);
                                     }});
  }
}

// Effects are templates that share their lines.
void Packer::planEffects() {
  const Path folder = path("effects");
  // Effects go into "models" whatever their path is; bundleOf is not asked.
  product("models").parts.push_back({{folder}, [folder](BundleWriter& writer) {
                                       StyleBook book;
                                       for (const Path& file : filesBelow(folder))
                                         withFileName(file, [&] { book.read(readOutline(file)); });
                                       for (std::size_t i = 0; i < book.count(); ++i) {
                                         const StyleBook::Item item = book.item(i);
                                         // The template's first line is the effect's name without
                                         // its folder, and the item's layers become the lines
                                         // below it.
                                         Outline effect{item.line, {AssetPath::file(item.name)}, item.layers};
                                         writer.add(AssetKind::Template, downloadedName(item.name) + ".template",
                                                    effect.text());
                                       }
                                     }});
}

// Loads the world at the first call and keeps it, so that terrains, thickets, layouts and the
// final check share one copy.
const SampleWorld& Packer::world() {
  if (!world_) world_ = std::make_unique<SampleWorld>(SampleWorld::load(path("world")));
  return *world_;
}

void Packer::planTerrains() {
  const Path file = path("terrain.txt");
  for (const Outline& line : readOutline(file).children) {
    const std::string& bundle = bundleOf(line.word(2));
    product(bundle).parts.push_back(
        {{path("world"), file, path("palette.txt")}, [this, file, line](BundleWriter& writer) {
           withFileName(file, [&] {
             // The colour is the word after its label, so the labels may come in any order: in
             // "road grey field green", "field" gives "green". A missing label is an error.
             const auto colour = [&](const char* of) {
               const auto place = std::ranges::find(line.words, of);
               if (place == line.words.end()) line.fail(std::string("a terrain needs a colour for its ") + of);
               return palette_->colour(line.word(std::size_t(place - line.words.begin()) + 1));
             };
             const GroundColours colours{colour("field"), colour("road"), colour("rock"), colour("water"),
                                         colour("shore")};
             // Word 1 of the line is the map's number, and word 2 the path of the model.
             const auto plan = groundPlan(world(), static_cast<int>(line.number(1)));
             if (!plan) line.fail("there is no map " + line.word(1));
             addModel(writer, makeTerrain(line.word(2), *plan, colours));
           });
         }});
  }
}

// The thickets that cover parts of the village: a model for each, and a template of all in their places.
void Packer::planThickets() {
  const std::string folder = "World/Village/";
  product(bundleOf(folder))
      .parts.push_back({{path("world"), path("palette.txt")}, [this, folder](BundleWriter& writer) {
                          constexpr float CellSize = 5;
                          const Master_MyVillage* village = villageOf(world());
                          // Without a village, the part adds nothing, but the bundle is still
                          // packed.
                          if (!village) return;
                          // Sorted by number, which gives the thickets a fixed order in the bundle
                          // and in the template.
                          std::map<int, std::vector<Vec2>> places;
                          for (int cell = 0; cell < village->width * village->height; ++cell) {
                            const int bush = village->data[std::size_t(cell) * 3 + 1];
                            // The cells run row by row from the north. With a width of 10, cell 23
                            // is in column 3 of row 2, so it lies at startX + 3 and startY - 2.
                            const Vec2 at(village->startX + cell % village->width,
                                          village->startY - cell / village->width);
                            // Half a cell leads from the corner to the middle. With both starts at
                            // 0, the cell above ends up at 17.5 and -7.5. Cells with 0 or 1 have
                            // no thicket.
                            if (bush > 1) places[bush].push_back((at + 0.5f) * CellSize);
                          }
                          std::ostringstream scene;
                          scene << "Bushes\n";
                          for (const auto& [bush, cells] : places) {
                            const std::string name = "Bush_" + std::to_string(bush);
                            const Thicket thicket = makeThicket(folder + name, cells, CellSize, *palette_);
                            addModel(writer, thicket.model);
                            // The template puts each model at the middle that makeThicket returned
                            // with it.
                            const Vec3 at = thicket.middle;
                            scene << "  " << name << " from " << folder << name << " at " << at.x << " " << at.y << " "
                                  << at.z << "\n";
                          }
                          writer.add(AssetKind::Template, downloadedName(folder + "Bushes.template"), scene.str());
                        }});
}

// What lies on the maps, and which bundles are downloaded only on the way there.
void Packer::planLayouts() {
  product("data").parts.push_back(
      {{path("world"), path("bundles.txt")}, [this](BundleWriter& writer) {
         for (const int map : world().layoutIds()) {
           const std::string name = downloadedName(world().layoutAsset(map));
           writer.add(AssetKind::Text, name.ends_with(".json") ? name : name + ".json", world().layoutDocument(map));
         }
         nlohmann::ordered_json levels = nlohmann::ordered_json::object();
         // Runs when the bundle is packed, so the list of products is already complete, including
         // those that were planned later. Bundles of level 0 are left out. The levels come from
         // bundles.txt, which is why it is a source of this part.
         for (const Product& product : products_) {
           if (product.level > 0) levels[product.name] = product.level;
         }
         writer.add(AssetKind::Text, downloadedName("Data/AssetBundlesAdditional.json"), levels.dump());
       }});
}

// The built-in resources lie outside the folder "bundles", where removeOld would otherwise have to
// spare them.
Path Packer::fileOf(const Product& product) const {
  return product.name.empty() ? output_ / "resources.bundle" : output_ / "bundles" / product.name;
}

void Packer::make(const Product& product) {
  std::string state = ownDigest_;
  for (const Part& part : product.parts) {
    for (const Path& source : part.sources) {
      // The path is included as well as the content, so that renaming, adding or removing a file
      // also changes the state. It is relative, so moving the whole source folder doesn't.
      for (const Path& file : filesBelow(source))
        state += file.lexically_relative(sources_).string() + digest(readFile(file));
    }
  }
  state = digest(state);
  const Path file = fileOf(product), stamp = output_ / "stamps" / (product.name.empty() ? "resources" : product.name);
  // A stamp alone is not enough: if the bundle was deleted, it has to be packed again.
  if (std::filesystem::exists(file) && std::filesystem::exists(stamp) && readFile(stamp) == state) return;

  BundleWriter writer;
  for (const Part& part : product.parts) part.pack(writer);
  const std::string bytes = writer.toBytes();
  writeFile(file, bytes);
  // The stamp is written after the bundle. If the run ends between the two, the old stamp no
  // longer fits, and the next run packs the bundle again.
  writeFile(stamp, state);
  std::cout << "packed " << (product.name.empty() ? "the built-in resources" : product.name) << ", "
            << bytes.size() / 1024 << " KiB\n";
}

// Bundles that are no longer planned.
void Packer::removeOld() {
  // This also deletes the manifest of the last run, which has no product of its name, so it has to
  // happen before writeManifest.
  for (const Path& file : filesBelow(output_ / "bundles")) {
    const std::string name = file.lexically_relative(output_ / "bundles").string();
    if (std::ranges::find(products_, name, &Product::name) == products_.end()) std::filesystem::remove(file);
  }
}

void Packer::writeManifest() {
  nlohmann::ordered_json manifest = nlohmann::ordered_json::object();
  for (const Product& product : products_) {
    if (product.name.empty()) continue;
    // Reads the file instead of relying on make, which has no bytes at hand when it skips an
    // unchanged bundle.
    const std::string bytes = readFile(fileOf(product));
    manifest[product.name] = {{"hash", digest(bytes)}, {"size", bytes.size()}, {"additional", product.level}};
  }
  // The three bytes in front are the UTF-8 byte order mark. They are not part of the JSON itself.
  writeFile(output_ / "bundles" / "AssetBundles.json", "\xEF\xBB\xBF" + manifest.dump(1));
}

// Opens all products, not just those packed in this run. A mistake is therefore reported again in
// the next run, even though the stamps then say that nothing has changed.
void Packer::check() {
  std::vector<std::shared_ptr<Bundle>> bundles;
  for (const Product& product : products_) {
    bundles.push_back(Bundle::open(fileOf(product)));
    if (!bundles.back()) throw std::runtime_error("the packed bundle \"" + product.name + "\" can't be read");
  }
  Checks checks(std::move(bundles));
  checks.checkWorld(world());
  checks.checkTemplates({path("../engine"), path("../client")});
  // Has to return here, because pop_back below needs a text that isn't empty. It removes the last
  // line break.
  if (checks.mistakes().empty()) return;
  std::string all;
  // Collects all mistakes into one error, so that a single run shows them together.
  for (const std::string& mistake : checks.mistakes()) all += mistake + "\n";
  all.pop_back();
  throw std::runtime_error(all);
}

}  // namespace talvora
