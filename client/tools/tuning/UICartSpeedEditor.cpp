/*
 * Spawns carts from the catalogue and edits the selected one through text fields and a slider.
 * Values flow both ways: SelectCart copies those of the cart into the widgets, and the change
 * handlers write the user's input back to the cart. The list of carts and the selection must stay
 * in step, since selecting goes through every cart in the list.
 */
#include "client/tools/tuning/UICartSpeedEditor.hpp"

#include "client/foundation/pools/InstanceUtils.hpp"
#include "client/fx/animevents/ArgParser.hpp"
#include "client/tools/catalogue/CartCatalogue.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

constexpr Vec3 StartPlace(374, -24, 244);
constexpr float StartAngularSpeed = 200, StartAcceleration = 80;
constexpr int NothingChosen = -1;

}  // namespace

void UICartSpeedEditor::onCreated() {
  std::vector<std::string> names;
  for (const ResourceData& cart : CartCatalogue) names.emplace_back(cart.ResourceName);
  DropdownCarts->setOptions(std::move(names));
  // Set silently, so that filling the dropdown doesn't count as a choice by the user.
  DropdownCarts->setValueSilently(selectCartIndex_);
}

void UICartSpeedEditor::SpawnCart(int index) {
  Object* made = InstanceUtils::SpawnObject(CartCatalogue[index].Path, nullptr, false);
  if (!made) return;
  made->setPosition(StartPlace);
  made->setLocalScale(Vec3(1));
  CartSpeed& cart = made->add<CartSpeed>();
  cart.Init(*this);
  cart.Agent().speed = CartSpeed::DefaultSpeedAnimation;
  cart.Agent().angularSpeed = StartAngularSpeed;
  cart.Agent().acceleration = StartAcceleration;
  cart.SetAnimationSpeed(1);
  // Added before it is selected, so that the next selection can deselect it through the list.
  carts_.push_back(cart);
  SelectCart(cart);
}

void UICartSpeedEditor::SelectCart(CartSpeed& cart) {
  // Clears every cart first, including this one if it was already selected, so the flag must be
  // set afterwards.
  DeselectAllCarts();
  cart.IsSelect = true;
  cartSelect_ = cart;
  UpdateUi(cart);
}

void UICartSpeedEditor::DeselectAllCarts() {
  for (const Ref<CartSpeed>& cart : carts_) cart->IsSelect = false;
}

void UICartSpeedEditor::UpdateUi(const CartSpeed& cart) {
  const float scale = cart.object().localScale().x;
  // While this flag is false, changes of the widgets come from the cart and not from the user. It
  // must be true again at the end, whatever is added in between.
  isUpdateUiValue_ = false;
  InputFieldSpeed->setText(formatText("{0}", cart.Agent().speed));
  InputFieldAccel->setText(formatText("{0}", cart.Agent().acceleration));
  InputFieldCornering->setText(formatText("{0}", cart.Agent().angularSpeed));
  InputFieldAnimationSpeed->setText(formatText("{0}", cart.AnimationSpeed()));
  SliderScale->setValue(scale);
  TextScale->setText(formatText("{0}", scale));
  isUpdateUiValue_ = true;
}

// The member pointer lets one method serve any float property of the agent. Text that doesn't
// parse as a whole number leaves the old value in place.
void UICartSpeedEditor::SetAgentProperty(float NavAgent::* property, const std::string& text) {
  const auto number = ArgParser::ToInt(text);
  if (CanEditCart() && number) cartSelect_->Agent().*property = static_cast<float>(*number);
}

void UICartSpeedEditor::OnValueChangedAnimationSpeed(const std::string& text) {
  const auto speed = ArgParser::ToFloat(text);
  if (CanEditCart() && speed) cartSelect_->SetAnimationSpeed(*speed);
}

void UICartSpeedEditor::OnValueChangeScale(float value) {
  if (!CanEditCart()) return;
  TextScale->setText(formatText("{0:F2}", value));
  // All three axes get the same value, which is why UpdateUi can read the scale from x alone.
  cartSelect_->object().setLocalScale(Vec3(value));
}

void UICartSpeedEditor::OnClickCreate() {
  // NothingChosen is -1 and must not reach SpawnCart, which uses the index without a check.
  if (selectCartIndex_ != NothingChosen) SpawnCart(selectCartIndex_);
}

void UICartSpeedEditor::OnClickDelete() {
  if (!cartSelect_) return;
  // The cart leaves the list before it is destroyed, or DeselectAllCarts would later use a
  // destroyed cart. The exchange empties the selection for the same reason and still yields the
  // cart to destroy.
  std::erase(carts_, cartSelect_);
  std::exchange(cartSelect_, {})->object().destroy();
}

}  // namespace talvora
