#pragma once

#include <vector>

#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {

// Registers its object's children as screens with the UI manager, and then destroys the object. The object's name
// becomes the name of the screens' bundle. Used by scenes that contain additional screens.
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
