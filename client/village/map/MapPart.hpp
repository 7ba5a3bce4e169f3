#pragma once

#include "engine/scene/Object.hpp"

namespace talvora::Village {

// A component beside the Map that brings objects of its own into the village, such as the bushes. The map calls all of
// them, in the order in which the scene lists them.
class MapPart : public Component {
 public:
  // Once, when the grid is there.
  virtual void InitObjects() {}
  // For the village that is shown (GameState::IsMyVillage), after its buildings.
  virtual void CreateObjects() {}
  // Before another village is shown. The map has taken back the boxes, and covered all bushes' cells.
  virtual void ClearObjects() {}

  // A tap on the village, before it is known what it has hit.
  virtual void Deselect() {}
  // The player has turned to something else: the UI, the camera, or an object that is no bush.
  virtual void HideOffers() {}
};

}  // namespace talvora::Village
