#include "pipeline/packer/Checks.hpp"

#include <algorithm>
#include <cctype>
#include <set>

#include "client/foundation/sound/SoundClip.hpp"
#include "engine/assets/AssetPath.hpp"
#include "engine/assets/Bundle.hpp"
#include "pipeline/packer/Sources.hpp"
#include "pipeline/world/SampleWorld.hpp"

namespace talvora::pipeline {

namespace {

// Names declared as "class X" or "struct X".
std::set<std::string> declaredClasses(const std::vector<std::filesystem::path>& folders) {
  std::set<std::string> names;
  for (const auto& folder : folders) {
    for (const auto& file : filesBelow(folder)) {
      if (file.extension() != ".hpp") continue;
      const std::string code = readFile(file);
      for (const std::string_view word : {"class ", "struct "}) {
        for (std::size_t at = code.find(word); at != std::string::npos; at = code.find(word, at + 1)) {
          std::size_t end = at + word.size();
          while (end < code.size() && (std::isalnum(static_cast<unsigned char>(code[end])) || code[end] == '_')) ++end;
          names.insert(code.substr(at + word.size(), end - at - word.size()));
        }
      }
    }
  }
  return names;
}

void eachLine(const Outline& lines, const std::function<void(const Outline&)>& visit) {
  for (const Outline& line : lines.children) {
    visit(line);
    eachLine(line, visit);
  }
}

bool isClip(const std::string& name) {
  return std::ranges::any_of(EnumNames<SoundClip>,
                             [&](std::string_view clip) { return AssetPath::lower(clip) == AssetPath::lower(name); });
}

}  // namespace

void Checks::checkWorld(const SampleWorld& world) {
  std::set<std::string> sprites, templates;
  for (const auto& bundle : bundles_) {
    for (const std::string& name : bundle->assetNames()) {
      const AssetKind kind = bundle->kindOf(name);
      if (kind == AssetKind::Sprite) sprites.insert(AssetPath::file(AssetPath::key(name)));
      if (kind == AssetKind::Template) templates.insert(AssetPath::key(name));
    }
  }
  for (const auto& [kind, name] : world.assets()) {
    const std::string key = AssetPath::lower(name);
    const bool known = kind == "sprite"  ? sprites.contains(key)
                       : kind == "sound" ? isClip(name)
                                         : templates.contains("assets/resourcesforbundle/" + key);
    if (!known) mistakes_.push_back("the world names the " + kind + " " + name + ", which nobody makes");
  }
}

void Checks::checkTemplates(const std::vector<std::filesystem::path>& codeFolders) {
  const std::set<std::string> classes = declaredClasses(codeFolders);
  const auto exists = [&](AssetKind kind, const std::string& path) {
    return std::ranges::any_of(bundles_, [&](const auto& bundle) { return bundle->has(kind, path); });
  };
  for (const auto& bundle : bundles_) {
    std::vector<std::string> names = bundle->sceneNames();
    for (const std::string& name : bundle->assetNames()) {
      if (bundle->kindOf(name) == AssetKind::Template) names.push_back(name);
    }
    for (const std::string& name : names) {
      const auto mistake = [&](const Outline& line, const std::string& what) {
        mistakes_.push_back(name + ", line " + std::to_string(line.line) + ": there is no " + what);
      };
      eachLine(Outline::parse(bundle->read(name).value_or("")), [&](const Outline& line) {
        if (line.key() == "+" && !classes.contains(line.word(1))) mistake(line, "component " + line.word(1));
        for (std::size_t i = 0; i + 1 < line.words.size(); ++i) {
          const std::string &word = line.words[i], &value = line.words[i + 1];
          if (value == "none") continue;
          if (word == "plain" && !classes.contains(value)) mistake(line, "component " + value);
          if (word == "from" && !exists(AssetKind::Template, value)) mistake(line, "template " + value);
          if (word == "sprite" && !exists(AssetKind::Sprite, value)) mistake(line, "sprite " + value);
          if (word == "mesh" && !exists(AssetKind::Mesh, value)) mistake(line, "mesh " + value);
        }
      });
    }
  }
}

}  // namespace talvora::pipeline
