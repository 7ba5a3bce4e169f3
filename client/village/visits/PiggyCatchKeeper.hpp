#pragma once

#include <vector>

#include "client/village/map/MapPart.hpp"

namespace talvora::Village {

// Sets a piggy afloat by a friend's village where one may be caught, and keeps an arrow on it while it is out of sight.
class PiggyCatchKeeper : public MapPart {
 public:
  Ref<Object> ObjectPiggyCatch;

  static bool IsOffScreen(Vec2 viewportPoint);

  void CreateObjects() override;
  void ClearObjects() override;
  void onUpdate() override;

 private:
  void LoadPiggyCatchPositions();

  std::vector<Vec2> positions_;  // in cells
  bool isPointing_ = false;

  DESCRIBE()
};

}  // namespace talvora::Village
