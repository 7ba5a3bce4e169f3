/*
 * Compares a bird's current driver skill with the next level, shows the price and carries out the
 * level-up. Init needs the rows of both levels to fill the offer. A click then passes the bird's
 * id to the action, whose verdict leads either to the result popup or to a message about what is
 * short.
 */
#include "client/ui/training/birds/UISkillLevelUp.hpp"

#include "client/actions/village/Birds.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/birds/BirdKinds.hpp"
#include "client/ui/training/common/Shorthands.hpp"
#include "client/ui/training/items/UIItemInfoButton.hpp"

namespace talvora {

void UISkillLevelUp::Init(std::int32_t birdId, Action<> callback) {
  const auto now = BirdKinds::SkillRow(birdId), next = BirdKinds::SkillRow(birdId, 1);
  // Without a next level there is nothing to offer, so the dialog is left untouched and the
  // callback isn't passed on.
  if (!now || !next) return;
  ShowOffer(birdId, std::move(callback));
  BirdKinds::ShowSkillIcon(*now, *SkillImage1);
  BirdKinds::ShowSkillIcon(*next, *SkillImage2);
  LevelText1->setText(LevelLabel(now->SkillLevel));
  LevelText2->setText(LevelLabel(next->SkillLevel));
  // A range that grows from 2.5 to 3 appears as 2.5, 3.0 and (+0.5).
  Range->Show(formatText("{0:F1}", now->Range), formatText("{0:F1}", next->Range),
              formatText("(+{0:F1})", next->Range - now->Range));
  STR->ShowGain(now->Abt, next->Abt);
  // The price of a step is in the row of the level it starts from.
  ShowCosts(*now);
}

void UISkillLevelUp::ShowCosts(const UnitTables::UnitDriverSkillUpgrade& row) {
  const auto markShortage = [](CostSlot& slot, const std::string& amount, const std::string& rest) {
    slot.SetAmount((slot.IsInsufficient() ? "<color=#FE3905>" + amount + "</color>" : amount) + rest);
  };
  // Each slot needs its cost first, because markShortage asks the slot whether it is insufficient.
  // With 3 of 5 items the text becomes 3/5, with only the 3 in red.
  ShowItemCost(*ItemCost, row.UpgradeItemId, row.UpgradeItemCount);
  markShortage(*ItemCost, std::to_string(Items().GetItemCount(row.UpgradeItemId)),
               formatText("/{0}", row.UpgradeItemCount));
  GoldCost->ShowGoods(Currency::Gold, row.DriverUpgradeGold,
                      formatText(TextOf("UPGRADE_PRICE"), row.DriverUpgradeGold));
  markShortage(*GoldCost, ToMoneyString(row.DriverUpgradeGold), "");
  LevelUpButtonDimObject->setActive(ItemCost->IsInsufficient() || GoldCost->IsInsufficient());
}

void UISkillLevelUp::OnClickLevelUp() {
  if (!IsOffering()) return;
  const Verdict verdict = Actions::LevelUpSkill(id_);
  if (verdict) return ShowResultPopup();
  if (verdict.Why == Verdict::Reason::Item) return Popups::ShowAlertMessage(TextOf("UPGRADE_ITEMS_SHORT"));
  Shortages::Instance().Tell(verdict);
}

void UISkillLevelUp::ShowResultPopup() {
  // Read after the level-up, so the row is that of the new level.
  const auto row = BirdKinds::SkillRow(id_);
  BirdKinds::ShowSkillIcon(*row, *PopupSkillImage);
  PopupMessage->setText(formatText(TextOf("PIGGY_SKILL_LEVELUP_MESSAGE"), row->SkillName(), row->SkillLevel));
  PopupRangeText->setText(formatText(":{0:F1}", row->Range));
  PopupSTRText->setText(formatText(":{0}", row->Abt));
  ShowResult();
}

}  // namespace talvora
