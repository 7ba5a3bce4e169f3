#pragma once

#include <vector>

#include "client/village/map/MapPart.hpp"

namespace talvora::Village {

// Creates the piggy that visitors can catch in a friend's village. While the piggy is off the screen, shows an arrow
// that points at it.
class PiggyCatchKeeper : public MapPart {
 public:
  Ref<Object> ObjectPiggyCatch;

  static bool IsOffScreen(Vec2 viewportPoint);

  void CreateObjects() override;
  void ClearObjects() override;
  void onUpdate() override;

 private:
  void LoadPiggyCatchPositions();

  std::vector<Vec2> positions_;  // in cells of the grid
  bool isPointing_ = false;

  DESCRIBE()
};

}  // namespace talvora::Village
