#pragma once

#include <deque>
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/assets/AssetRequest.hpp"
#include "engine/assets/Bundle.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

// The running game's assets: the built-in resources, which are always there, the open bundles, and the loads that
// are under way.
class Assets {
 public:
  // `builtIn` is the bundle of the built-in resources. Without a path the game has none.
  explicit Assets(const std::filesystem::path& builtIn);

  // A built-in resource by its path without an extension, such as "DefaultText/DefaultTextKor". Letter case doesn't
  // count. None where there is no such resource, or only of another type.
  template <class T>
  std::shared_ptr<T> resource(std::string_view path) {
    return resource(path, KindOf<T>).template as<T>();
  }
  Asset resource(std::string_view path, AssetKind kind = AssetKind::Any);

  // A bundle's scenes can be loaded until the last hold on the bundle is given back.
  std::shared_ptr<Bundle> openBundle(const std::filesystem::path& file);
  AssetRequestPtr openBundleAsync(const std::filesystem::path& file);

  AssetRequestPtr loadAsync(std::shared_ptr<Bundle> bundle, std::string_view name);
  // All assets of type T; with T = Asset, all of them.
  template <class T = Asset>
  AssetRequestPtr loadAllAsync(std::shared_ptr<Bundle> bundle) {
    return loadAllAsync(std::move(bundle), KindOf<T>);
  }
  AssetRequestPtr loadAllAsync(std::shared_ptr<Bundle> bundle, AssetKind kind);

  // An asset of the built-in resources or of an open bundle, by its path or the end of it. Templates name sprites,
  // sounds, meshes and other templates this way.
  Asset find(std::type_index type, std::string_view path);
  template <class T>
  std::shared_ptr<T> find(std::string_view path) {
    return find(typeid(T), path).template as<T>();
  }

  // What fills a scene of the built-in resources or of an open bundle; none where there is no such scene.
  World::SceneBuilder scene(std::string_view name);

  // Carries on the loads that are under way. The frame calls it once.
  void step();

 private:
  struct Job {
    AssetRequestPtr request;
    std::shared_ptr<Bundle> bundle;
    std::vector<std::string> names;
    std::filesystem::path file;
  };

  AssetRequestPtr start(Job job);

  AssetFinder finder();

  std::shared_ptr<Bundle> builtIn_;
  std::unordered_map<std::string, std::vector<std::string>> namesByPath_;
  std::vector<std::weak_ptr<Bundle>> open_;
  std::deque<Job> jobs_;
};

}  // namespace talvora
