/*
 * Builds the bundles from a source folder. The planning functions first collect products, whose
 * parts pair source paths with a function that writes into a bundle. Packing then runs these
 * functions for products whose sources, bundle list or packer have changed, and leaves the others
 * as they are. Afterwards, outdated bundles are removed, the manifest is written from the files on
 * disk, and the bundles are opened again to check their content. A mistake found there ends the
 * run with an exception, after the output has been written.
 */
#include "pipeline/packer/Packer.hpp"

#include <algorithm>
#include <iostream>
#include <nlohmann/json.hpp>

#include "client/foundation/assets/BundleHash.hpp"
#include "engine/assets/AssetPath.hpp"
#include "engine/assets/Bundle.hpp"
#include "engine/assets/BundleWriter.hpp"
#include "pipeline/packer/Checks.hpp"
#include "pipeline/packer/Packing.hpp"
#include "pipeline/world/SampleWorld.hpp"

namespace talvora::pipeline {

namespace {

constexpr const char* ManifestName = "AssetBundles.json";

AssetKind kindOfFile(const Path& file) {
  const std::string extension = file.extension().string();
  if (extension == ".template") return AssetKind::Template;
  if (extension == ".material") return AssetKind::Material;
  if (extension == ".scene") return AssetKind::Scene;
  if (extension == ".txt" || extension == ".json" || extension == ".animator") return AssetKind::Text;
  // Stop at an unknown type instead of leaving the file out unnoticed.
  throw std::runtime_error(file.string() + ": unknown file type");
}

}  // namespace

// The digest covers the running program itself. It is part of every product's state, so a rebuilt
// packer that differs packs everything again.
Packer::Packer(Path sources, Path output)
    : sources_(std::move(sources)), output_(std::move(output)), ownDigest_(BundleHashOf(readFile("/proc/self/exe"))) {}

Packer::~Packer() = default;

void Packer::run() {
  std::filesystem::create_directories(output_);
  palette_ = std::make_unique<Palette>();
  palette_->read(readOutline(path("palette.txt")));
  planProducts();
  for (const Product& product : products_) packProduct(product);
  // This needs the complete list of products, because it deletes bundles that aren't in it.
  removeOldBundles();
  writeManifest();
  checkContent();
}

// Creates the product on first use, so several planning functions can add parts to the same
// bundle.
Packer::Product& Packer::product(const std::string& name) {
  const auto found = std::ranges::find(products_, name, &Product::name);
  return found != products_.end() ? *found : products_.emplace_back(Product{name});
}

void Packer::planProducts() {
  // This must come first, because bundleOf searches the folders that it reads.
  planBundles();
  planSprites("", "Sprites/", {path("sprites/builtin")});
  // Put the intro's sprites on separate pages, because the game rarely needs them.
  planSprites("", "Intro/", {path("sprites/intro")});
  planSprites("atlas", "assets/atlas/", {path("sprites/atlas"), path("sprites/lessons")});
  planSprites("bundleatlas", "assets/resourcesforbundle/sprites/", {path("world/sprites.txt")});
  planTexts("", "DefaultText/DefaultText", {path("texts/default")});
  planTexts("data", "Data/Text", {path("texts/game"), path("world/texts")});
  planTextures();
  planPosters();
  planSounds();
  planModels();
  planEffects();
  planTerrains();
  planMinimaps();
  planThickets();
  planLayouts();
  planAssets();
}

void Packer::planBundles() {
  // Creates the built-in product even if bundles.txt has no "resources" entry.
  product("");
  for (const Outline& bundle : readOutline(path("bundles.txt")).children) {
    Product& target = product(bundle.key() == "resources" ? "" : bundle.key());
    target.level = static_cast<int>(bundle.number(1));
    for (const Outline& line : bundle.children) folders_.emplace_back(line.key(), target.name);
  }
  // Put longer prefixes first, because bundleOf takes the first match. "UI/Shop/" with 8
  // characters then wins over "UI/" with 3, regardless of their order in bundles.txt.
  std::ranges::stable_sort(folders_, std::greater(), [](const auto& folder) { return folder.first.size(); });
}

const std::string& Packer::bundleOf(const std::string& assetPath) const {
  const auto found =
      std::ranges::find_if(folders_, [&](const auto& folder) { return assetPath.starts_with(folder.first); });
  if (found == folders_.end()) throw std::runtime_error("bundles.txt has no bundle for " + assetPath);
  return found->second;
}

// Packs the handwritten templates, scenes and texts.
void Packer::planAssets() {
  for (const Path& file : filesBelow(path("assets"))) {
    const std::string assetPath = file.lexically_relative(path("assets")).string();
    const std::string& bundle = bundleOf(assetPath);
    const AssetKind kind = kindOfFile(file);
    // Scenes go by their bare file name, built-in assets by their path below "assets", and others
    // by the downloaded form of that path.
    std::string name = assetPath;
    if (kind == AssetKind::Scene)
      name = file.stem().string();
    else if (!bundle.empty())
      name = downloadedName(assetPath);
    // Remember the file under its packed name, so that locationOf can lead a mistake back to it.
    origins_.push_back({name, file.string()});
    // The function runs later, in packProduct, so it captures copies of the loop's variables. The
    // file is listed as a source too, because a change in it must trigger packing.
    product(bundle).parts.push_back({{file}, [=](BundleWriter& writer) { writer.add(kind, name, readFile(file)); }});
  }
}

// The longest matching prefix wins: for "UI/ShopItem.template", an origin "UI/ShopItem" beats
// "UI/Shop". An origin with its own line replaces the asset's line, while 0 keeps it. Without an
// origin, the asset's name serves as the file.
SourceLocation Packer::locationOf(const std::string& asset, int line) const {
  const Origin* best = nullptr;
  for (const Origin& origin : origins_) {
    if (asset.starts_with(origin.asset) && (!best || origin.asset.size() > best->asset.size())) best = &origin;
  }
  if (!best) return {asset, line};
  return {best->file, best->line ? best->line : line};
}

// The built-in product has no name and lies outside "bundles", where removeOldBundles doesn't
// look.
Path Packer::fileOf(const Product& product) const {
  return product.name.empty() ? output_ / "resources.bundle" : output_ / "bundles" / product.name;
}

void Packer::packProduct(const Product& product) {
  // Include bundles.txt, because a change in it can move assets to another bundle without changing their own sources.
  std::string state = ownDigest_ + BundleHashOf(readFile(path("bundles.txt")));
  // The state includes the relative paths, so renaming a file changes it even if the content stays
  // the same.
  for (const Part& part : product.parts) {
    for (const Path& source : part.sources) {
      for (const Path& file : filesBelow(source))
        state += file.lexically_relative(sources_).string() + BundleHashOf(readFile(file));
    }
  }
  state = BundleHashOf(state);
  const Path file = fileOf(product), stamp = output_ / "stamps" / (product.name.empty() ? "resources" : product.name);
  // A matching stamp isn't enough: the bundle must exist too, so deleting it is a way to have it
  // packed again.
  if (std::filesystem::exists(file) && std::filesystem::exists(stamp) && readFile(stamp) == state) return;

  BundleWriter writer;
  for (const Part& part : product.parts) part.pack(writer);
  const std::string bytes = writer.toBytes();
  writeFile(file, bytes);
  // Write the stamp after the bundle, so that a new state isn't recorded before its bytes are
  // written.
  writeFile(stamp, state);
  std::cout << "packed " << (product.name.empty() ? "the built-in resources" : product.name) << ", "
            << bytes.size() / 1024 << " KiB\n";
}

// Removes bundles that no longer exist in the sources.
void Packer::removeOldBundles() {
  for (const Path& file : filesBelow(output_ / "bundles")) {
    const std::string name = file.lexically_relative(output_ / "bundles").string();
    // The manifest lies in the same folder but isn't a product, so it would be deleted here.
    if (name == ManifestName) continue;
    if (std::ranges::find(products_, name, &Product::name) == products_.end()) std::filesystem::remove(file);
  }
}

void Packer::writeManifest() {
  nlohmann::ordered_json manifest = nlohmann::ordered_json::object();
  for (const Product& product : products_) {
    // The built-in resources aren't listed in the manifest.
    if (product.name.empty()) continue;
    // Read the file again, because packProduct may have skipped this bundle and its bytes aren't
    // kept.
    const std::string bytes = readFile(fileOf(product));
    manifest[product.name] = {{"hash", BundleHashOf(bytes)}, {"size", bytes.size()}, {"additional", product.level}};
  }
  // The file starts with the UTF-8 byte order mark.
  writeFile(output_ / "bundles" / ManifestName, "\xEF\xBB\xBF" + manifest.dump(1));
}

void Packer::checkContent() {
  std::vector<std::shared_ptr<Bundle>> bundles;
  for (const Product& product : products_) {
    // Open what is on disk, so that skipped bundles are checked as well. References can cross
    // bundles, so the checks need them all together.
    bundles.push_back(Bundle::open(fileOf(product)));
    if (!bundles.back()) throw std::runtime_error("the packed bundle \"" + product.name + "\" can't be read");
  }
  Checks checks(std::move(bundles), [this](const std::string& asset, int line) { return locationOf(asset, line); });
  checks.checkWorld(world());
  // The code folders are siblings of the source folder. This call also gathers the targets that
  // checkTargets needs.
  checks.checkTemplates({path("../engine"), path("../client"), path("../peers")});
  checks.checkTargets(path("world"));
  // Throw after the last check, so that the message contains the mistakes of all three.
  if (!checks.mistakes().none()) throw std::runtime_error(checks.mistakes().report());
}

}  // namespace talvora::pipeline
