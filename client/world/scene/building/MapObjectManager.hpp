#pragma once

#include <map>
#include <unordered_set>

#include "client/foundation/Singleton.hpp"
#include "client/world/layout/MapInfo.hpp"
#include "client/world/stage/IMapGroup.hpp"

namespace talvora {

// Knows what stands on the map, whether its scene brought it or its layout: it places the scenery, wakes the resources,
// which enter themselves in MapResources, and keeps the monster groups.
class MapObjectManager : public Singleton<MapObjectManager> {
 public:
  void Init();
  void Free() { Init(); }

  // Finds the objects below which each kind of scenery goes.
  void SetRootTransform();
  // Once for each id. `sceneObject` is what was built for a resource.
  void AddSceneObject(const MapInfo& map, const ObjectInfo& info, Object* sceneObject);

  void AddMonsterGroupComponent(IMapGroup& group);  // the first of an id stays for as long as it lives
  IMapGroup* GetMonsterGroupComponent(std::int64_t uniqueId) const;
  std::vector<IMapGroup*> GetMonsterGroups() const;

  // It is no part of the map from now on, and goes at the end of the frame.
  static void Discard(Object& object);

 private:
  void PlaceScenery(const std::string& path, const ObjectInfo& info, Object& root) const;

  std::unordered_set<std::int64_t> placed_;
  std::map<MapObjectType, Ref<Object>> sceneryRoots_;
  std::map<std::int64_t, Ref<Object>> groups_;
};

}  // namespace talvora
