/*
 * Adds the bird's stats, price and result model to the two-step flow of LevelUpDialog. The base
 * class keeps the bird's id, the step and the callback, while this class fills the widgets and
 * starts the level-up. The bird manager owns the dialog's place on screen and calls Init for the
 * selected bird.
 */
#pragma once

#include "client/ui/framework/widgets/UIToolTipController.hpp"
#include "client/ui/training/birds/BirdView.hpp"
#include "client/ui/training/birds/LevelUpDialog.hpp"

namespace talvora {

// Offers the next level of a kind of bird.
class UIBirdLevelUp : public LevelUpDialog {
 public:
  // `callback` runs when the dialog closes, with or without a level-up.
  void Init(std::int32_t birdId, Action<> callback);

 private:
  // Declining the offer therefore also reaches the manager's callback, so that callback is no
  // proof of a level-up.
  bool CallsBackOnCancel() const override { return true; }
  void ShowPrice(Currency currency, std::int64_t price);
  void ShowResultPopup();
  void OnClickLevelUp();

  Ref<Image> BirdImage1, BirdImage2, LevelUpPriceImage;
  Ref<Text> LevelText1, LevelText2, LevelUpPriceText, PopupLevelText;
  Ref<LevelComparison> HP, STR, CoolTime, Count, SummonTime, Price;
  Ref<Object> LevelUpPriceDimObject, LevelUpButtonDimObject;
  Ref<UIToolTipController> toolTipController;
  Ref<BirdView> ResultBird;

  DESCRIBE(INHERITS(LevelUpDialog),
           FIELDS(BirdImage1, BirdImage2, LevelUpPriceImage, LevelText1, LevelText2, LevelUpPriceText, PopupLevelText,
                  HP, STR, CoolTime, Count, SummonTime, Price, LevelUpPriceDimObject, LevelUpButtonDimObject,
                  toolTipController, ResultBird),
           OPERATIONS(OnClickLevelUp))
};

}  // namespace talvora
