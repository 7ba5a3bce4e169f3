#pragma once

#include <map>
#include <unordered_set>

#include "client/foundation/Singleton.hpp"
#include "client/world/layout/MapInfo.hpp"
#include "client/world/stage/IMapGroup.hpp"

namespace talvora {

// Places the current map's scenery, initialises its resources, and finds its monster groups by id.
class MapObjectManager : public Singleton<MapObjectManager> {
 public:
  void Init();
  void Free() { Init(); }

  // Finds the parent object for each kind of scenery.
  void SetRootTransform();
  // Ignores an id that has already been added. `sceneObject` is only needed for resources.
  void AddSceneObject(const MapInfo& map, const ObjectInfo& info, Object* sceneObject);

  void AddMonsterGroupComponent(IMapGroup& group);  // ignores an id that already exists
  IMapGroup* GetMonsterGroupComponent(std::int64_t uniqueId) const;
  std::vector<IMapGroup*> GetMonsterGroups() const;

  // Removes the object from the map immediately. It is destroyed at the end of the frame.
  static void Discard(Object& object);

 private:
  void PlaceScenery(const std::string& path, const ObjectInfo& info, Object& root) const;

  std::unordered_set<std::int64_t> placed_;
  std::map<MapObjectType, Ref<Object>> sceneryRoots_;
  std::map<std::int64_t, Ref<Object>> groups_;
};

}  // namespace talvora
