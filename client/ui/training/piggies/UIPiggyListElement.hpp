#pragma once

#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/widgets/UIToolTipController.hpp"

namespace talvora {

// A kind of piggy that the player can choose for a level-up.
class UIPiggyListElement : public ScreenPart {
 public:
  void Init(const PiggyTables::Piggy& kind, bool isSelected, Action<std::int32_t> clickCallback);

 private:
  void OnClick();

  Ref<Image> piggyImage;
  Ref<Text> levelText;
  Ref<Object> selectImageObject;
  Ref<UIToolTipController> controller;
  std::int32_t id_ = 0;
  Action<std::int32_t> clickCallback_;

  DESCRIBE(FIELDS(piggyImage, levelText, selectImageObject, controller), OPERATIONS(OnClick))
};

}  // namespace talvora
