#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "client/foundation/SceneSingleton.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

class Bundle;

// Reuses instances of templates, such as effects, name tags and icons. Call Return when an instance is no longer
// needed. Destroying it is also allowed.
class InstancePoolManager : public SceneSingleton<InstancePoolManager> {
 public:
  // Returns an unused instance, or a new copy of the template at the asset path. Null if there is no template. The
  // instance is a child of the manager until the caller moves it.
  Object* PopOrInstantiateFromResources(std::string_view path, bool active);
  Object* PopOrInstantiateFromAssetBundle(const std::shared_ptr<Bundle>& assetBundle, std::string_view name,
                                          bool active);

  // Creates unused instances in advance.
  void InstantiateAndPushFromResources(std::string_view path, int count);
  Routine InstantiateAndPushFromResourcesAsync(std::string path, int count);
  // Creates instances for several paths, with an optional progress bar.
  Routine InstantiateAndPushFromResourcesAsync(std::map<std::string, int> resources, bool showProgress);
  void InstantiateAndPushFromAssetBundle(const std::shared_ptr<Bundle>& assetBundle, std::string_view name, int count);

  int GetPooledObjectCount(std::string_view path) const;
  int GetUnusedPooledObjectCount(std::string_view path) const;
  int GetUsedPooledObjectCount(std::string_view path) const;
  bool HasUnusedInstance(std::string_view path) const { return GetUnusedPooledObjectCount(path) > 0; }

  // Returns an instance to its pool. Does nothing if it is already there. Destroys objects that don't belong to a pool.
  void Return(Object& instance);
  bool IsManagedInstance(const Object& instance) const;
  bool IsReturned(const Object& instance) const;
  void Destroy(Object& instance);

  void DestroyAllFromResources(std::string_view path);
  void DestroyAllFromResources();
  void DestroyAllFromAssetBundle(const std::shared_ptr<Bundle>& assetBundle, std::string_view name);
  void DestroyAllFromAssetBundle(const std::shared_ptr<Bundle>& assetBundle);
  void DestroyAllFromAssetBundle();
  // Destroys all instances, and clears the cache of assets.
  void DestroyAll();

 private:
  // The transform of a new instance. An instance that returns to the pool is reset to it.
  struct TransformData {
    explicit TransformData(const Object& instance);
    void Copy(Object& instance) const;

    Vec3 Position;
    Vec2 SizeDelta{0};
    Quat Rotation;
    Vec3 LocalScale;
  };
  struct PoolData {
    std::optional<TransformData> transform;
    std::unordered_set<Ref<Object>> used;
    std::vector<Ref<Object>> unused;  // a stack: the last returned instance is reused first
  };
  using Pools = std::map<std::string, PoolData, std::less<>>;

  PoolData* FindPool(const Object& instance) const;
  const PoolData* FindPool(std::string_view path) const;
  Object* PopUnused(PoolData& pool, bool active);
  void AddUsed(PoolData& pool, Object& instance);
  void AddUnused(PoolData& pool, Object& instance);
  void Register(PoolData& pool, Object& instance);
  void RemoveDestroyed(PoolData& pool);
  void DestroyAll(PoolData& pool);

  Pools resources_;
  std::map<std::weak_ptr<Bundle>, Pools, std::owner_less<>> assetBundles_;
  std::unordered_map<Handle, PoolData*> poolsByInstance_;
};

// Returns an instance to its pool. Safe to call during exit, when the pools are gone.
void ReturnToPool(Object& instance);
// Returns the instance to its pool and clears the reference. Does nothing if the reference is null.
void ReturnToPool(Ref<Object>& held);
template <class T>
void ReturnToPool(Ref<T>& held) {  // returns the component's object
  Ref<Object> object = held ? &held->object() : nullptr;
  held = nullptr;
  ReturnToPool(object);
}

}  // namespace talvora
