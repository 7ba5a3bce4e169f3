#pragma once

#include <cstdint>
#include <string_view>

#include "client/ui/scenes/Provided.hpp"

namespace talvora {

// What screens may ask of the village that is shown, the player's own or a friend's. Buildings go by their unique ids;
// a command about one that isn't placed does nothing but run its completion.
class IVillage : public Provided<IVillage> {
 public:
  static constexpr const char* Name = "the village";

  // Of the camera, in world units.
  struct Zoom {
    float Distance = 0, MinDistance = 0, MaxDistance = 0;
  };
  virtual Zoom GetZoom() const = 0;
  // The camera follows the object until the focus is returned.
  virtual void SetFocusTarget(Object& target) = 0;
  virtual void SetLookAtPosition(Vec3 position, bool isSmooth, Action<> onComplete) = 0;
  // Back to where it looked before, with the main display shown again.
  virtual void ReturnFocus(Action<> onComplete) = 0;

  virtual Object* GetBuildingObject(std::int32_t buildingId) const = 0;  // null unless it is placed
  void FocusBuilding(std::int32_t buildingId) {
    if (Object* building = GetBuildingObject(buildingId)) SetFocusTarget(*building);
  }
  // Whether a footprint lies on free ground, or on that of the building itself.
  virtual bool IsBuildingBuild(int x, int z, int width, int height, std::int32_t buildingId) const = 0;

  // The finger that is down goes on to place a new building of that row of the table.
  virtual void StartConstruct(std::int32_t masterId) = 0;
  // The player has agreed to the price of waking it.
  virtual void UnlockBuilding(std::int32_t buildingId) = 0;
  // Shows what has become of its record, such as an upgrade that was begun.
  virtual void RefreshBuilding(std::int32_t buildingId) = 0;
  virtual void RefreshBoard() = 0;
  // The lot sinks, with its cart.
  virtual void MoveDownParkingLot(std::int32_t buildingId, bool isAutoPlay, Action<> onComplete) = 0;
  // A line that follows the object for a moment.
  virtual void CreateText(std::string_view message, Object& follow, Vec3 offset) = 0;

  // Each builds the village anew, in place: from the visited friend's record, or from the player's own.
  virtual void LoadFriendVillage() = 0;
  virtual void ReturnHome() = 0;
};

}  // namespace talvora
