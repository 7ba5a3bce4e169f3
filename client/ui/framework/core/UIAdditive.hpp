#pragma once

#include <vector>

#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {

// Registers its object's children as screens with the UI manager, and then destroys the object. Used by scenes that
// contain additional screens. To remove these screens, pass the object's name to RemoveUIObjectFromBundle.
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
