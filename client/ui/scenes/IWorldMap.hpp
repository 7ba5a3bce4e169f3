#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/ui/scenes/Provided.hpp"

namespace talvora {

class RectTransform;

// What screens may ask of the world map or dungeon that is shown. Positions are those of its world.
class IWorldMap : public Provided<IWorldMap> {
 public:
  static constexpr const char* Name = "the world map";

  enum class Mode : std::int32_t { Normal, Battle, Dungeon };
  virtual Mode GetMode() const = 0;
  virtual float GetMapSize() const = 0;  // the length of an edge
  // Puts an overlay on the canvas that stands in the map.
  virtual void AttachUI(RectTransform& overlay) = 0;
  virtual bool IsUnderCloud(Vec3 point) const = 0;  // also while that is just lifting
  // The point, or else the place towards the camera where no cloud hides it.
  virtual Vec3 BeforeClouds(Vec3 point) const = 0;

  // What the minimap shows, as it stands when it is asked.
  struct Bush {
    Vec3 Position{0};
    float Radius = 0;  // half its width; 0 without a wall
  };
  struct Warp {
    std::int32_t UniqueIndex = 0;
    Vec3 Position{0};
  };
  struct MonsterGroup {
    std::int64_t UniqueId = 0;
    std::int32_t Id = 0, Level = 0;  // of its row
    std::int32_t UnitCount = 0;      // the player's birds that fight it
    bool HasBoss = false;
    Vec3 Position{0};
  };
  struct Character {
    std::int32_t Id = 0;
    Vec3 Position{0};
  };
  struct Visitor {
    Vec3 Position{0};
    float Heading = 0;  // degrees about the vertical; 0 looks along +z
  };
  virtual std::vector<Bush> GetBushes() const = 0;  // also one that is just lifting
  virtual std::vector<Warp> GetWarps() const = 0;
  virtual std::vector<MonsterGroup> GetMonsterGroups() const = 0;
  virtual std::vector<Character> GetCharacters() const = 0;
  virtual std::optional<Visitor> GetFriendCart() const = 0;  // none while no friend crosses the map
};

}  // namespace talvora
