/*
 * Draws one card of the reward list: a picture, a level, marks and a tooltip. Init first puts the
 * shared parts into a known state from the id and level, then hands over to the method for the
 * building's type. That method chooses the picture and the tooltip text and may override the
 * marks. An id without a table row falls back to the picture for more capacity.
 */
#include "client/ui/training/upgrade/UIBuildingUpgradeElement.hpp"

#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/common/Shorthands.hpp"

namespace talvora {

// Level 0 shows neither mark, level 1 shows the mark for something new, and level 3 shows the
// level-up mark with the number. The lock and the tooltip are reset here because ShowProduct may
// have changed them when the same card showed another reward.
void UIBuildingUpgradeElement::Init(BuildingType type, std::int32_t id, std::uint32_t level) {
  using enum BuildingType;
  levelText->setText(LevelLabel(level));
  levelText->object().setActive(level >= 2);
  LevelUpMark->setActive(level >= 2);
  NewMark->setActive(level == 1);
  LockMark->setActive(false);
  CapacityCaption->setActive(id == 0);
  controller->setEnabled(true);
  if (type == Factory) ShowProduct(id);
  if (type == PiggyCamp) ShowPiggy(id, level);
  if (type == BirdCamp) ShowBird(id, level);
}

void UIBuildingUpgradeElement::ShowProduct(std::int32_t id) {
  const auto item = ItemRows().GetItem(id);
  SetSprite(*rewardImage, item ? item->GetResourceName() : "Common_BirdIncr");
  // A product that needs player level 12 shows the lock and the number 12 to a player at level 10.
  // The label then holds the required player level instead of the product's own.
  if (item && Self().Level() < item->RequiredPlayerLevel) {
    NewMark->setActive(false);
    LockMark->setActive(true);
    levelText->object().setActive(true);
    levelText->setText(LevelLabel(item->RequiredPlayerLevel));
  }
  // The capacity card has no item to describe, so its tooltip is switched off.
  controller->setEnabled(item != nullptr);
  controller->InitAsItem(id, 0, BesideFinger, 0);
}

void UIBuildingUpgradeElement::ShowPiggy(std::int32_t id, std::uint32_t level) {
  const auto piggy = PiggyRows().GetPiggy(id);
  if (!piggy) return Show("PigTraining_Icon_PigIncr", "", TextOf("PIGGY_CAMP_UPGRADE"));
  // A new piggy is described by its own text, and a higher level by the general text about the
  // level limit.
  Show(piggy->AssetPath, piggy->Name(),
       level == 1 ? TextOf(piggy->TextPopUp) : formatText(TextOf("LEVEL_UP_LIMIT"), level));
}

void UIBuildingUpgradeElement::ShowBird(std::int32_t id, std::uint32_t level) {
  const auto bird = UnitRows().GetUnit(id);
  const auto row = UnitRows().GetUnitUpgrade(id, level);
  if (!bird || !row) return Show("Common_BirdIncr", "", TextOf("BIRD_CAMP_UPGRADE"));
  Show(row->GetResourceName(), bird->GetName(), formatText(TextOf("LEVEL_UP_LIMIT"), level));
  // A new bird gets the unit tooltip instead of the text. This must come after Show, which sets up
  // the same controller.
  if (level == 1) controller->InitAsUnit(id, 1, BesideFinger, 0.1f, true, false);
}

void UIBuildingUpgradeElement::Show(const std::string& picture, std::string title, std::string description) {
  SetSprite(*rewardImage, picture);
  controller->Init(std::move(title), std::move(description), 0, BesideFinger, 0);
}

}  // namespace talvora
