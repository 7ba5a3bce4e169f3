#pragma once

#include <string>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

// A picture over the village that the player can tap.
class UIImageButton : public Screen<UIImageButton, Layer::World> {
 public:
  Object& ButtonClick() const { return *object().child("Button"); }
  Image& ImageButton() const { return *ButtonClick().get<Image>(); }

  void Init(const std::string& spriteName, Action<> onClick);
  void OnClickButton();
  void onCreated() override;

 private:
  Action<> onClick_;

  DESCRIBE()
};

}  // namespace talvora
