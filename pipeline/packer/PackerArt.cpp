// Packs pictures, sounds, models, effects and texts.
#include <algorithm>
#include <iostream>
#include <map>
#include <sstream>

#include "client/foundation/sound/SoundClip.hpp"
#include "engine/assets/AssetDecoder.hpp"
#include "engine/assets/AssetPath.hpp"
#include "engine/assets/BundleWriter.hpp"
#include "pipeline/packer/Packer.hpp"
#include "pipeline/packer/Packing.hpp"
#include "pipeline/packer/TextSource.hpp"
#include "pipeline/packer/sounds/SoundSource.hpp"
#include "pipeline/packer/sprites/AtlasBuilder.hpp"
#include "pipeline/packer/sprites/Lettering.hpp"

namespace talvora::pipeline {
namespace {

constexpr int LargePage = 2048;  // large enough for backgrounds
constexpr int SmallPage = 1024;  // small, because a scene only loads the pages that it needs

// Packs sprites as atlas pages. Also saves the pages as files, so that people can look at them.
void writeAtlas(BundleWriter& writer, const std::string& prefix, const Path& folder, const std::string& name,
                std::span<const PaintedSprite> painted) {
  // A prefix below "assets" means small pages and lower-case sprite names, which fits the names
  // from downloadedName. Other prefixes keep the case of the names and use large pages.
  const bool isDownloaded = prefix.starts_with("assets");
  const Atlas atlas = buildAtlas(painted, isDownloaded ? SmallPage : LargePage);
  // File names count pages from 1, so page 0 of "icons" becomes "icons1.png". The sprites and the
  // pictures below must both use this function, because a sprite refers to its page by name.
  const auto pageName = [&](std::size_t page) { return name + std::to_string(page + 1) + ".png"; };
  for (const PlacedSprite& placed : atlas.sprites) {
    const PaintedSprite& sprite = painted[placed.sprite];
    const std::string asset = isDownloaded ? AssetPath::toLower(sprite.name) : sprite.name;
    // Encodes just the page's name, the region and the border. The pixels are added once for each
    // page, in the loop below.
    writer.add(AssetKind::Sprite, prefix + asset + ".png",
               encodeSprite(prefix + "pages/" + pageName(placed.page), Sprite(nullptr, placed.region, sprite.border)));
  }
  std::filesystem::create_directories(folder);
  for (std::size_t i = 0; i < atlas.pages.size(); ++i) {
    atlas.pages[i].savePng(folder / pageName(i));
    // Packs the bytes of the file that was just saved, so savePng has to come first.
    writer.add(AssetKind::Picture, prefix + "pages/" + pageName(i), readFile(folder / pageName(i)));
  }
}

// Returns the keys of untranslated texts, which are shown in English. Also prints their number for each language.
std::string listMissingTexts(const TextSource& texts, const std::string& path) {
  std::ostringstream list;
  for (const std::string language : TextSource::Languages) {
    const std::vector<std::string> keys = texts.findUntranslatedKeys(language);
    if (keys.empty()) continue;
    std::cout << path << ": " << keys.size() << " of " << texts.count() << " texts have no translation into "
              << language << ": see missing-" << AssetPath::fileName(path) << ".txt\n";
    // A key that lacks two translations is listed twice, once for each language.
    for (const std::string& key : keys) list << language << " " << key << "\n";
  }
  // Empty if nothing is missing. planTexts writes the result even then, which replaces the list of
  // an earlier run.
  return list.str();
}

// The beginning of the name decides both the folder of the sound and the list in the scene that
// contains the clip.
bool isMusic(const std::string& clip) { return clip.starts_with("Bgm"); }

// Returns a scene that lists the sound clips and their numbers of channels.
std::string createSoundScene(const SoundSource& source, const std::vector<std::string>& clips, bool builtIn) {
  std::string scene = builtIn ? "SoundManager\n  + SoundManager\n" : "";
  scene += "Sounds\n  + SoundAdditive\n";
  for (const bool music : {true, false}) {
    // The lists run in parallel: the n-th number belongs to the n-th clip. If "Click" has 2
    // channels and "Hit" has 1, the scene gets the lines "Effect Click Hit" and "EffectChannel 2
    // 1".
    std::string names, channels;
    for (const std::string& clip : clips) {
      if (isMusic(clip) != music) continue;
      names += " " + clip;
      channels += " " + std::to_string(source.countChannels(clip));
    }
    const std::string field = music ? "BGM" : "Effect";
    scene += "    " + field + names + "\n    " + field + "Channel" + channels + "\n";
  }
  return scene;
}

void packSounds(BundleWriter& writer, const Path& folder, bool builtIn) {
  SoundSource source;
  for (const Path& file : filesBelow(folder / "builtin")) source.read(readOutline(file));
  // Must be taken before the other sources are read, so that it holds just the built-in names.
  const std::vector<std::string> first = source.names();
  // filesBelow also returns the files in "builtin", which have been read already. The comparison
  // keeps the files directly in the folder and skips all subfolders.
  for (const Path& file : filesBelow(folder)) {
    if (file.parent_path() == folder) source.read(readOutline(file));
  }
  // The loop over the enum below would silently ignore a source whose name isn't in SoundClip, so
  // such a name is reported here.
  for (const std::string& name : source.names()) {
    if (std::ranges::count(EnumNames<SoundClip>, name) == 0)
      source.line(name).fail("SoundClip.hpp has no clip " + name);
  }

  std::vector<std::string> clips;
  // Starts at 1 and ends before Max, so neither the value 0 nor Max gets a sound. The comparison
  // with `builtIn` splits the clips: one call packs those in `first`, the other call packs the
  // rest.
  for (int clip = 1; clip < static_cast<int>(SoundClip::Max); ++clip) {
    const std::string name(EnumNames<SoundClip>[clip]);
    if ((std::ranges::count(first, name) > 0) == builtIn) clips.push_back(name);
  }
  // Each call fills its own element, so the threads need no lock. The writer is only used
  // afterwards, by one thread and in the order of the enum.
  std::vector<std::string> files(clips.size());
  forEachInParallel(clips.size(), [&](std::size_t i) { files[i] = source.synthesise(clips[i]); });
  for (std::size_t i = 0; i < clips.size(); ++i) {
    const std::string path = (isMusic(clips[i]) ? "Sounds/Bgm/" : "Sounds/Effect/") + clips[i] + ".wav";
    writer.add(AssetKind::Sound, builtIn ? path : downloadedName(path), files[i]);
  }
  writer.add(AssetKind::Scene, builtIn ? "SoundDefault" : "SoundAdditive", createSoundScene(source, clips, builtIn));
}

}  // namespace

// Packs sprites. Each entry in `sources` gets its own atlas pages.
void Packer::planSprites(const std::string& bundle, const std::string& prefix, std::vector<Path> sources) {
  // `all` is the list of files that the part depends on. `sources` stays separate, because only
  // its entries get pages.
  std::vector<Path> all = sources;
  const Path styles = path("sprites/styles.txt"), drawn = path("sprites/drawn");
  all.insert(all.end(), {path("palette.txt"), styles, drawn});
  // Captures copies, because the function runs after planSprites has returned. The palette is
  // reached through `this` and must exist by then.
  const auto pack = [=, this](BundleWriter& writer) {
    SpriteSource source(*palette_);
    source.read(readOutline(styles));
    for (const Path& file : filesBelow(drawn)) source.read(readOutline(file));
    // The sprites read so far are only used as parts of other sprites, so they aren't packed themselves.
    const std::size_t shared = source.count();
    // Holds the index after the last sprite of each source, which marks where one atlas ends and
    // the next begins.
    std::vector<std::size_t> ends;
    for (const Path& folder : sources) {
      for (const Path& file : filesBelow(folder)) source.read(readOutline(file));
      ends.push_back(source.count());
    }
    // The elements of the shared sprites stay unpainted. They keep the indices in `painted` equal
    // to those in `source`.
    std::vector<PaintedSprite> painted(source.count());
    forEachInParallel(painted.size() - shared, [&](std::size_t i) {
      // Each thread keeps its own Lettering for all sprites that it paints, so no two threads use
      // the same one.
      thread_local Lettering lettering;
      painted[shared + i] = source.paint(shared + i, lettering);
    });
    // Each atlas starts where the previous one ended. With 10 shared sprites and two sources of 4
    // and 3 sprites, `ends` is {14, 17}, and the atlases get the sprites 10 to 13 and 14 to 16.
    for (std::size_t i = 0, first = shared; i < sources.size(); first = ends[i++])
      writeAtlas(writer, prefix, output_ / "pages", sources[i].stem().string(),
                 std::span(painted).subspan(first, ends[i] - first));
  };
  product(bundle).parts.push_back({all, pack});
}

// Draws textures like sprites, but saves them as separate pictures instead of atlas pages.
void Packer::planTextures() {
  const Path file = path("sprites/textures.txt");
  const auto pack = [this, file](BundleWriter& writer) {
    SpriteSource source(*palette_);
    Lettering lettering;
    source.read(readOutline(file));
    for (std::size_t i = 0; i < source.count(); ++i) {
      const PaintedSprite texture = source.paint(i, lettering);
      // The saved file drops the folders of the texture's name, while the name in the bundle keeps
      // them. Textures with equal file names overwrite each other's page, so each page is read
      // back before the next one is painted.
      const Path page = output_ / "pages" / (AssetPath::fileName(texture.name) + ".png");
      std::filesystem::create_directories(page.parent_path());
      texture.picture.savePng(page);
      writer.add(AssetKind::Picture, downloadedName(texture.name) + ".png", readFile(page));
    }
  };
  product("models").parts.push_back({{file, path("palette.txt")}, pack});
}

// Draws the pictures for notices and loading screens. Saves them as files instead of packing them, because the game
// loads them from a web server.
void Packer::planPosters() {
  const Path file = path("platform/posters.txt");
  // Posters are optional: without this file, no part is planned.
  if (!std::filesystem::exists(file)) return;
  std::vector<Path> story = filesBelow(path("sprites/intro"));
  std::ranges::copy(filesBelow(path("sprites/drawn")), std::back_inserter(story));
  const auto pack = [this, file, story](BundleWriter&) {
    SpriteSource source(*palette_);
    std::filesystem::create_directories(output_ / "posters");
    for (const Path& cast : story) source.read(readOutline(cast));
    // The sprites of the story come first and get no files of their own. The posters start at this
    // index.
    const std::size_t first = source.count();
    source.read(readOutline(file));
    forEachInParallel(source.count() - first, [&](std::size_t i) {
      thread_local Lettering lettering;
      const PaintedSprite poster = source.paint(first + i, lettering);
      poster.picture.savePng(output_ / "posters" / (poster.name + ".png"));
    });
  };
  std::vector<Path> sources = story;
  sources.insert(sources.end(), {file, path("palette.txt")});
  // A part needs a product, so this one belongs to "data", although it adds nothing to the writer.
  product("data").parts.push_back({sources, pack});
}

void Packer::planTexts(const std::string& bundle, const std::string& path, std::vector<Path> sources) {
  const auto pack = [this, bundle, path, sources](BundleWriter& writer) {
    TextSource texts;
    for (const Path& source : sources) {
      // filesBelow puts "common.jpn.txt" before "common.txt", because "j" sorts before "t". The
      // stem "common.jpn" still has an extension and "common" has none, so the sort below moves
      // the translations back and otherwise keeps the order by name.
      std::vector<Path> files = filesBelow(source);
      // Read "common.txt" before its translations, such as "common.jpn.txt".
      std::ranges::stable_sort(files, {}, [](const Path& file) { return file.stem().has_extension(); });
      for (const Path& file : files) texts.read(file);
    }
    // An empty language gives the file without a suffix, which holds the keys. Built-in files keep
    // their path as it is, downloaded ones get the name from downloadedName.
    const auto add = [&](const std::string& language, const std::string& text) {
      const std::string file = path + language + ".json";
      writer.add(AssetKind::Text, bundle.empty() ? file : downloadedName(file), text);
    };
    add("", texts.keysToJson());
    for (const std::string language : TextSource::Languages) add(language, texts.values(language));
    writeFile(output_ / ("missing-" + AssetPath::fileName(path) + ".txt"), listMissingTexts(texts, path));
  };
  product(bundle).parts.push_back({sources, pack});
}

// Packs a sound for each clip in SoundClip. Sounds from the folder "builtin" become built-in resources. The others go
// into the bundle "sounds".
void Packer::planSounds() {
  const Path folder = path("sounds");
  // Both parts depend on the whole folder, because packSounds reads all sources in either case to
  // tell the two groups apart.
  for (const bool builtIn : {true, false}) {
    const auto pack = [folder, builtIn](BundleWriter& writer) { packSounds(writer, folder, builtIn); };
    product(builtIn ? "" : "sounds").parts.push_back({{folder}, pack});
  }
}

void Packer::planModels() {
  const Path folder = path("models");
  // The models are read while planning, because their paths decide the bundles, so the palette has
  // to be loaded before this call. The pack functions share the source, which keeps it alive until
  // the last of them is gone.
  const auto source = std::make_shared<ModelSource>(*palette_);
  for (const Path& file : filesBelow(folder)) source->read(readOutline(file));
  std::map<std::string, std::vector<std::size_t>> modelsByBundle;
  for (std::size_t i = 0; i < source->count(); ++i) {
    modelsByBundle[bundleOf(source->path(i))].push_back(i);
    // Remembers the line that defines the model, so that locationOf can lead from a packed asset
    // back to its source.
    origins_.push_back({downloadedName(source->path(i)), *source->line(i).file, source->line(i).line});
  }

  for (const auto& [bundle, indices] : modelsByBundle) {
    const auto pack = [source, indices](BundleWriter& writer) {
      // Builds the models in parallel but adds them one after the other, in the order of their
      // indices.
      std::vector<ModelSource::Model> models(indices.size());
      forEachInParallel(models.size(), [&](std::size_t i) { models[i] = source->build(indices[i]); });
      for (const ModelSource::Model& model : models) addModel(writer, model);
    };
    // Each of these bundles depends on the whole folder, so an edit to one model counts as a
    // change for all of them.
    product(bundle).parts.push_back({{folder, path("palette.txt")}, pack});
  }
}

// Packs the effects. Effects that are needed before the first download are shipped with the game. The others go into
// the bundle "models".
void Packer::planEffects() {
  const Path folder = path("effects");
  const auto book = std::make_shared<StyleBook>();
  for (const Path& file : filesBelow(folder)) book->read(readOutline(file));
  std::vector<std::string> assets;
  for (std::size_t i = 0; i < book->count(); ++i) {
    const std::string& name = book->name(i);
    // An empty bundle name stands for the built-in resources, whose assets keep their plain names.
    // `assets` has the same indices as the book, which the pack functions rely on.
    assets.push_back(bundleOf(name).empty() ? name : downloadedName(name));
    origins_.push_back({assets[i], *book->line(i).file, book->line(i).line});
  }
  for (const bool builtIn : {true, false}) {
    const auto pack = [this, book, assets, builtIn](BundleWriter& writer) {
      for (std::size_t i = 0; i < book->count(); ++i) {
        // Both parts go through the whole book, and each skips the effects of the other.
        if (bundleOf(book->name(i)).empty() != builtIn) continue;
        const StyleBook::Item item = book->item(i);
        // The root of the template is named after the last part of the path: "Effects/Fire" gives
        // a root called "Fire", with the effect's layers below it.
        const Outline effect{item.line.line, {AssetPath::fileName(item.name)}, item.layers};
        writer.add(AssetKind::Template, assets[i] + ".template", effect.text());
      }
    };
    product(builtIn ? "" : "models").parts.push_back({{folder}, pack});
  }
}

}  // namespace talvora::pipeline
