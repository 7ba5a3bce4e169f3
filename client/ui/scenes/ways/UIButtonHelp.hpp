#pragma once

#include "engine/scene/Object.hpp"

namespace talvora {

// Makes the button on its object open the help screen, at one of its pages.
class UIButtonHelp : public Component {
 public:
  int MainCategory = 1, SubCategory = 1;

  void OnClickHelp();
  void onCreated() override;

  DESCRIBE(FIELDS(MainCategory, SubCategory))
};

}  // namespace talvora
