#pragma once

#include <cstdint>
#include <optional>

#include "client/ui/scenes/Provided.hpp"

namespace talvora {

// Lets screens use the cart that the player drives on a map.
class IPlayerCart : public Provided<IPlayerCart> {
 public:
  static constexpr const char* Name = "the player's cart";

  enum class State : std::int32_t { Appear, Disappear, Idle, Move, Park, Select };
  virtual State GetState() const = 0;
  virtual Vec3 GetPosition() const = 0;
  virtual float GetHeading() const = 0;                    // degrees around the vertical axis; 0 faces +z
  virtual std::optional<Vec3> GetDestination() const = 0;  // the end of the route; empty if not driving

  // Drives to a position, given as fractions of the map's size. Shows a message if there is no route.
  virtual void Move(float normalizedX, float normalizedZ) = 0;
  // Drives to an object on the map and stops beside it, or at the edge of a monster camp. Shows a message if there is
  // no route.
  virtual void MoveBeside(Vec3 thing) = 0;
  // Moves the camera to the end of the cart's route, or to the cart if it isn't driving.
  virtual void MoveCameraToDestination() const = 0;
  // Plays the cart's departure. Ignores taps until it has ended.
  virtual void Disappear(Action<> onGone) = 0;
  // While `skip` is true, hides the main display, and the arrow that points at the cart when it is out of view.
  virtual void SetSkipUIMainShowHide(bool skip) = 0;
};

}  // namespace talvora
