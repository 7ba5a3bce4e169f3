/*
 * Looks up the names used by tables, templates, animators and scripts in the packed bundles, the
 * declared code and the text keys. Mistakes are collected instead of thrown, so one run can report
 * many. The template check first gathers declared names and text keys, then walks through the
 * outlines line by line and also notes the targets that they carry. The target check adds those of
 * the maps and compares the result with the list of targets.
 */
#include "pipeline/packer/Checks.hpp"

#include <algorithm>
#include <cctype>
#include <nlohmann/json.hpp>
#include <set>

#include "client/foundation/sound/SoundClip.hpp"
#include "client/protocol/messages/masterdata/Tutorials.hpp"
#include "engine/anim/Controller.hpp"
#include "engine/assets/AssetPath.hpp"
#include "engine/assets/Bundle.hpp"
#include "engine/base/Log.hpp"
#include "engine/scene/World.hpp"
#include "pipeline/packer/Packing.hpp"
#include "pipeline/packer/Sources.hpp"
#include "pipeline/world/SampleWorld.hpp"
#include "pipeline/world/SourceText.hpp"

namespace talvora::pipeline {

namespace {

// The cast is needed because std::isalnum is undefined for negative values, which a plain char can
// have.
bool isNameLetter(char letter) { return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_'; }

// Returns the names of all classes, structs and operations that are declared in headers.
std::set<std::string> findDeclaredNames(const std::vector<std::filesystem::path>& folders) {
  std::set<std::string> names;
  for (const auto& folder : folders) {
    for (const auto& file : filesBelow(folder)) {
      if (file.extension() != ".hpp") continue;
      const std::string code = readFile(file);
      // This searches the text instead of parsing it: "void PlayFx(" yields PlayFx, and "enum
      // class Kind" yields Kind.
      for (const std::string_view word : {"class ", "struct ", "void ", "Routine "}) {
        for (std::size_t at = code.find(word); at != std::string::npos; at = code.find(word, at + 1)) {
          std::size_t end = at + word.size();
          while (end < code.size() && isNameLetter(code[end])) ++end;
          names.insert(code.substr(at + word.size(), end - at - word.size()));
        }
      }
    }
  }
  return names;
}

// Visits a line before its children, at any depth. The outermost outline itself isn't visited.
void forEachLine(const Outline& lines, const std::function<void(const Outline&)>& visit) {
  for (const Outline& line : lines.children) {
    visit(line);
    forEachLine(line, visit);
  }
}

// The operations of animation events that play effects, and the folders of these effects.
constexpr std::pair<const char*, const char*> EventEffectFolders[] = {
    {"PlayFx", "Effect/Common/"},
    {"PlayFxBuilding", "Effect/Building/"},
    {"PlayFxBuildingConstruction", "Effect/Building/"},
    {"PlayFxCart", "Effect/Cart/"},
    {"PlayFxMonster", "Effect/Monster/"}};

// Ignores case, so "coinDrop" would match a clip called CoinDrop.
bool isSoundClip(const std::string& name) {
  return std::ranges::any_of(EnumNames<SoundClip>, [&](std::string_view clip) {
    return AssetPath::toLower(clip) == AssetPath::toLower(name);
  });
}

}  // namespace

void Checks::checkWorld(const SampleWorld& world) {
  // Sprites and scenes are compared by file name alone, but templates by their whole path, so
  // templates in different folders stay distinct.
  std::set<std::string> sprites, templates, scenes;
  for (const auto& bundle : bundles_) {
    for (const std::string& name : bundle->sceneNames()) scenes.insert(AssetPath::fileName(AssetPath::key(name)));
    for (const std::string& name : bundle->assetNames()) {
      const AssetKind kind = bundle->kindOf(name);
      if (kind == AssetKind::Sprite) sprites.insert(AssetPath::fileName(AssetPath::key(name)));
      if (kind == AssetKind::Template) templates.insert(AssetPath::key(name));
    }
  }
  for (const auto& [kind, name, place] : world.assets()) {
    const std::string key = AssetPath::toLower(name);
    // A kind other than "sprite" and "sound" is looked up as a template. For example, the name
    // "Effect/Dust" needs the template "assets/resourcesforbundle/effect/dust".
    const bool known = kind == "sprite"  ? sprites.contains(key)
                       : kind == "sound" ? isSoundClip(name)
                                         : templates.contains("assets/resourcesforbundle/" + key);
    if (!known) mistakes_.add(place, "nothing creates the " + kind + " " + name);
  }
  for (const Master_WorldMap& map : XDR::As<Master_WorldMaps>(*world.table("worldmap"))->Data)
    if (!scenes.contains(AssetPath::toLower(map.MapResourceName)))
      mistakes_.add({"tables/worldmap.txt", 1}, "nothing creates the scene " + map.MapResourceName);
}

void Checks::checkTemplates(const std::vector<std::filesystem::path>& codeFolders) {
  // Fill both sets before the loop, because the find functions compare against them. With empty
  // sets, every component and text key would be reported as missing.
  declared_ = findDeclaredNames(codeFolders);
  collectTextKeys();
  for (const auto& bundle : bundles_) {
    std::vector<std::string> names = bundle->sceneNames();
    for (const std::string& name : bundle->assetNames()) {
      if (bundle->kindOf(name) == AssetKind::Template || name.ends_with(".animator")) names.push_back(name);
    }
    for (const std::string& name : names) {
      const bool isAnimator = name.ends_with(".animator");
      try {
        const Outline source = Outline::parse(bundle->read(name).value_or(""));
        // The controller is discarded. It is built so that an OutlineError from an unusable
        // animator becomes a mistake below.
        if (isAnimator) Controller::fromOutline(source);
        // Screens are the templates in the downloaded UI folder. Their first top-level line must
        // contain the word "off".
        const bool isScreen = !isAnimator && name.starts_with(downloadedName("UI/"));
        if (isScreen && (source.children.empty() || std::ranges::count(source.children[0].words, "off") == 0))
          mistakes_.add(locationOf_(name, 1),
                        "there is no \"off\": the screen would show as soon as its bundle is loaded");
        forEachLine(source, [&](const Outline& line) {
          // The target's name is the fourth word, so shorter lines are skipped. The names are kept
          // for checkTargets.
          if (line.words.size() > 3 && line.word(1) == "EventActionTarget") carriedTargets_.insert(line.word(3));
          const std::string missing = isAnimator ? findMissingInAnimator(line) : findMissingInTemplate(line);
          if (!missing.empty()) mistakes_.add(locationOf_(name, line.line), "there is no " + missing);
        });
      } catch (const OutlineError& error) {
        // An error ends the checks of this asset, but the loop goes on with the next one.
        mistakes_.add(locationOf_(name, error.line), error.what());
      }
    }
  }
}

// Adds to the targets that checkTemplates has found. Without that earlier call, targets that exist
// only in templates would be reported as missing.
void Checks::checkTargets(const std::filesystem::path& worldFolder) {
  for (const auto& map : filesBelow(worldFolder / "maps")) {
    for (const SourceLine& line : readSourceLines(map)) {
      const auto cells = splitCells(line.Text);
      // In a map, the cell after "target" holds the name. Starting at 1 keeps the access to the
      // previous cell in range, even for a line with a single cell.
      for (std::size_t i = 1; i < cells.size(); ++i)
        if (cells[i - 1].Text == "target") carriedTargets_.insert(cells[i].Text);
    }
  }
  // Start with all carried targets and erase the listed ones. The rest merely causes warnings,
  // whereas a listed target that nothing carries is a mistake.
  std::set<std::string> unlisted = carriedTargets_;
  for (const SourceLine& line : readSourceLines(worldFolder / "targets.txt")) {
    const auto cells = splitCells(line.Text);
    // A second cell that starts with "code" exempts the line's targets from needing a template or
    // map.
    const bool isGivenByCode = cells.size() > 1 && cells[1].Text.starts_with("code");
    for (const std::string& name : expandBraces(cells.front().Text)) {
      unlisted.erase(name);
      if (!isGivenByCode && !carriedTargets_.contains(name))
        mistakes_.add({"targets.txt", line.Number}, "no template or map has the target " + name);
    }
  }
  for (const std::string& name : unlisted) Log::warning("targets.txt doesn't list the target ", name);
}

void Checks::collectTextKeys() {
  for (const auto& bundle : bundles_) {
    for (const std::string& name : bundle->assetNames()) {
      const std::string path = AssetPath::key(name);
      // These endings fit "DefaultText/DefaultText" and "Data/Text", the names under which Packer
      // plans the texts.
      if (!AssetPath::endsWith(path, "defaulttext/defaulttext") && !AssetPath::endsWith(path, "data/text")) continue;
      // Each of these assets is a JSON array of keys. A key that occurs in several of them is kept
      // once.
      texts_.merge(nlohmann::json::parse(bundle->read(name).value()).get<std::set<std::string>>());
    }
  }
}

// The asset may be in any of the bundles, not just in the one that refers to it.
bool Checks::exists(AssetKind kind, const std::string& path) const {
  return std::ranges::any_of(bundles_, [&](const auto& bundle) { return bundle->has(kind, path); });
}

std::string Checks::findMissingInTemplate(const Outline& line) const {
  if (line.key() == "+" && !declared_.contains(line.word(1))) return "component " + line.word(1);
  // Tries each word as a property and the next word as its value, so "sprite Coin" looks for the
  // sprite Coin. The first missing name ends the search, and later ones in the same line show up
  // once it is resolved.
  for (std::size_t i = 0; i + 1 < line.words.size(); ++i) {
    const std::string &word = line.words[i], &value = line.words[i + 1];
    if (value == "none") continue;
    if (word == "from" && !exists(AssetKind::Template, value)) return "template " + value;
    if (word == "sprite" && !exists(AssetKind::Sprite, value)) return "sprite " + value;
    if (word == "mesh" && !exists(AssetKind::Mesh, value)) return "mesh " + value;
    if (word == "materials" && !exists(AssetKind::Material, value)) return "material " + value;
    // Only a controller with a leading @ is looked up, and without that sign: "@Cart.animator"
    // needs the text asset "Cart.animator".
    if (word == "controller" && value.starts_with('@') && !exists(AssetKind::Text, value.substr(1)))
      return "animator " + value;
    if (word == "TextKey" && !texts_.contains(value)) return "text " + value;
    // The value can hold arguments after the operation, so "PlaySound Coin" checks PlaySound.
    // Without a space, the whole value is the name.
    if (word.ends_with("Calls") && !declared_.contains(value.substr(0, value.find(' ')))) return "operation " + value;
    // Skip "layer" as the first word, where it is the line's key, and in component lines, where it
    // can be a component's own property.
    if (word == "layer" && i > 0 && line.key() != "+" && Layers::number(value) < 0) return "layer " + value;
  }
  return "";
}

std::string Checks::findMissingInAnimator(const Outline& line) const {
  if (line.key() == "+" && !declared_.contains(line.word(1))) return "behaviour " + line.word(1);
  if (line.key() != "event") return "";
  const std::string& operation = line.word(2);
  if (!declared_.contains(operation)) return "operation " + operation;
  // An event without a key= word needs no further check, because it names no sound or effect.
  const auto key = std::ranges::find_if(line.words, [](const std::string& word) { return word.starts_with("key="); });
  if (key == line.words.end()) return "";
  const std::string name = key->substr(4);
  if (operation == "PlaySound") return enumFromName<SoundClip>(name) ? "" : "sound " + name;
  // The operation decides the folder: PlayFxCart with "key=Dust" needs the template
  // "Effect/Cart/Dust". Operations that aren't in the table pass with any key.
  for (const auto& [plays, folder] : EventEffectFolders) {
    if (operation == plays && !exists(AssetKind::Template, folder + name)) return "effect " + (folder + name);
  }
  return "";
}

}  // namespace talvora::pipeline
