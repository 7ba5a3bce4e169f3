#pragma once

#include "client/masterdata/Currency.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows the player's goods at the top of a screen. Templates can leave out any of the counters. The template is
// UI/Parts/PlayerGoods.
class UIPlayerGoods : public ScreenPart {
 public:
  // Returns the icon on the current screen to which this currency flies, or null if no screen shows it.
  static Object* FindVisibleIcon(Currency currency);

 private:
  void OnShown() override;
  void Refresh();
  void OnClickShop();

  Ref<Text> TextGold, TextGem, TextFriendPoint;
  bool IsMoveShop = false;  // true if its buttons open the gem shop

  DESCRIBE(FIELDS(IsMoveShop), OPTIONAL_FIELDS(TextGold, TextGem, TextFriendPoint), OPERATIONS(OnClickShop))
};

}  // namespace talvora
