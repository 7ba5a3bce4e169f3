/*
 * Declares the level-up dialog for a skill, which builds on LevelUpDialog. Init fills the
 * comparison and the costs, OnClickLevelUp pays for the step, and ShowResultPopup replaces the
 * offer with the new values.
 */
#pragma once

#include "client/masterdata/tables/UnitTables.hpp"
#include "client/ui/kit/CostSlot.hpp"
#include "client/ui/training/birds/LevelUpDialog.hpp"

namespace talvora {

// Offers the next level of a bird's driver skill.
class UISkillLevelUp : public LevelUpDialog {
 public:
  // `callback` runs when the dialog closes after a level-up.
  void Init(std::int32_t birdId, Action<> callback);

 private:
  // Closing the dialog without a level-up doesn't run the callback.
  bool CallsBackOnCancel() const override { return false; }
  // Expects the row of the current level, not of the next one.
  void ShowCosts(const UnitTables::UnitDriverSkillUpgrade& row);
  void ShowResultPopup();
  void OnClickLevelUp();

  Ref<Image> SkillImage1, SkillImage2, PopupSkillImage;
  Ref<Text> LevelText1, LevelText2, PopupRangeText, PopupSTRText, PopupMessage;
  Ref<LevelComparison> Range, STR;
  Ref<CostSlot> ItemCost, GoldCost;
  // Active while the item or the gold is short.
  Ref<Object> LevelUpButtonDimObject;

  DESCRIBE(INHERITS(LevelUpDialog),
           FIELDS(SkillImage1, SkillImage2, PopupSkillImage, LevelText1, LevelText2, PopupRangeText, PopupSTRText,
                  PopupMessage, Range, STR, ItemCost, GoldCost, LevelUpButtonDimObject),
           OPERATIONS(OnClickLevelUp))
};

}  // namespace talvora
