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

// Turns the readable sources below a folder into the built-in resources ("resources.bundle") and the bundles that the
// game downloads ("bundles/", with the manifest "AssetBundles.json"). Only what changed is made again.
class Packer {
 public:
  Packer(Path sources, Path output);
  ~Packer();

  // Throws std::runtime_error with a line for each mistake.
  void run();

 private:
  // One kind of source that goes into a bundle.
  struct Part {
    std::vector<Path> sources;
    std::function<void(BundleWriter&)> pack;
  };
  struct Product {
    std::string name;  // "" for the built-in resources
    int level = 0;     // 0 is downloaded at once, higher ones when the player agrees
    std::vector<Part> parts;
  };

  struct Origin {
    std::string asset;  // the beginning of its name: a model is several assets
    std::string file;
    int line = 0;  // none where the file is the asset
  };

  Product& product(const std::string& name);
  // Which bundle an asset belongs to, by the longest folder that bundles.txt names.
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

  // Where a line of an asset's text stands in the sources, or else the line that the asset is made from.
  SourcePlace placeOf(const std::string& asset, int line) const;

  const SampleWorld& world();
  // What the maps are read from, with the others.
  std::vector<Path> mapSources(std::vector<Path> others) const;

  Path path(const std::string& source) const { return sources_ / source; }
  Path fileOf(const Product& product) const;

  Path sources_, output_;
  std::string ownDigest_;  // another packer may make something else of the same sources
  std::unique_ptr<Palette> palette_;
  std::vector<Product> products_;
  std::vector<Origin> origins_;
  std::vector<std::pair<std::string, std::string>> folders_;  // and the bundles that they go into
  std::unique_ptr<SampleWorld> world_;                        // read when something needs it
};

}  // namespace talvora::pipeline
