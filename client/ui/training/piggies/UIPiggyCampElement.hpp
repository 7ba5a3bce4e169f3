#pragma once

#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/popups/UICommonPopup.hpp"
#include "client/ui/framework/widgets/UIToolTipController.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

// A slot in the camp's list: a baby that is growing up, or a kind of piggy with its level and count.
class UIPiggyCampElement : public ScreenPart {
 public:
  // `growCompleteCallback` receives the growth's id and the slot's position when the player finishes the growth.
  void InitGrowth(std::int32_t growId, Action<std::int32_t, Vec3> growCompleteCallback);
  void InitKind(const PiggyTables::Piggy& kind);
  // Disables the slot while its piggy is still growing, because the next refresh of the list would close the popup that
  // a tap opens.
  void LockUnlessGrown() { button->setInteractable(growCompleteObject->isActiveSelf()); }

  void onUpdate() override { RefreshGrowth(); }

 private:
  void OnHidden() override { CancelPrompt(); }
  void ResetFor(std::int32_t growId);
  void RefreshGrowth();
  void CancelPrompt();
  void CompleteGrowPiggy(std::int32_t growId);
  void OnClick();

  Ref<Image> imageBack, piggyImage, growTypeImage;
  Ref<Text> amountText, levelText, nameText, growTimeText, growGemText, tutorialGemText;
  Ref<Object> GrowthPart, growCompleteObject, PriceGroup, tutorialObject, lockObject;
  Ref<Button> button;
  Ref<UIToolTipController> controller;

  std::int32_t growId_ = 0;  // 0 if the slot shows a kind
  Action<std::int32_t, Vec3> growCompleteCallback_;
  Ref<UICommonPopup> popup_;

  DESCRIBE(FIELDS(imageBack, piggyImage, growTypeImage, amountText, levelText, nameText, growTimeText, growGemText,
                  tutorialGemText, GrowthPart, growCompleteObject, PriceGroup, tutorialObject, lockObject, button,
                  controller),
           OPERATIONS(OnClick))
};

}  // namespace talvora
