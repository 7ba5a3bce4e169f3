#pragma once

#include <cstdint>

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/widgets/ButtonExtension.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A number between a minus and a plus, which repeat while they are held. The template is UI/Parts/QuantityPicker.
class QuantityPicker : public ScreenPart {
 public:
  Signal<std::int32_t> Changed;  // by the player

  // The value is brought into the range; where `most` is below `least`, there is only `least`. Tells nobody.
  void Init(std::int32_t value, std::int32_t least, std::int32_t most);
  std::int32_t Value() const { return value_; }

 private:
  void OnClickMinus() { Pick(value_ > least_ ? value_ - 1 : least_); }
  void OnClickPlus() { Pick(value_ < most_ ? value_ + 1 : most_); }
  void OnClickMost() { Pick(most_); }
  void Pick(std::int32_t value);
  void Show();

  Ref<ButtonExtension> ButtonMinus, ButtonPlus;
  Ref<Text> TextValue;
  std::int32_t value_ = 0, least_ = 0, most_ = 0;

  DESCRIBE(FIELDS(ButtonMinus, ButtonPlus, TextValue), OPERATIONS(OnClickMinus, OnClickPlus, OnClickMost))
};

}  // namespace talvora
