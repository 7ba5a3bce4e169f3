#pragma once

#include <cstdint>
#include <optional>

#include "client/ui/scenes/Provided.hpp"

namespace talvora {

// What screens may ask of the cart that the player drives on a map.
class IPlayerCart : public Provided<IPlayerCart> {
 public:
  static constexpr const char* Name = "the player's cart";

  enum class State : std::int32_t { Appear, Disappear, Idle, Move, Park, Select };
  virtual State GetState() const = 0;
  virtual Vec3 GetPosition() const = 0;
  virtual float GetHeading() const = 0;                    // degrees about the vertical; 0 looks along +z
  virtual std::optional<Vec3> GetDestination() const = 0;  // the end of its route, while it has one

  // To a place given as shares of the map's size. It tells the player itself if no way leads there.
  virtual void Move(float normalizedX, float normalizedZ) = 0;
  // Drives to an object on the map and stops beside it, or at the edge of a monster camp. Shows a message if there is
  // no route.
  virtual void MoveBeside(Vec3 thing) = 0;
  // The camera glides to the end of its route, or to where it stands.
  virtual void CallCameraAhead() const = 0;
  // No tap counts until it is gone.
  virtual void Disappear(Action<> onGone) = 0;
  // Takes the screen from the main display, or from the arrow that points at a cart out of view; or gives it back.
  virtual void SetSkipUIMainShowHide(bool skip) = 0;
};

}  // namespace talvora
