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

// The running game's assets: the built-in ones, which are always available, and those of open bundles. Also runs the
// pending loads.
class Assets {
 public:
  // `builtIn` is the file of the built-in assets. If it is empty, there are none.
  explicit Assets(const std::filesystem::path& builtIn);

  // Returns a built-in asset by its path without extension, such as "DefaultText/DefaultTextKor", ignoring case. Null
  // if it doesn't exist or has another type.
  template <class T>
  std::shared_ptr<T> resource(std::string_view path) {
    return resource(path, KindOf<T>).template as<T>();
  }
  Asset resource(std::string_view path, AssetKind kind = AssetKind::Any);

  // The bundle's assets and scenes can be found as long as somebody holds the returned pointer.
  std::shared_ptr<Bundle> openBundle(const std::filesystem::path& file);
  AssetRequestPtr openBundleAsync(const std::filesystem::path& file);

  AssetRequestPtr loadAsync(std::shared_ptr<Bundle> bundle, std::string_view name);
  // Loads all assets of type T, or all assets if T is Asset.
  template <class T = Asset>
  AssetRequestPtr loadAllAsync(std::shared_ptr<Bundle> bundle) {
    return loadAllAsync(std::move(bundle), KindOf<T>);
  }
  AssetRequestPtr loadAllAsync(std::shared_ptr<Bundle> bundle, AssetKind kind);

  // Finds a built-in asset or one of an open bundle by its path, or the end of the path. Templates refer to sprites,
  // sounds, meshes and other templates this way.
  Asset find(std::type_index type, std::string_view path);
  template <class T>
  std::shared_ptr<T> find(std::string_view path) {
    return find(typeid(T), path).template as<T>();
  }

  // Returns the function that fills a scene, which may be built in or in an open bundle. Empty if there is no such
  // scene.
  World::SceneBuilder scene(std::string_view name);

  // Continues the pending loads. Called once per frame.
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
