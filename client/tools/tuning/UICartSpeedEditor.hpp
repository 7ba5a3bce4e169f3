#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/tools/tuning/CartSpeed.hpp"
#include "engine/ui/widgets/DropDown.hpp"
#include "engine/ui/widgets/InputField.hpp"
#include "engine/ui/widgets/Slider.hpp"

namespace talvora {

// Creates sample carts, and changes the selected cart's driving, animation and size. Changes are lost when the scene
// ends.
class UICartSpeedEditor : public Component {
 public:
  void SpawnCart(int index);  // index in the list of models
  // Shows the cart's values, and deselects all other carts.
  void SelectCart(CartSpeed& cart);
  void DeselectAllCarts();

  void onCreated() override;

 private:
  void UpdateUi(const CartSpeed& cart);
  bool CanEditCart() const { return isUpdateUiValue_ && cartSelect_; }
  // Does nothing if the text isn't a whole number.
  void SetAgentProperty(float NavAgent::* property, const std::string& text);

  void OnValueChangedCarts(int index) { selectCartIndex_ = index; }
  void OnValueChangedSpeed(const std::string& text) { SetAgentProperty(&NavAgent::speed, text); }
  void OnValueChangedAccel(const std::string& text) { SetAgentProperty(&NavAgent::acceleration, text); }
  void OnValueChangedCornering(const std::string& text) { SetAgentProperty(&NavAgent::angularSpeed, text); }
  void OnValueChangedAnimationSpeed(const std::string& text);
  void OnValueChangeScale(float value);
  void OnClickCreate();
  void OnClickDelete();

  int selectCartIndex_ = 0;
  Ref<CartSpeed> cartSelect_;
  std::vector<Ref<CartSpeed>> carts_;
  bool isUpdateUiValue_ = true;  // false while the widgets are being filled, to ignore their events

  Ref<DropDown> DropdownCarts;
  Ref<InputField> InputFieldSpeed, InputFieldAccel, InputFieldCornering, InputFieldAnimationSpeed;
  Ref<Slider> SliderScale;
  Ref<Text> TextScale;

  DESCRIBE(FIELDS(DropdownCarts, InputFieldSpeed, InputFieldAccel, InputFieldCornering, InputFieldAnimationSpeed,
                  SliderScale, TextScale),
           OPERATIONS(OnValueChangedCarts, OnValueChangedSpeed, OnValueChangedAccel, OnValueChangedCornering,
                      OnValueChangedAnimationSpeed, OnValueChangeScale, OnClickCreate, OnClickDelete))
};

}  // namespace talvora
