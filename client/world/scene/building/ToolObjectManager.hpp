#pragma once

#include <map>
#include <span>

#include "client/world/layout/MapInfo.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

class WallClock;

// Builds a map's objects from its layout, over several frames.
class ToolObjectManager {
 public:
  // Builds the map below its root object "Map". Throws a LayoutError if the layout is invalid. `clock` measures the
  // time spent per frame, and must outlive the routine.
  Routine ImportIngameLoad(std::string path, Ref<Object> root, const WallClock& clock);
  // ImportIngameLoad() builds the monster groups at the player's level. Call this after the server has sent their
  // actual levels, to rebuild or remove groups.
  void RebuildChangedGroups();

  const MapInfo& GetMapInfo() const { return map_; }  // the layout, updated with the server's data
  Object* GetSceneObject(std::int32_t position) const;
  std::int32_t GetMapLoadCount() const { return static_cast<std::int32_t>(sceneObjects_.size()); }
  std::int32_t GetMapTotalCount() const { return static_cast<std::int32_t>(map_.GetObjects().size()); }

 private:
  using Selection = std::vector<const ObjectInfo*>;

  void MergeServerData();
  Object* CreateObject(const ObjectInfo& info) const;
  void SetObjectList(const Selection& objects);
  void InitGroups(const Selection& objects);
  void LoadResourceModels() const;
  bool IsDescendantOf(const ObjectInfo& info, std::int32_t ancestor) const;

  Ref<Object> root_;
  MapInfo layout_, map_;
  std::vector<Ref<Object>> sceneObjects_;              // by index in the layout
  std::map<std::int64_t, std::uint32_t> builtLevels_;  // levels of the built groups, by unique id
};

}  // namespace talvora
