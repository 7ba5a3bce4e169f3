/*
 * Keeps a number within its range and enables each button only while there is room on its side.
 */
#include "client/ui/kit/QuantityPicker.hpp"

#include <algorithm>

#include "client/foundation/helpers/ExpandMethods.hpp"

namespace talvora {

void QuantityPicker::Init(std::int32_t value, std::int32_t least, std::int32_t most) {
  least_ = least;
  // Keeps the bounds in order, as std::clamp requires: Init(3, 1, 0) gives the range 1 to 1 and
  // the value 1.
  most_ = std::max(least, most);
  value_ = std::clamp(value, least_, most_);
  Show();
}

void QuantityPicker::Pick(std::int32_t value) {
  if (value == value_) return;
  value_ = value;
  Show();
  Changed(value_);
}

void QuantityPicker::Show() {
  TextValue->setText(ExpandMethods::ToMoneyString(value_));
  const auto offer = [](ButtonExtension& button, bool hasRoom) {
    if (!hasRoom) button.ClearRepeat();
    button.setInteractable(hasRoom);
  };
  offer(*ButtonMinus, value_ > least_);
  offer(*ButtonPlus, value_ < most_);
}

}  // namespace talvora
