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
  // Builds the map below `root`, which is the layout's "Map" object. Throws a LayoutError if the layout is invalid.
  // `clock` must outlive the routine; it limits the time spent per frame.
  Routine ImportIngameLoad(std::string path, Ref<Object> root, const WallClock& clock);
  // Monster groups are first built at the player's level. Call this after the server's answer, to rebuild or remove the
  // groups that have another level.
  void RebuildChangedGroups();

  const MapInfo& GetMapInfo() const { return map_; }  // merged with the server's data
  Object* GetSceneObject(std::int32_t position) const;
  std::int32_t GetMapLoadCount() const { return static_cast<std::int32_t>(sceneObjects_.size()); }
  std::int32_t GetMapTotalCount() const { return static_cast<std::int32_t>(map_.GetObjects().size()); }

 private:
  using Selection = std::vector<const ObjectInfo*>;

  void Merge();
  Object* CreateObject(const ObjectInfo& info) const;
  void SetObjectList(const Selection& objects);
  void BindGroups(const Selection& objects);
  void LoadResourceModels() const;
  bool IsWithin(const ObjectInfo& info, std::int32_t ancestor) const;

  Ref<Object> root_;
  MapInfo layout_, map_;
  std::vector<Ref<Object>> sceneObjects_;              // by index in the layout
  std::map<std::int64_t, std::uint32_t> builtLevels_;  // levels of the built groups by unique id
};

}  // namespace talvora
