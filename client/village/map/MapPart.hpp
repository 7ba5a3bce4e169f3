#pragma once

#include "engine/scene/Object.hpp"

namespace talvora::Village {

// A component beside the Map that adds its own objects to the village, such as the bushes. The map calls all parts in
// the order in which the scene lists them.
class MapPart : public Component {
 public:
  // Called once, after the grid has been created.
  virtual void InitObjects() {}
  // Called after the buildings of the current village have been created. Check GameState::IsMyVillage.
  virtual void CreateObjects() {}
  // Called before another village is shown. The map has already removed the boxes and restored all bushes' cells.
  virtual void ClearObjects() {}

  // Called when the player taps the village, before the tapped object is known.
  virtual void Deselect() {}
  // Called when the player uses the UI, moves the camera or taps an object other than a bush.
  virtual void HidePrompts() {}
};

}  // namespace talvora::Village
