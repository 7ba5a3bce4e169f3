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

// Packs the text sources in a folder into the built-in resources ("resources.bundle") and the bundles that the game
// downloads ("bundles/", with the manifest "AssetBundles.json"). Only packs bundles whose sources have changed.
class Packer {
 public:
  Packer(Path sources, Path output);
  ~Packer();

  // Throws a std::runtime_error that lists all mistakes in the sources.
  void run();

 private:
  // A part of a bundle: its source files, and the function that packs them.
  struct Part {
    std::vector<Path> sources;
    std::function<void(BundleWriter&)> pack;
  };
  struct Product {
    std::string name;  // empty for the built-in resources
    int level = 0;     // 0 is downloaded at the start, higher levels only after the player has agreed
    std::vector<Part> parts;
  };

  struct Origin {
    std::string asset;  // beginning of the asset's name, because a model consists of several assets
    std::string file;
    int line = 0;  // 0 if the asset is the whole file
  };

  Product& product(const std::string& name);
  // Returns the bundle of an asset. If several folders in bundles.txt contain the asset, the longest path wins.
  const std::string& bundleOf(const std::string& assetPath) const;
  void planBundles();
  void planProducts();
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
  void packProduct(const Product& product);
  void writeManifest();
  void checkContent();
  void removeOldBundles();

  // Returns the source location of a line in an asset. If the whole asset is generated from a single line, returns that
  // line.
  SourceLocation locationOf(const std::string& asset, int line) const;

  const SampleWorld& world();
  // Returns the sources of the maps, followed by `others`.
  std::vector<Path> mapSources(std::vector<Path> others) const;

  Path path(const std::string& source) const { return sources_ / source; }
  Path fileOf(const Product& product) const;

  Path sources_, output_;
  std::string ownDigest_;  // hash of the packer's executable: if it changes, everything is packed again
  std::unique_ptr<Palette> palette_;
  std::vector<Product> products_;
  std::vector<Origin> origins_;
  std::vector<std::pair<std::string, std::string>> folders_;  // pairs of a folder and its bundle
  std::unique_ptr<SampleWorld> world_;                        // loaded on first use
};

}  // namespace talvora::pipeline
