#pragma once

#include "client/masterdata/Currency.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The player's goods as a bar for any screen (UI/Parts/PlayerGoods). It may leave out each of its counters.
class UIPlayerGoods : public ScreenPart {
 public:
  // Beside the counter on the screen, where gains fly to. None where no bar counts this.
  static Object* ShownIcon(Currency currency);

 private:
  void OnShown() override;
  void Refresh();
  void OnClickShop();

  Ref<Text> TextGold, TextGem, TextFriendPoint;
  bool IsMoveShop = false;  // its buttons lead to the shop's gems

  DESCRIBE(FIELDS(IsMoveShop), OPTIONAL_FIELDS(TextGold, TextGem, TextFriendPoint), OPERATIONS(OnClickShop))
};

}  // namespace talvora
