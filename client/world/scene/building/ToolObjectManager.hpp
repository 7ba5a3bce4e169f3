#pragma once

#include <map>
#include <span>

#include "client/world/layout/MapInfo.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

class WallClock;

// Builds the objects of a map from its layout, over as many frames as it takes.
class ToolObjectManager {
 public:
  // Below `root`, which stands for the layout's "Map". Throws a LayoutError where it can't. The clock, which has to
  // outlive the routine, says when a frame has taken long enough.
  Routine ImportIngameLoad(std::string path, Ref<Object> root, const WallClock& clock);
  // Groups are built at the player's level. This builds those anew, or takes them away, whose records the server's
  // answer has set to another.
  void RebuildChangedGroups();

  const MapInfo& GetMapInfo() const { return map_; }  // merged with the server's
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
  std::vector<Ref<Object>> sceneObjects_;              // by the positions of their records
  std::map<std::int64_t, std::uint32_t> builtLevels_;  // of the groups, by their unique ids
};

}  // namespace talvora
