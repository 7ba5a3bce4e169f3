#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/assets/AssetKind.hpp"
#include "engine/base/Outline.hpp"
#include "pipeline/events/Mistakes.hpp"

namespace talvora {
class Bundle;
class SampleWorld;
}  // namespace talvora

namespace talvora::pipeline {

// Finds references to missing names in the packed content, which would otherwise only be noticed while playing.
class Checks {
 public:
  // Returns the source location of a line in an asset.
  using LocationOf = std::function<SourceLocation(const std::string& asset, int line)>;

  Checks(std::vector<std::shared_ptr<Bundle>> bundles, LocationOf locationOf)
      : bundles_(std::move(bundles)), locationOf_(std::move(locationOf)) {}

  // Checks that all sprites, models, effects and sounds in the world's tables and layouts exist.
  void checkWorld(const SampleWorld& world);
  // Checks that all components, layers, operations, texts and assets in templates, scenes and animators exist.
  // Components and operations must be declared in a header below `codeFolders`.
  void checkTemplates(const std::vector<std::filesystem::path>& codeFolders);
  // Checks that all objects used by scripts exist in a template or on a map. Call checkTemplates first.
  void checkTargets(const std::filesystem::path& worldFolder);

  const Mistakes& mistakes() const { return mistakes_; }

 private:
  bool exists(AssetKind kind, const std::string& path) const;
  void collectTextKeys();
  // If the line uses something that doesn't exist, return its kind and name, such as "sprite Coin". Otherwise, return
  // an empty string.
  std::string findMissingInTemplate(const Outline& line) const;
  std::string findMissingInAnimator(const Outline& line) const;

  std::set<std::string> declared_, texts_;
  std::set<std::string> carriedTargets_;
  std::vector<std::shared_ptr<Bundle>> bundles_;
  LocationOf locationOf_;
  Mistakes mistakes_;
};

}  // namespace talvora::pipeline
