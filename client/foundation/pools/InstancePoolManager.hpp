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

// Objects that come and go during play, kept for the next time instead of being destroyed: effects, name tags, icons.
// What is taken out goes back with Return. An instance that its user destroys instead is forgotten.
class InstancePoolManager : public SceneSingleton<InstancePoolManager> {
 public:
  // An idle instance, or a new copy of the template at an asset path; none where there is no template. It lies below
  // the manager until its user places it.
  Object* PopOrInstantiateFromResources(std::string_view path, bool active);
  Object* PopOrInstantiateFromAssetBundle(const std::shared_ptr<Bundle>& assetBundle, std::string_view name,
                                          bool active);

  // Makes idle instances ahead of time.
  void InstantiateAndPushFromResources(std::string_view path, int count);
  Routine InstantiateAndPushFromResourcesAsync(std::string path, int count);
  // For many paths, behind a loading screen that shows the progress.
  Routine InstantiateAndPushFromResourcesAsync(std::map<std::string, int> resources, bool showProgress);
  void InstantiateAndPushFromAssetBundle(const std::shared_ptr<Bundle>& assetBundle, std::string_view name, int count);

  int GetPooledObjectCount(std::string_view path) const;
  int GetUnusedPooledObjectCount(std::string_view path) const;
  int GetUsedPooledObjectCount(std::string_view path) const;
  bool HasUnusedInstance(std::string_view path) const { return GetUnusedPooledObjectCount(path) > 0; }

  // Gives an instance back. A second time does nothing; an object of no pool is destroyed.
  void Return(Object& instance);
  bool IsManagedInstance(const Object& instance) const;
  bool IsReturned(const Object& instance) const;
  void Destroy(Object& instance);

  void DestroyAllFromResources(std::string_view path);
  void DestroyAllFromResources();
  void DestroyAllFromAssetBundle(const std::shared_ptr<Bundle>& assetBundle, std::string_view name);
  void DestroyAllFromAssetBundle(const std::shared_ptr<Bundle>& assetBundle);
  void DestroyAllFromAssetBundle();
  // Every instance and every cached asset.
  void DestroyAll();

 private:
  // How the first instance was placed when it was made.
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
    std::vector<Ref<Object>> unused;  // the last one returned is the first one taken
  };
  using Pools = std::map<std::string, PoolData, std::less<>>;

  PoolData* FindPool(const Object& instance) const;
  const PoolData* FindPool(std::string_view path) const;
  Object* TakeUnused(PoolData& pool, bool active);
  void AddUsed(PoolData& pool, Object& instance);
  void AddUnused(PoolData& pool, Object& instance);
  void Register(PoolData& pool, Object& instance);
  void ForgetDestroyed(PoolData& pool);
  void DestroyAll(PoolData& pool);

  Pools resources_;
  std::map<std::weak_ptr<Bundle>, Pools, std::owner_less<>> assetBundles_;
  std::unordered_map<Handle, PoolData*> poolsByInstance_;
};

// Gives an instance back. Also while the game ends, when no pool is left.
void ReturnToPool(Object& instance);
// The same for what is held, if anything, which is then forgotten.
void GiveToPool(Ref<Object>& held);
template <class T>
void GiveToPool(Ref<T>& held) {  // with its object
  Ref<Object> object = held ? &held->object() : nullptr;
  held = nullptr;
  GiveToPool(object);
}

}  // namespace talvora
