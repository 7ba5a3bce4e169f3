#pragma once

#include "client/actions/Gains.hpp"
#include "client/ui/carts/common/CartPopup.hpp"

namespace talvora {

// Shows a cart whose upgrade has just finished.
class UICartUpgradeComplete : public Screen<UICartUpgradeComplete, Layer::Popup, CartPopup> {
 public:
  static constexpr std::string_view Path = "UI/Village/";

  // `experience` flies to its counter once the popup has opened. It is credited even if the popup closes earlier.
  static void Show(std::int16_t cartId, Gains experience);
  void OnCompleteActivateUI(const UIAnimationMark&);

 private:
  void OnHidden() override { experience_.clear(); }

  Gains experience_;

  DESCRIBE(INHERITS(CartPopup))
};

}  // namespace talvora
