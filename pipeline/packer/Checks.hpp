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

// What would otherwise only show when somebody plays: names that lead nowhere.
class Checks {
 public:
  // Where the line of an asset stands in the sources.
  using PlaceOf = std::function<SourcePlace(const std::string& asset, int line)>;

  Checks(std::vector<std::shared_ptr<Bundle>> bundles, PlaceOf placeOf)
      : bundles_(std::move(bundles)), placeOf_(std::move(placeOf)) {}

  // The sprites, models, effects and sounds that the world's tables and layouts name.
  void checkWorld(const SampleWorld& world);
  // The components, layers, operations, texts and assets that templates, scenes and animators name. Components and
  // operations are those declared in the headers below the code folders.
  void checkTemplates(const std::vector<std::filesystem::path>& codeFolders);
  // The list of what scripts may point at, against the names that the templates and the world's maps carry. After
  // checkTemplates.
  void checkTargets(const std::filesystem::path& worldFolder);

  const Mistakes& mistakes() const { return mistakes_; }

 private:
  bool exists(AssetKind kind, const std::string& path) const;
  void learnTexts();
  // What a line names in vain; empty where all is there.
  std::string missingInTemplate(const Outline& line) const;
  std::string missingInAnimator(const Outline& line) const;

  std::set<std::string> declared_, texts_;
  std::set<std::string> carriedTargets_;
  std::vector<std::shared_ptr<Bundle>> bundles_;
  PlaceOf placeOf_;
  Mistakes mistakes_;
};

}  // namespace talvora::pipeline
