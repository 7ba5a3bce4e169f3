#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "pipeline/events/Mistakes.hpp"
#include "pipeline/packer/Sources.hpp"

namespace talvora {
class BundleWriter;
class SampleWorld;
}  // namespace talvora

namespace talvora::pipeline {

class Palette;

// Packs the text sources of a folder into the built-in resources ("resources.bundle") and the bundles that the game
// downloads ("bundles/", with the manifest "AssetBundles.json"). Only packs what has changed.
class Packer {
 public:
  Packer(Path sources, Path output);
  ~Packer();

  // Throws std::runtime_error, with a line for each mistake in the sources.
  void run();

 private:
  // Source files that are packed into a bundle by the same function.
  struct Part {
    std::vector<Path> sources;
    std::function<void(BundleWriter&)> pack;
  };
  struct Product {
    std::string name;  // empty for the built-in resources
    int level = 0;     // 0 is downloaded at the start, higher levels when the player agrees
    std::vector<Part> parts;
  };

  struct Origin {
    std::string asset;  // start of the asset's name, because a model consists of several assets
    std::string file;
    int line = 0;  // 0 if the whole file is the asset
  };

  Product& product(const std::string& name);
  // Returns the bundle of an asset: that of the longest folder in bundles.txt that contains it.
  const std::string& bundleOf(const std::string& assetPath) const;
  void planBundles();
  void plan();
  void planAssets();
  void planSprites(const std::string& bundle, const std::string& prefix, std::vector<Path> sources);
  void planTexts(const std::string& bundle, const std::string& path, std::vector<Path> sources);
  void planTextures();
  void planPosters();
  void planSounds();
  void planModels();
  void planEffects();
  void planTerrains();
  void planMinimaps();
  void planThickets();
  void planLayouts();
  void make(const Product& product);
  void writeManifest();
  void check();
  void removeOld();

  // Returns where a line of an asset comes from. For an asset that is generated from a single line, returns that line.
  SourceLocation locationOf(const std::string& asset, int line) const;

  const SampleWorld& world();
  // Returns the sources of the maps, followed by `others`.
  std::vector<Path> mapSources(std::vector<Path> others) const;

  Path path(const std::string& source) const { return sources_ / source; }
  Path fileOf(const Product& product) const;

  Path sources_, output_;
  std::string ownDigest_;  // digest of the packer itself: a changed packer must pack everything again
  std::unique_ptr<Palette> palette_;
  std::vector<Product> products_;
  std::vector<Origin> origins_;
  std::vector<std::pair<std::string, std::string>> folders_;  // folders and their bundles
  std::unique_ptr<SampleWorld> world_;                        // loaded when needed
};

}  // namespace talvora::pipeline
