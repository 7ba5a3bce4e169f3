#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "client/foundation/Error.hpp"
#include "client/foundation/SceneSingleton.hpp"
#include "client/foundation/assets/BundleManifest.hpp"
#include "engine/assets/AssetKind.hpp"
#include "engine/assets/AssetRequest.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/platform/Files.hpp"
#include "engine/scene/Action.hpp"
#include "engine/visual/Texture.hpp"

namespace talvora {

using AssetManagerRequest = AssetRequest;
using AssetManagerRequestPtr = AssetRequestPtr;

// The source of the bundles. Set by GameSystem before the first download.
struct BundleServerSettings {
  std::string address;         // contains one folder for each version of the game
  bool versionFolder = true;   // false for a plain local folder
  bool builtInAssets = false;  // true without a server: all assets are built-in resources
};

// Loads assets by path, such as "Data/Text", from the built-in resources or from bundles. Also updates the bundles on
// the device from the server.
class AssetManager : public SceneSingleton<AssetManager> {
 public:
  // Returns the asset at a path. Null if not found, or if the path is cached as an asset of another type.
  template <class T>
  std::shared_ptr<T> LoadAsset(std::string_view assetPath) {
    return LoadAsset(assetPath, KindOf<T>).template as<T>();
  }
  Asset LoadAsset(std::string_view assetPath, AssetKind kind = AssetKind::Any);
  // The next two functions search only the bundles, and bypass the cache.
  template <class T>
  std::shared_ptr<T> LoadAssetFromBundle(std::string_view assetPath) {
    return LoadAssetFromBundle(assetPath, KindOf<T>).template as<T>();
  }
  Asset LoadAssetFromBundle(std::string_view assetPath, AssetKind kind = AssetKind::Any);
  // Null if no bundle has the asset.
  template <class T>
  AssetRequestPtr LoadAssetAsync(std::string_view assetPath) {
    return LoadAssetAsync(assetPath, KindOf<T>);
  }
  AssetRequestPtr LoadAssetAsync(std::string_view assetPath, AssetKind kind = AssetKind::Any);
  // Loads all assets of type T. Null if the bundle isn't loaded.
  template <class T = Asset>
  AssetManagerRequestPtr LoadAllAssetAsyncFromBundle(std::string_view bundle) {
    return LoadAllAssetAsync(GetBundleUrl(bundle), KindOf<T>);
  }
  AssetRequestPtr LoadAssetBundleAsync(std::string_view bundleUrl) {
    return LoadAllAssetAsync(bundleUrl, AssetKind::Any);
  }

  void AddToDictionary(std::string_view assetPath, Asset asset);
  bool isLoaded(std::string_view assetPath) const;
  void UnloadAsset(std::string_view assetPath);
  void UnloadAllAsset();

  // Instantiates a template, or returns null if not found. With `deactivate`, the copy stays inactive until the caller
  // activates it.
  Object* Instantiate(std::string_view assetPath, bool deactivate);
  Object* Instantiate(std::string_view assetPath, Vec3 position, const Quat& rotation, bool deactivate);
  Object* Instantiate(std::string_view assetPath, Object* parent, Vec3 position, const Quat& rotation, bool deactivate);
  // Loads the template in the background, then instantiates it. The callback receives null if the template isn't found.
  Routine InstantiateAsync(std::string assetPath, Vec3 position, Quat rotation, std::function<void(Object*)> onComplete,
                           bool deactivate);

  // Loads a sprite by file name. Calls back immediately, so that no image stays blank for a frame. The sprite is empty
  // if not found.
  using SpriteCallback = Action<const std::string& /*path*/, const Sprite&>;
  void LoadSprite(std::string_view spritePath, const SpriteCallback& onComplete);
  void LoadSprites();  // indexes the atlas bundles; call after each update of the bundles

  // Maps file names to the full asset names in the bundle "sounds". Call after each update of the bundles.
  void LoadSounds();
  const std::unordered_map<std::string, std::string>& SoundsByName() const { return soundNames_; }

  // Switches to a scene, showing the scene "Loading" in between.
  void LoadSceneAsync(std::string sceneName, bool showProgress);
  Routine LoadSceneRoutine(std::string sceneName, bool showProgress, Action<> onFailure = {});

  void SetBundleServer(BundleServerSettings server) { server_ = std::move(server); }
  const BundleServerSettings& BundleServer() const { return server_; }
  std::string GetBundleUrl(std::string_view bundleName) const;
  // To update the bundles, call LoadBundleInfo, then LoadBundle if `error` is None. LoadBundleInfo cancels an update
  // that is still running, without calling its callback.
  Routine LoadBundleInfo();
  void LoadBundle(std::function<void()> onComplete);

  Error error = Error::None;  // the result of the last LoadBundleInfo or LoadBundle
  bool isDone = false;
  int currentCount = 0, totalCount = 0;  // number of started downloads, and of all downloads
  std::int64_t TotalSize() const { return totalSize_; }
  float progress() const;
  // Returns the manifest's name while it is being downloaded, otherwise an empty string.
  const std::string& progressFile() const { return progressFile_; }

  // Returns the bundle with this address, or null if it isn't loaded. Assets remain usable after their bundle is
  // unloaded.
  std::shared_ptr<Bundle> GetAssetBundle(std::string_view bundleUrl) const;
  void UnloadAllBundle() { bundles_.clear(); }
  void UnloadBundle(std::string_view bundleUrl, bool allObjects);
  bool CheckBundle(std::string_view bundleName) const;

  // Returns the highest BundleEntry::level that this device downloads.
  std::int32_t AdditionalResourceVersion() const;
  // Selects the optional bundles for the next update: this bundle, and all others whose BundleEntry::level is the same
  // or lower.
  void SetAdditionalResourceDownload(std::string_view bundleName);

 private:
  struct LoadedBundle {
    std::string url;
    std::shared_ptr<Bundle> bundle;
  };
  struct SpriteName {
    std::string bundle, asset;
  };
  struct BundleLoad {
    std::string name;
    AssetRequestPtr request;
  };

  AssetRequestPtr LoadAllAssetAsync(std::string_view bundleUrl, AssetKind kind);

  Routine LoadBundleAsync(std::function<void()> onComplete);
  Error PlanUpdate(std::vector<BundleEntry>& downloads);
  Routine DownloadBundle(BundleEntry entry);
  Error FinishDownload(const BundleEntry& entry);
  void RegisterLoadedBundle();
  bool SaveLocalManifest() const;

  std::unordered_map<std::string, Asset> assets_;  // cached assets by path
  std::unordered_map<std::string, SpriteName> spriteNames_;
  std::unordered_map<std::string, std::string> soundNames_;

  BundleServerSettings server_;
  std::vector<LoadedBundle> bundles_;
  RoutineHandle update_;
  std::string progressFile_;
  BundleManifest local_;             // the bundles that are complete on the device
  std::vector<BundleLoad> loading_;  // bundles being opened from the device's storage
  std::int64_t totalSize_ = 0, receivedSize_ = 0, currentSize_ = 0;
};

}  // namespace talvora
