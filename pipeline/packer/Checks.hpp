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

// Finds names in the packed content that refer to nothing, which would otherwise only show during play.
class Checks {
 public:
  // Returns where a line of an asset comes from in the sources.
  using LocationOf = std::function<SourceLocation(const std::string& asset, int line)>;

  Checks(std::vector<std::shared_ptr<Bundle>> bundles, LocationOf locationOf)
      : bundles_(std::move(bundles)), locationOf_(std::move(locationOf)) {}

  // Checks the sprites, models, effects and sounds that the world's tables and layouts name.
  void checkWorld(const SampleWorld& world);
  // Checks the components, layers, operations, texts and assets that templates, scenes and animators name. Components
  // and operations must be declared in a header below `codeFolders`.
  void checkTemplates(const std::vector<std::filesystem::path>& codeFolders);
  // Checks that the objects to which scripts can point exist in the templates or on the world's maps. Call after
  // checkTemplates.
  void checkTargets(const std::filesystem::path& worldFolder);

  const Mistakes& mistakes() const { return mistakes_; }

 private:
  bool exists(AssetKind kind, const std::string& path) const;
  void collectTexts();
  // These return the names in a line that refer to nothing; empty if all exist.
  std::string missingInTemplate(const Outline& line) const;
  std::string missingInAnimator(const Outline& line) const;

  std::set<std::string> declared_, texts_;
  std::set<std::string> carriedTargets_;
  std::vector<std::shared_ptr<Bundle>> bundles_;
  LocationOf locationOf_;
  Mistakes mistakes_;
};

}  // namespace talvora::pipeline
