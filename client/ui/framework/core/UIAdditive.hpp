#pragma once

#include <vector>

#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {

// A container in a scene, whose children are screens. Adds them to the UI manager, with its own name as their bundle,
// and then destroys itself.
class UIAdditive : public Component {
 public:
  void onCreated() override {
    const std::vector<Object*> screens = object().children();  // a copy, since added screens leave the list
    for (Object* screen : screens) UIManager::Instance().AddUIObjectAsChild(*screen, object().name);
    object().destroy();
  }

  DESCRIBE()
};

}  // namespace talvora
