#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/ui/scenes/Provided.hpp"

namespace talvora {

class RectTransform;

// Lets screens use the current world map or dungeon. Positions are in world coordinates.
class IWorldMap : public Provided<IWorldMap> {
 public:
  static constexpr const char* Name = "the world map";

  enum class Mode : std::int32_t { Normal, Battle, Dungeon };
  virtual Mode GetMode() const = 0;
  virtual float GetMapSize() const = 0;  // length of a side
  // Adds an overlay to the map's own canvas.
  virtual void AttachUI(RectTransform& overlay) = 0;
  virtual bool IsUnderCloud(Vec3 point) const = 0;  // also true while the cloud is disappearing
  // Returns the point or, if a cloud hides it, the nearest visible point towards the camera.
  virtual Vec3 FindPointInFrontOfClouds(Vec3 point) const = 0;

  // The map's objects, as shown on the minimap.
  struct Bush {
    Vec3 Position{0};
    float Radius = 0;  // half its width; 0 if it doesn't block the way
  };
  struct Warp {
    std::int32_t UniqueIndex = 0;
    Vec3 Position{0};
  };
  struct MonsterGroup {
    std::int64_t UniqueId = 0;
    std::int32_t Id = 0, Level = 0;  // id and level of the group's row
    std::int32_t UnitCount = 0;      // the player's birds that are fighting the group
    bool HasBoss = false;
    Vec3 Position{0};
  };
  struct Character {
    std::int32_t Id = 0;
    Vec3 Position{0};
  };
  struct Visitor {
    Vec3 Position{0};
    float Heading = 0;  // degrees around the vertical axis; 0 faces +z
  };
  virtual std::vector<Bush> GetBushes() const = 0;  // includes a cloud that is disappearing
  virtual std::vector<Warp> GetWarps() const = 0;
  virtual std::vector<MonsterGroup> GetMonsterGroups() const = 0;
  virtual std::vector<Character> GetCharacters() const = 0;
  virtual std::optional<Visitor> GetFriendCart() const = 0;  // empty if no friend is visiting the map
};

}  // namespace talvora
