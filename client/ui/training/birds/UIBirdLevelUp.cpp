/*
 * Fills the offer with two neighbouring level rows, and turns it into the result once the level-up
 * succeeds. Init reads both rows, and ShowPrice marks whether the player can pay. A click then
 * runs the action, and the result popup reads the level from the player's state again instead of
 * keeping the rows from Init.
 */
#include "client/ui/training/birds/UIBirdLevelUp.hpp"

#include "client/actions/village/Birds.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"
#include "client/ui/scenes/RewardFlights.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/birds/BirdKinds.hpp"
#include "client/ui/training/common/Shorthands.hpp"

namespace talvora {

void UIBirdLevelUp::Init(std::int32_t birdId, Action<> callback) {
  const auto now = BirdKinds::LevelRow(birdId), next = BirdKinds::LevelRow(birdId, 1);
  // At the highest level there is no next row, so no offer opens and the callback is not stored.
  if (!now || !next) return;
  ShowOffer(birdId, std::move(callback));
  SetSprite(*BirdImage1, now->GetResourceName());
  SetSprite(*BirdImage2, next->GetResourceName());
  LevelText1->setText(LevelLabel(now->GetLevel()));
  LevelText2->setText(LevelLabel(next->GetLevel()));

  HP->ShowGain(now->GetHp(), next->GetHp());
  STR->ShowGain(now->GetStr(), next->GetStr());
  Count->ShowGain(now->GetUnitMakingCount(), next->GetUnitMakingCount());
  Price->ShowGain(BirdKinds::PricePerOrder(*now), BirdKinds::PricePerOrder(*next));
  const float pause = next->GetCooltime() - now->GetCooltime();
  // A negative number brings its own sign, so the plus is added just for a rise: 2.50 to 2.00
  // gives "(-0.50)", and no change gives "(0.00)".
  CoolTime->Show(formatText("{0:F2}", now->GetCooltime()), formatText("{0:F2}", next->GetCooltime()),
                 formatText(pause > 0 ? "(+{0:F2})" : "({0:F2})", pause));
  const std::int64_t before = BirdKinds::SecondsPerOrder(*now), after = BirdKinds::SecondsPerOrder(*next);
  SummonTime->Show(std::to_string(before), std::to_string(after),
                   formatText(after > before ? "(+{0})" : "({0})", after - before));
  // The price of reaching the next level is stored in the row of the current level.
  ShowPrice(now->GetUpgradeCurrency(), now->GetUpgradePrice());
}

void UIBirdLevelUp::ShowPrice(Currency currency, std::int64_t price) {
  // Having exactly the price is enough: with 500 gold, a price of 500 is not short, but 501 is.
  const bool isGold = currency == Currency::Gold, isShort = Self().GetGoods(currency) < price;
  SetSprite(*LevelUpPriceImage, isGold ? "Common_Gold_40" : "Common_Ruby_42x38");
  LevelUpPriceText->setText(ToMoneyString(price));
  LevelUpPriceText->setColour(isShort ? ShortageRed : Colour{});
  LevelUpPriceDimObject->setActive(isShort);
  LevelUpButtonDimObject->setActive(isShort);
  toolTipController->Init(formatText(TextOf(isGold ? "UPGRADE_PRICE" : "UPGRADE_PRICE_GEM"), price), BesideFinger, 0);
}

void UIBirdLevelUp::OnClickLevelUp() {
  // Once the result is showing, further clicks must not buy another level.
  if (!IsOffering()) return;
  const ActionResult done = Actions::LevelUpBird(id_);
  // If a shortage was reported, the offer stays open and the player can try again.
  if (Shortages::Instance().Tell(done)) return;
  RewardFlights::Instance().Fly(done.Gained, LevelUpPriceText->object().position());
  ShowResultPopup();
}

void UIBirdLevelUp::ShowResultPopup() {
  ShowResult();
  PopupLevelText->setText(LevelLabel(BirdKinds::LevelRow(id_)->GetLevel()));
  ResultBird->Show(id_, BirdView::Pose::Active_UI);
  UIEffects::Play("Effect/UIeffect/fx_ui_bird_levelup", object(), object().toWorld({0, -25, 0}));
}

}  // namespace talvora
