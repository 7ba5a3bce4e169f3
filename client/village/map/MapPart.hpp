#pragma once

#include "engine/scene/Object.hpp"

namespace talvora::Village {

// Base class of components that add objects to the village, such as bushes. These components must be on the Map's
// object. The Map calls them in the order in which the scene lists them.
class MapPart : public Component {
 public:
  // Called once, after the grid has been created.
  virtual void InitObjects() {}
  // Called after the buildings have been created, both in the player's own village and in a friend's.
  virtual void CreateObjects() {}
  // Called before another village is shown, after the map has removed all buildings and boxes.
  virtual void ClearObjects() {}

  // Called when the player taps the village, before the tapped object is known.
  virtual void Deselect() {}
  // Called when the player uses the UI, moves the camera or taps anything except a bush.
  virtual void HidePrompts() {}
};

}  // namespace talvora::Village
