#pragma once

#include <cstdint>
#include <string_view>

#include "client/ui/scenes/Provided.hpp"

namespace talvora {

// Lets screens use the current village, which is the player's own or a friend's. Buildings are identified by their
// unique ids. Callbacks are called even if the building isn't placed.
class IVillage : public Provided<IVillage> {
 public:
  static constexpr const char* Name = "the village";

  // The camera's distance from the point that it looks at, and the limits of that distance, in world units.
  struct Zoom {
    float Distance = 0, MinDistance = 0, MaxDistance = 0;
  };
  virtual Zoom GetZoom() const = 0;
  // The camera follows the object until ReturnFocus is called.
  virtual void SetFocusTarget(Object& target) = 0;
  virtual void SetLookAtPosition(Vec3 position, bool isSmooth, Action<> onComplete) = 0;
  // Returns the camera to its previous position, and shows the main display again.
  virtual void ReturnFocus(Action<> onComplete) = 0;

  virtual Object* GetBuildingObject(std::int32_t buildingId) const = 0;  // null if not placed
  void FocusBuilding(std::int32_t buildingId) {
    if (Object* building = GetBuildingObject(buildingId)) SetFocusTarget(*building);
  }
  // True if all cells are free, or occupied only by the building itself.
  virtual bool IsBuildingBuild(int x, int z, int width, int height, std::int32_t buildingId) const = 0;

  // Lets the player place a new building with the finger that is already down. `masterId` is the id of the building's
  // row.
  virtual void StartConstruct(std::int32_t masterId) = 0;
  // Unlocks a building whose state is State::Disable. Call after the player has accepted the price.
  virtual void UnlockBuilding(std::int32_t buildingId) = 0;
  // Call after the building's record has changed, for example after starting an upgrade.
  virtual void RefreshBuilding(std::int32_t buildingId) = 0;
  virtual void RefreshBoard() = 0;
  // Lowers the parking lot into the ground, together with its cart. `isAutoPlay` is true if the cart leaves for a trip.
  virtual void MoveDownParkingLot(std::int32_t buildingId, bool isAutoPlay, Action<> onComplete) = 0;
  // Shows a short-lived line of text that follows the object.
  virtual void CreateText(std::string_view message, Object& follow, Vec3 offset) = 0;

  // Rebuild the village without loading another scene. LoadFriendVillage shows the village of the visited friend,
  // ReturnHome the player's own.
  virtual void LoadFriendVillage() = 0;
  virtual void ReturnHome() = 0;
};

}  // namespace talvora
