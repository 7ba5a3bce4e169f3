#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace talvora {
class Bundle;
class SampleWorld;
}  // namespace talvora

namespace talvora::pipeline {

// What would otherwise only show when somebody plays: names that lead nowhere. Each mistake is a line.
class Checks {
 public:
  explicit Checks(std::vector<std::shared_ptr<Bundle>> bundles) : bundles_(std::move(bundles)) {}

  // The sprites, models, effects and sounds that the world's tables and layouts name.
  void checkWorld(const SampleWorld& world);
  // The components and assets that templates and scenes name. Components are the classes declared in the headers below
  // the code folders.
  void checkTemplates(const std::vector<std::filesystem::path>& codeFolders);

  const std::vector<std::string>& mistakes() const { return mistakes_; }

 private:
  std::vector<std::shared_ptr<Bundle>> bundles_;
  std::vector<std::string> mistakes_;
};

}  // namespace talvora::pipeline
