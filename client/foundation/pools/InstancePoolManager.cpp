/*
 * Reuses objects instead of creating and destroying them for every use. Pools are found by
 * resource path, or by bundle and name, and keep the used instances, the unused ones and the
 * transform of the first. Popping takes an unused instance or creates one, and Return resets it
 * and puts it back. `poolsByInstance_` leads from an instance's handle to its pool, so returning
 * needs only the object. Instances may also be destroyed elsewhere, so popping and counting skip
 * those.
 */
#include "client/foundation/pools/InstancePoolManager.hpp"

#include <algorithm>

#include "client/foundation/assets/AssetManager.hpp"
#include "client/foundation/assets/LoadingFeedback.hpp"
#include "engine/assets/Bundle.hpp"
#include "engine/flow/DelayedCalls.hpp"
#include "engine/flow/Tween.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {
namespace {

// A reference can still lead to an object that is already marked as destroyed, so both are tested.
bool IsDestroyed(const Ref<Object>& instance) { return !instance || instance->isDestroyed(); }

// Cancels tweens and delayed calls. They survive deactivation, and would affect the next user of the instance.
void CancelTweensAndCalls(const Object& object) {
  object.world().service<Tweens>().cancel(object);
  for (const auto& component : object.components()) object.world().service<DelayedCalls>().cancelAll(*component);
  for (const Object* child : object.children()) CancelTweensAndCalls(*child);
}

// Destroyed instances stay in the lists until a later cleanup, so the size of a list would be too
// high.
template <class List>
int CountAlive(const List& instances) {
  return static_cast<int>(std::ranges::count_if(instances, [](const Ref<Object>& one) { return !IsDestroyed(one); }));
}

}  // namespace

InstancePoolManager::TransformData::TransformData(const Object& instance)
    : Position(instance.position()), Rotation(instance.localRotation()), LocalScale(instance.localScale()) {
  if (const RectTransform* rect = rectOf(instance)) {
    // UI objects are placed relative to their anchors, so this replaces the world position from
    // above. Copy makes the same distinction.
    Position = rect->anchoredPosition();
    SizeDelta = rect->sizeDelta();
  }
}

void InstancePoolManager::TransformData::Copy(Object& instance) const {
  if (RectTransform* rect = rectOf(instance)) {
    rect->setAnchoredPosition(Position);
    rect->setSizeDelta(SizeDelta);
  } else {
    instance.setPosition(Position);
  }
  instance.setLocalRotation(Rotation);
  instance.setLocalScale(LocalScale);
}

Object* InstancePoolManager::PopOrInstantiateFromResources(std::string_view path, bool active) {
  // Creates an empty pool the first time a path is used.
  PoolData& pool = resources_[std::string(path)];
  if (Object* unused = PopUnused(pool, active)) return unused;
  Object* instance = AssetManager::Instance().Instantiate(path, !active);
  if (!instance) return nullptr;
  AddUsed(pool, *instance);
  instance->setParent(&object());
  instance->setActive(active);
  return instance;
}

Object* InstancePoolManager::PopOrInstantiateFromAssetBundle(const std::shared_ptr<Bundle>& assetBundle,
                                                             std::string_view name, bool active) {
  PoolData& pool = assetBundles_[assetBundle][std::string(name)];
  if (Object* unused = PopUnused(pool, active)) return unused;
  const auto original = assetBundle->load<Template>(name);
  if (!original) return nullptr;
  // The copy takes over the active state of the template's root. The root is therefore switched
  // before copying, and activated again because later copies come from the same template.
  original->root().setActive(active);
  Object& instance = original->instantiate();
  original->root().setActive(true);
  AddUsed(pool, instance);
  return &instance;
}

void InstancePoolManager::InstantiateAndPushFromResources(std::string_view path, int count) {
  AssetManager& assets = AssetManager::Instance();
  // Ends before an unknown path gets a pool, and before the loop dereferences a missing instance.
  if (!assets.LoadAsset<Template>(path)) return;
  PoolData& pool = resources_[std::string(path)];
  // Adds `count` more instances, however many the pool already holds.
  for (int i = 0; i < count; ++i) AddUnused(pool, *assets.Instantiate(path, true));
}

void InstancePoolManager::InstantiateAndPushFromAssetBundle(const std::shared_ptr<Bundle>& assetBundle,
                                                            std::string_view name, int count) {
  PoolData& pool = assetBundles_[assetBundle][std::string(name)];
  const auto original = assetBundle->load<Template>(name);
  for (int i = 0; original && i < count; ++i) AddUnused(pool, original->instantiate());
}

Routine InstancePoolManager::InstantiateAndPushFromResourcesAsync(std::string path, int count) {
  return InstantiateAndPushFromResourcesAsync(std::map<std::string, int>{{std::move(path), count}}, false);
}

// The parameters are taken by value, because the coroutine still reads them after a suspension,
// when the caller's arguments may be gone. The overload above passes a temporary map.
Routine InstancePoolManager::InstantiateAndPushFromResourcesAsync(std::map<std::string, int> resources,
                                                                  bool showProgress) {
  AssetManager& assets = AssetManager::Instance();
  std::vector<std::pair<std::string, AssetRequestPtr>> requests;
  for (const auto& [path, count] : resources) {
    if (assets.isLoaded(path)) continue;
    if (AssetRequestPtr request = assets.LoadAssetAsync<Template>(path)) requests.emplace_back(path, request);
  }

  // Shared with the callback, which may still be called after this routine has ended.
  const auto progress = std::make_shared<float>(0.0f);
  if (showProgress) LoadingFeedback::Instance().OnAddProgress([progress] { return *progress; });
  for (bool isLoading = true; isLoading;) {
    isLoading = false;
    // Resources without a request count as done. With four resources and three requests at 0.5, 1
    // and 0, the progress is (1 + 1.5) / 4 = 0.625.
    float done = static_cast<float>(resources.size() - requests.size());
    for (const auto& [path, request] : requests) {
      done += request->progress();
      isLoading = isLoading || !request->isDone();
    }
    *progress = resources.empty() ? 1 : done / static_cast<float>(resources.size());
    // If nothing is left to load, the routine goes on without waiting for a frame.
    if (isLoading) co_await nextFrame();
  }

  // The loaded assets must be registered under their paths before the instances are created from
  // those paths below.
  for (const auto& [path, request] : requests) {
    if (!request->allAssets().empty()) assets.AddToDictionary(path, request->allAssets().front());
  }
  for (const auto& [path, count] : resources) InstantiateAndPushFromResources(path, count);
}

// Unlike the [] operator, asking for an unknown path doesn't create a pool.
const InstancePoolManager::PoolData* InstancePoolManager::FindPool(std::string_view path) const {
  const auto found = resources_.find(path);
  return found == resources_.end() ? nullptr : &found->second;
}

int InstancePoolManager::GetUnusedPooledObjectCount(std::string_view path) const {
  const PoolData* pool = FindPool(path);
  return pool ? CountAlive(pool->unused) : 0;
}

int InstancePoolManager::GetUsedPooledObjectCount(std::string_view path) const {
  const PoolData* pool = FindPool(path);
  return pool ? CountAlive(pool->used) : 0;
}

int InstancePoolManager::GetPooledObjectCount(std::string_view path) const {
  return GetUnusedPooledObjectCount(path) + GetUsedPooledObjectCount(path);
}

// Destroys an instance that belongs to no pool. A pooled one gets back the transform of the pool's
// first instance, and is deactivated and moved under the manager.
void InstancePoolManager::Return(Object& instance) {
  PoolData* pool = FindPool(instance);
  if (!pool) return instance.destroy();
  // The instance was returned before. Adding it to the unused list again would give it to two
  // users at once.
  if (pool->used.erase(instance) == 0) return;
  CancelTweensAndCalls(instance);
  pool->transform->Copy(instance);
  instance.setActive(false);
  instance.setParent(&object(), false);
  pool->unused.push_back(instance);
}

InstancePoolManager::PoolData* InstancePoolManager::FindPool(const Object& instance) const {
  const auto found = poolsByInstance_.find(instance.handle());
  return found == poolsByInstance_.end() ? nullptr : found->second;
}

bool InstancePoolManager::IsManagedInstance(const Object& instance) const { return FindPool(instance) != nullptr; }

// False for objects that belong to no pool, as well as for instances in use.
bool InstancePoolManager::IsReturned(const Object& instance) const {
  const PoolData* pool = FindPool(instance);
  return pool && std::ranges::find(pool->unused, &instance, &Ref<Object>::get) != pool->unused.end();
}

void InstancePoolManager::Destroy(Object& instance) {
  // Removes all traces of the instance first, so the pool can't hand it out again.
  if (PoolData* pool = FindPool(instance)) {
    pool->used.erase(instance);
    std::erase(pool->unused, &instance);
    poolsByInstance_.erase(instance.handle());
  }
  instance.destroy();
}

Object* InstancePoolManager::PopUnused(PoolData& pool, bool active) {
  while (!pool.unused.empty()) {
    // Copies the reference, because the next line removes the element. The instance returned last
    // is used first.
    const Ref<Object> instance = pool.unused.back();
    pool.unused.pop_back();
    // Already taken off the list, so a destroyed instance is dropped here for good.
    if (IsDestroyed(instance)) continue;
    pool.used.insert(instance);
    instance->setActive(active);
    return instance.get();
  }
  // Only clean up now and then. With thousands of instances, a cleanup takes longer than creating another instance.
  constexpr std::size_t Few = 256;
  // Counts the instances of all pools. With 100 of them, each failed search cleans up; with 300,
  // none does; with exactly 512, it happens again.
  if (poolsByInstance_.size() < Few || poolsByInstance_.size() % Few == 0) RemoveDestroyed(pool);
  return nullptr;
}

void InstancePoolManager::AddUsed(PoolData& pool, Object& instance) {
  Register(pool, instance);
  pool.used.insert(instance);
}

void InstancePoolManager::AddUnused(PoolData& pool, Object& instance) {
  // Must come before the changes below, because the first registration records the transform that
  // Return restores.
  Register(pool, instance);
  instance.setActive(false);
  instance.setParent(&object());
  pool.unused.push_back(instance);
}

void InstancePoolManager::Register(PoolData& pool, Object& instance) {
  if (!pool.transform) pool.transform.emplace(instance);
  // Keeps a pointer to the pool, so a pool must not be moved or removed from its map while
  // instances are registered.
  poolsByInstance_[instance.handle()] = &pool;
}

// Removes destroyed instances from the pool. Effects are often destroyed by their users or with their scene.
void InstancePoolManager::RemoveDestroyed(PoolData& pool) {
  // The unused list needs no cleanup, because PopUnused has just emptied it. The handles are
  // cleaned up for all pools.
  std::erase_if(pool.used, IsDestroyed);
  std::erase_if(poolsByInstance_, [](const auto& entry) { return !entry.first.alive(); });
}

// Empties a pool but keeps it in its map, together with the recorded transform, which later
// instances will share.
void InstancePoolManager::DestroyAll(PoolData& pool) {
  const auto destroy = [this](const Ref<Object>& instance) {
    poolsByInstance_.erase(instance.handle());
    if (instance) instance->destroy();
  };
  // Both lists are emptied before anything is destroyed, so they can't change while they are
  // walked through.
  std::ranges::for_each(std::exchange(pool.used, {}), destroy);
  std::ranges::for_each(std::exchange(pool.unused, {}), destroy);
}

void InstancePoolManager::DestroyAllFromResources(std::string_view path) {
  const auto found = resources_.find(path);
  if (found != resources_.end()) DestroyAll(found->second);
}

void InstancePoolManager::DestroyAllFromResources() {
  for (auto& [path, pool] : resources_) DestroyAll(pool);
}

void InstancePoolManager::DestroyAllFromAssetBundle(const std::shared_ptr<Bundle>& assetBundle, std::string_view name) {
  const auto pools = assetBundles_.find(assetBundle);
  if (pools == assetBundles_.end()) return;
  const auto found = pools->second.find(name);
  if (found != pools->second.end()) DestroyAll(found->second);
}

void InstancePoolManager::DestroyAllFromAssetBundle(const std::shared_ptr<Bundle>& assetBundle) {
  const auto pools = assetBundles_.find(assetBundle);
  if (pools == assetBundles_.end()) return;
  for (auto& [name, pool] : pools->second) DestroyAll(pool);
}

void InstancePoolManager::DestroyAllFromAssetBundle() {
  for (auto& [bundle, pools] : assetBundles_) {
    for (auto& [name, pool] : pools) DestroyAll(pool);
  }
}

void InstancePoolManager::DestroyAll() {
  AssetManager::Instance().UnloadAllAsset();
  DestroyAllFromResources();
  DestroyAllFromAssetBundle();
  // Removes handles that are left from instances destroyed elsewhere and already dropped from
  // their lists.
  poolsByInstance_.clear();
}

void ReturnToPool(Object& instance) {
  // While the world is being destroyed, the instance is left alone and the manager isn't
  // requested.
  if (!instance.world().isBeingDestroyed()) InstancePoolManager::Instance().Return(instance);
}

void ReturnToPool(Ref<Object>& held) {
  // Clears the caller's reference first, so the instance can't be used or returned through it
  // again. An empty reference does nothing.
  if (const Ref<Object> instance = std::exchange(held, nullptr)) ReturnToPool(*instance);
}

}  // namespace talvora
