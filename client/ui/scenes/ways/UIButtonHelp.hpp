#pragma once

#include "engine/scene/Object.hpp"

namespace talvora {

// Makes its object's button open a page of the help screen.
class UIButtonHelp : public Component {
 public:
  int MainCategory = 1, SubCategory = 1;

  void OnClickHelp();
  void onCreated() override;

  DESCRIBE(FIELDS(MainCategory, SubCategory))
};

}  // namespace talvora
