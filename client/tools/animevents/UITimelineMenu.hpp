#pragma once

#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// The menu for adding an animation event at the clicked frame.
class UITimelineMenu : public Component {
 public:
  void Open(float time);

 private:
  void OnClickAdd();

  float time_ = 0;  // in seconds

  DESCRIBE(OPERATIONS(OnClickAdd))
};

}  // namespace talvora
