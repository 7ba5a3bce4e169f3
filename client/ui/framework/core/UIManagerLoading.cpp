// The part of UIManager that adds screens from bundles and scenes.
#include "client/ui/framework/core/LoadUIOperation.hpp"
#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {
namespace {

constexpr float SceneCheckSeconds = 0.1f;

// Holds the operation by value, so it lives until the callback has run, even if the caller drops
// the pointer that LoadUIs returned.
Routine WaitForScenes(std::shared_ptr<LoadUIOperation> operation, Action<> onComplete) {
  operation->Start();
  while (!operation->isDone()) co_await forSeconds(SceneCheckSeconds);
  if (onComplete) onComplete();
}

Routine WaitForScene(std::shared_ptr<const SceneLoad> load, Action<> onComplete) {
  while (!load->finished) co_await nextFrame();
  if (onComplete) onComplete();
}

}  // namespace

// The callback runs in either case: after the screens have been added, or before this function
// returns if there is no request. A null result therefore means that the loading is already over.
AssetManagerRequestPtr UIManager::LoadUIsFromBundle(std::string bundle, Action<> onComplete) {
  AssetManagerRequestPtr request = AssetManager::Instance().LoadAllAssetAsyncFromBundle<Template>(bundle);
  if (request)
    start(*this, LoadScreens(request, std::move(bundle), std::move(onComplete)));
  else if (onComplete)
    onComplete();
  return request;
}

Routine UIManager::LoadScreens(AssetManagerRequestPtr request, std::string bundle, Action<> onComplete) {
  while (!request->isDone()) co_await nextFrame();
  for (const Asset& asset : request->allAssets()) {
    const auto original = asset.as<Template>();
    if (!original) continue;
    const std::string& name = original->root().name;
    // Developer displays are always copied. Other templates need a known screen type and a name
    // that FindUI doesn't find yet, so a screen that is already there doesn't get a second copy.
    const bool isWanted = IsDeveloperDisplay(name) || (FindScreenType(name) && !FindUI(name));
    if (!isWanted) continue;
    LogUnboundFields(*original);
    Object& copy = original->instantiate();
    // Screens are found by name, so the copy must have exactly the template's name.
    copy.name = name;
    AddUIObjectAsChild(copy, bundle);
  }
  if (onComplete) onComplete();
}

std::shared_ptr<const LoadUIOperation> UIManager::LoadUIs(std::vector<std::string> uiList, Action<> onComplete) {
  const auto operation = std::make_shared<LoadUIOperation>(std::move(uiList));
  start(*this, WaitForScenes(operation, std::move(onComplete)));
  return operation;
}

std::shared_ptr<const SceneLoad> UIManager::LoadUIs(Action<> onComplete) {
  const auto load = world().loadScene("UIAdditive");
  start(*this, WaitForScene(load, std::move(onComplete)));
  return load;
}

}  // namespace talvora
