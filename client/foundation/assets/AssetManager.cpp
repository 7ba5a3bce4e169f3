/*
 * Finds assets by path and hands them out, from a cache, the built-in resources or the loaded
 * bundles. A path is turned into a lower-case prefix that is compared with the bundles' asset
 * names; sprites and sounds have indexes by file name instead, which LoadSprites and LoadSounds
 * rebuild from the bundles. Templates found by path are instantiated, and scenes are loaded
 * through an intermediate scene. The cache and the bundle list are separate: unloading a bundle
 * leaves its cached assets in place unless the caller asks for their removal.
 */
#include "client/foundation/assets/AssetManager.hpp"

#include <algorithm>

#include "client/foundation/assets/LoadingFeedback.hpp"
#include "engine/app/App.hpp"
#include "engine/assets/AssetPath.hpp"
#include "engine/assets/Assets.hpp"

namespace talvora {
namespace {

// Compares an asset path, such as "Data/Text", with the names in a bundle, such as
// "assets/resourcesforbundle/data/text.json".
class PathInBundle {
 public:
  // The final dot ends the file name: "Data/Text" gives "assets/resourcesforbundle/data/text.",
  // which fits "text.json" but not "text2.json".
  explicit PathInBundle(std::string_view assetPath)
      : start_("assets/resourcesforbundle/" + AssetPath::toLower(assetPath) + ".") {}
  // Only the path was lowered, so `assetName` must already be in lower case. A slash after the dot
  // would mean a folder, as in "text.d/a.json", which is not the asset.
  bool Matches(std::string_view assetName) const {
    return assetName.starts_with(start_) && assetName.find('/', start_.size()) == std::string_view::npos;
  }

 private:
  std::string start_;
};

bool IsOfKind(const Bundle& bundle, std::string_view name, AssetKind kind) {
  return kind == AssetKind::Any || bundle.kindOf(name) == kind;
}

// Instantiates the template. With `deactivate`, the copy is created inactive, so that its components' onCreated isn't
// called yet.
Object& InstantiateTemplate(const Template& original, bool deactivate) {
  Object& root = original.root();
  const bool wasActive = root.isActiveSelf();
  // The copy takes over the root's active flag, so the template itself is switched off for the
  // moment of copying and restored afterwards; otherwise later copies would be inactive too.
  if (deactivate) root.setActive(false);
  Object& copy = original.instantiate();
  root.setActive(wasActive);
  return copy;
}

// Positions the copy before its components' onCreated is called.
Object& InstantiateTemplate(const Template& original, Vec3 position, const Quat& rotation, bool deactivate) {
  Object& copy = InstantiateTemplate(original, true);
  copy.setPosition(position);
  copy.setRotation(rotation);
  // The inner call always returns an inactive copy, so a template whose root is active needs
  // activating here, once the position is set.
  copy.setActive(!deactivate && original.root().isActiveSelf());
  return copy;
}

}  // namespace

Asset AssetManager::LoadAsset(std::string_view assetPath, AssetKind kind) {
  const auto cached = assets_.find(std::string(assetPath));
  // A cached entry is returned whatever its kind is; the typed overload then yields null if the
  // type differs.
  if (cached != assets_.end()) return cached->second;
  Asset asset = App::current().assets().resource(assetPath, kind);
  if (!asset) asset = LoadAssetFromBundle(assetPath, kind);
  if (asset) AddToDictionary(assetPath, asset);
  return asset;
}

Asset AssetManager::LoadAssetFromBundle(std::string_view assetPath, AssetKind kind) {
  const PathInBundle path(assetPath);
  for (const auto& [url, bundle] : bundles_) {
    for (const std::string& name : bundle->assetNames()) {
      if (!path.Matches(name) || !IsOfKind(*bundle, name, kind)) continue;
      // A name that matches but fails to load doesn't end the search; a later match can still
      // supply the asset.
      if (Asset asset = bundle->load(name)) return asset;
    }
  }
  return {};
}

AssetRequestPtr AssetManager::LoadAssetAsync(std::string_view assetPath, AssetKind kind) {
  const PathInBundle path(assetPath);
  for (const auto& [url, bundle] : bundles_) {
    for (const std::string& name : bundle->assetNames()) {
      if (path.Matches(name) && IsOfKind(*bundle, name, kind)) return App::current().assets().loadAsync(bundle, name);
    }
  }
  return nullptr;
}

AssetRequestPtr AssetManager::LoadAllAssetAsync(std::string_view bundleUrl, AssetKind kind) {
  const auto bundle = GetAssetBundle(bundleUrl);
  return bundle ? App::current().assets().loadAllAsync(bundle, kind) : nullptr;
}

void AssetManager::AddToDictionary(std::string_view assetPath, Asset asset) {
  if (asset) assets_.insert_or_assign(std::string(assetPath), std::move(asset));
}

bool AssetManager::isLoaded(std::string_view assetPath) const { return assets_.contains(std::string(assetPath)); }

void AssetManager::UnloadAsset(std::string_view assetPath) { assets_.erase(std::string(assetPath)); }

void AssetManager::UnloadAllAsset() { assets_.clear(); }

Object* AssetManager::Instantiate(std::string_view assetPath, bool deactivate) {
  const auto original = LoadAsset<Template>(assetPath);
  return original ? &InstantiateTemplate(*original, deactivate) : nullptr;
}

Object* AssetManager::Instantiate(std::string_view assetPath, Vec3 position, const Quat& rotation, bool deactivate) {
  const auto original = LoadAsset<Template>(assetPath);
  return original ? &InstantiateTemplate(*original, position, rotation, deactivate) : nullptr;
}

Object* AssetManager::Instantiate(std::string_view assetPath, Object* parent, Vec3 position, const Quat& rotation,
                                  bool deactivate) {
  Object* copy = Instantiate(assetPath, position, rotation, deactivate);
  if (copy) copy->setParent(parent);
  return copy;
}

// Path and rotation are taken by value, because the routine still needs them after it has been
// suspended.
Routine AssetManager::InstantiateAsync(std::string assetPath, Vec3 position, Quat rotation,
                                       std::function<void(Object*)> onComplete, bool deactivate) {
  if (!isLoaded(assetPath)) {
    if (const AssetRequestPtr request = LoadAssetAsync<Template>(assetPath)) {
      co_await *request;
      if (!request->allAssets().empty()) AddToDictionary(assetPath, request->allAssets().front());
    }
  }
  Object* copy = nullptr;
  // Looked up only after the wait, since the cache can change meanwhile. Without a cached
  // template, `copy` stays null.
  const auto cached = assets_.find(assetPath);
  if (const auto original = cached == assets_.end() ? nullptr : cached->second.as<Template>()) {
    copy = &InstantiateTemplate(*original, position, rotation, deactivate);
  }
  if (onComplete) onComplete(copy);
}

void AssetManager::LoadSprites() {
  spriteNames_.clear();
  if (server_.builtInAssets) return;
  for (const char* atlas : {"atlas", "bundleatlas"}) {
    const auto bundle = GetAssetBundle(GetBundleUrl(atlas));
    if (!bundle) continue;
    for (const std::string& name : bundle->assetNames()) {
      if (bundle->kindOf(name) != AssetKind::Sprite) continue;
      // The first entry wins, so a sprite in "atlas" hides one of the same file name in
      // "bundleatlas".
      spriteNames_.try_emplace(AssetPath::fileName(AssetPath::key(name)), SpriteName{atlas, name});
    }
  }
}

void AssetManager::LoadSounds() {
  soundNames_.clear();
  const auto bundle = server_.builtInAssets ? nullptr : GetAssetBundle(GetBundleUrl("sounds"));
  if (!bundle) return;
  for (const std::string& name : bundle->assetNames())
    soundNames_.try_emplace(AssetPath::fileName(AssetPath::key(name)), name);
}

void AssetManager::LoadSprite(std::string_view spritePath, const SpriteCallback& onComplete) {
  const std::string path(spritePath);
  if (const auto cached = assets_.find(path); cached != assets_.end()) {
    const auto sprite = cached->second.as<Sprite>();
    return onComplete(path, sprite ? *sprite : Sprite());
  }
  // The index knows file names only, so the folders in the path don't matter here, while the cache
  // above uses the full path.
  const auto known = spriteNames_.find(AssetPath::fileName(AssetPath::key(path)));
  const auto bundle = known == spriteNames_.end() ? nullptr : GetAssetBundle(GetBundleUrl(known->second.bundle));
  const auto sprite = bundle ? bundle->load<Sprite>(known->second.asset) : App::current().assets().find<Sprite>(path);
  // Only sprites from a bundle are cached here; others are looked up again at the next request.
  if (bundle && sprite) AddToDictionary(path, sprite);
  onComplete(path, sprite ? *sprite : Sprite());
}

void AssetManager::LoadSceneAsync(std::string sceneName, bool showProgress) {
  start(*this, LoadSceneRoutine(std::move(sceneName), showProgress));
}

Routine AssetManager::LoadSceneRoutine(std::string sceneName, bool showProgress, Action<> onFailure) {
  const auto between = world().loadScene("Loading");
  co_await *between;
  const auto load = world().loadScene(std::move(sceneName));
  // Progress covers only the load of the target scene. The lambda holds its own copy of `load`, so
  // it can outlive this routine.
  if (showProgress) LoadingFeedback::Instance().OnAddProgress([load] { return load->progress; });
  co_await *load;
  if (load->failed) onFailure();
}

std::shared_ptr<Bundle> AssetManager::GetAssetBundle(std::string_view bundleUrl) const {
  const auto found = std::ranges::find(bundles_, bundleUrl, &LoadedBundle::url);
  return found == bundles_.end() ? nullptr : found->bundle;
}

void AssetManager::UnloadBundle(std::string_view bundleUrl, bool allObjects) {
  const auto bundle = GetAssetBundle(bundleUrl);
  if (!bundle) return;
  if (allObjects) {
    std::erase_if(assets_, [&](const auto& cached) {
      // Matches by path, not by origin: a cached asset from the built-in resources goes too if
      // this bundle has the same path.
      const PathInBundle path(cached.first);
      return std::ranges::any_of(bundle->assetNames(), [&](const std::string& name) { return path.Matches(name); });
    });
  }
  std::erase_if(bundles_, [&](const LoadedBundle& loaded) { return loaded.url == bundleUrl; });
}

bool AssetManager::CheckBundle(std::string_view bundleName) const {
  // With built-in assets there are no bundles to look for, so any name counts as present.
  return server_.builtInAssets || GetAssetBundle(GetBundleUrl(bundleName)) != nullptr;
}

}  // namespace talvora
