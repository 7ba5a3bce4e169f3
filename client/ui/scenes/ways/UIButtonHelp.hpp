#pragma once

#include "engine/scene/Object.hpp"

namespace talvora {

// Opens a page of the help screen when the button on the same object is clicked.
class UIButtonHelp : public Component {
 public:
  int MainCategory = 1, SubCategory = 1;

  void OnClickHelp();
  void onCreated() override;

  DESCRIBE(FIELDS(MainCategory, SubCategory))
};

}  // namespace talvora
