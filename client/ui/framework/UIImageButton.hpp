#pragma once

#include <functional>
#include <string>

#include "engine/ui/Button.hpp"
#include "engine/ui/Image.hpp"

namespace talvora {

// A picture over the village that can be tapped.
class UIImageButton : public Component {
 public:
  Ref<Button> ButtonClick;
  Ref<Image> ImageButton;

  void Init(const std::string& spriteName, std::function<void()> onClick);
  void OnClickButton();
  static void Describe(TypeInfo<UIImageButton>& type);

 private:
  std::function<void()> onClick_;
};

}  // namespace talvora
