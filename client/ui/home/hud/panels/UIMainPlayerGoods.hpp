#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/home/hud/panels/SlideGroup.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The counters for gold and gems on the main display.
class UIMainPlayerGoods : public ScreenPart {
 public:
  Ref<Object> ObjectGold, ObjectGem;  // gold and gems fly to these icons

  void Show();
  void Hide();

 private:
  void OnShown() override;
  void OnChangeGold();
  void OnChangeGem();
  void OnChangeIsFirstIAP();
  void OnClickShop();

  Ref<SlideGroup> SlideGold, SlideGem;
  Ref<Text> TextGold, TextGem;
  Ref<Object> FirstBonus;

  DESCRIBE(FIELDS(ObjectGold, ObjectGem, SlideGold, SlideGem, TextGold, TextGem, FirstBonus), OPERATIONS(OnClickShop))
};

}  // namespace talvora
