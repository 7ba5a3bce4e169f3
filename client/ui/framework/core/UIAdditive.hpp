#pragma once

#include <vector>

#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {

// Moves the screens below its object to the UI manager, using the object's name as their bundle. Then destroys the
// object. Used by scenes that contain additional screens.
class UIAdditive : public Component {
 public:
  void onCreated() override {
    // Copy the list, because adding a screen removes that screen from it.
    const std::vector<Object*> screens = object().children();
    for (Object* screen : screens) UIManager::Instance().AddUIObjectAsChild(*screen, object().name);
    object().destroy();
  }

  DESCRIBE()
};

}  // namespace talvora
