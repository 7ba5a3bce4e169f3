#pragma once

#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// Offers to add an event at the frame that was clicked.
class UITimelineMenu : public Component {
 public:
  void Open(float time);

 private:
  void OnClickAdd();

  float time_ = 0;  // seconds

  DESCRIBE(OPERATIONS(OnClickAdd))
};

}  // namespace talvora
