#pragma once

#include "client/actions/Gains.hpp"
#include "client/ui/carts/common/CartPopup.hpp"

namespace talvora {

// A cart that has just left the workshop.
class UICartUpgradeComplete : public Screen<UICartUpgradeComplete, Layer::Popup, CartPopup> {
 public:
  static constexpr std::string_view Path = "UI/Village/";

  // The experience flies once the popup has arrived. It is the player's also if the popup goes before that.
  static void Show(std::int16_t cartId, Gains experience);
  void OnCompleteActivateUI(const UIAnimationMark&);

 private:
  void OnHidden() override { experience_.clear(); }

  Gains experience_;

  DESCRIBE(INHERITS(CartPopup))
};

}  // namespace talvora
