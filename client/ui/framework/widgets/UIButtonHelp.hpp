#pragma once

#include "client/ui/framework/core/UIManager.hpp"
#include "engine/input/Input.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

// Makes the button on its object open the help screen, at one of its pages.
class UIButtonHelp : public Component {
 public:
  int MainCategory = 1, SubCategory = 1;

  void OnClickHelp() {
    if (Input::current().touchCount() <= 1) UIManager::Instance().ShowUIHelp(MainCategory, SubCategory);
  }
  void onCreated() override {
    if (auto* button = object().get<Button>()) button->clicked.Add(Action<>::of<&UIButtonHelp::OnClickHelp>(this));
  }
  static void Describe(TypeInfo<UIButtonHelp>& type) {
    type.field("MainCategory", &UIButtonHelp::MainCategory).field("SubCategory", &UIButtonHelp::SubCategory);
  }
};

}  // namespace talvora
