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

// Where bundles come from. The root component sets it before anything is downloaded.
struct BundleServerSettings {
  std::string address;         // the folder that holds a folder for each version
  bool versionFolder = true;   // off for a plain local folder
  bool builtInAssets = false;  // there is no server: everything comes from the built-in resources
};

// All content by its asset path, such as "Data/Text", wherever it lies: in the built-in resources or in a bundle. It
// also keeps the bundles on the device in line with those on the server.
class AssetManager : public SceneSingleton<AssetManager> {
 public:
  // The asset at a path; none where there is none, or where the path is known as an asset of another type.
  template <class T>
  std::shared_ptr<T> LoadAsset(std::string_view assetPath) {
    return LoadAsset(assetPath, KindOf<T>).template as<T>();
  }
  Asset LoadAsset(std::string_view assetPath, AssetKind kind = AssetKind::Any);
  // These search only the bundles, and neither use nor fill the cache.
  template <class T>
  std::shared_ptr<T> LoadAssetFromBundle(std::string_view assetPath) {
    return LoadAssetFromBundle(assetPath, KindOf<T>).template as<T>();
  }
  Asset LoadAssetFromBundle(std::string_view assetPath, AssetKind kind = AssetKind::Any);
  // Null where no bundle has such an asset.
  template <class T>
  AssetRequestPtr LoadAssetAsync(std::string_view assetPath) {
    return LoadAssetAsync(assetPath, KindOf<T>);
  }
  AssetRequestPtr LoadAssetAsync(std::string_view assetPath, AssetKind kind = AssetKind::Any);
  // All assets of type T; null for a bundle that isn't loaded.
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

  // Copies a template; none where there is no such template. With `deactivate` the copy is never active before its
  // caller says so.
  Object* Instantiate(std::string_view assetPath, bool deactivate);
  Object* Instantiate(std::string_view assetPath, Vec3 position, const Quat& rotation, bool deactivate);
  Object* Instantiate(std::string_view assetPath, Object* parent, Vec3 position, const Quat& rotation, bool deactivate);
  // Loads the template over several frames. The callback gets none where no bundle has it.
  Routine InstantiateAsync(std::string assetPath, Vec3 position, Quat rotation, std::function<void(Object*)> onComplete,
                           bool deactivate);

  // Sprites of the atlas bundles, by file name. The callback is answered at once, so that nothing stands blank for a
  // frame; with an empty sprite where there is none.
  using SpriteCallback = Action<const std::string& /*path*/, const Sprite&>;
  void LoadSprite(std::string_view spritePath, const SpriteCallback& onComplete);
  void LoadSprites();  // learns their names, after each update of the bundles

  // The same for the bundle "sounds": the full name of each of its assets, by file name.
  void LoadSounds();
  const std::unordered_map<std::string, std::string>& SoundsByName() const { return soundNames_; }

  // Switches to a scene by way of the scene "Loading".
  void LoadSceneAsync(std::string sceneName, bool showProgress);
  Routine LoadSceneRoutine(std::string sceneName, bool showProgress, Action<> onFailure = {});

  // The update of the bundles: LoadBundleInfo first, and LoadBundle when `error` is none. The first drops an update
  // that is still under way, with its completion: two would write to the same files.
  void SetBundleServer(BundleServerSettings server) { server_ = std::move(server); }
  const BundleServerSettings& BundleServer() const { return server_; }
  std::string GetBundleUrl(std::string_view bundleName) const;
  Routine LoadBundleInfo();
  void LoadBundle(std::function<void()> onComplete);

  Error error = Error::None;  // of the last step
  bool isDone = false;
  int currentCount = 0, totalCount = 0;  // downloads
  std::int64_t TotalSize() const { return totalSize_; }
  float progress() const;
  const std::string& progressFile() const { return progressFile_; }  // the list of bundles, while it is fetched

  // Loaded bundles, by address. Assets taken from one stay usable after it is unloaded.
  std::shared_ptr<Bundle> GetAssetBundle(std::string_view bundleUrl) const;
  void UnloadAllBundle() { bundles_.clear(); }
  void UnloadBundle(std::string_view bundleUrl, bool allObjects);
  bool CheckBundle(std::string_view bundleName) const;

  // Optional resources: bundles up to this level are kept on the device.
  std::int32_t AdditionalResourceVersion() const;
  // Includes the bundle in the next update.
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

  std::unordered_map<std::string, Asset> assets_;  // by path, as whatever type each was first asked for
  std::unordered_map<std::string, SpriteName> spriteNames_;
  std::unordered_map<std::string, std::string> soundNames_;

  BundleServerSettings server_;
  std::vector<LoadedBundle> bundles_;
  RoutineHandle update_;
  std::string progressFile_;
  BundleManifest local_;             // what is complete on the device
  std::vector<BundleLoad> loading_;  // from the device
  std::int64_t totalSize_ = 0, receivedSize_ = 0, currentSize_ = 0;
};

}  // namespace talvora
