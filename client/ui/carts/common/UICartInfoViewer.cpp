/*
 * Fills a cart's panel from its table row and, for a cart in the workshop, swaps the capacity and
 * bonus for a countdown. Both ways to set a cart go through the one that takes a table id, which
 * first clears the upgrade state.
 */
#include "client/ui/carts/common/UICartInfoViewer.hpp"

#include "client/masterdata/tables/CartTables.hpp"
#include "client/ui/carts/common/Shorthands.hpp"

namespace talvora {
namespace {

// Shows at most two units: 3725 seconds become 1 hour and 2 minutes, and 125 seconds become 2
// minutes and 5 seconds.
std::string UpgradeTimeText(std::int64_t seconds) {
  if (seconds >= 3600) return formatText(TextOf("REMAIN_TIME_HOURS"), seconds / 3600, seconds % 3600 / 60);
  if (seconds >= 60) return formatText(TextOf("REMAIN_TIME_MINUTES_SECONDS"), seconds / 60, seconds % 60);
  return formatText(TextOf("REMAIN_TIME_SECONDS"), seconds);
}

}  // namespace

void UICartInfoViewer::SetCart(std::int32_t cartMasterId) {
  // A countdown left from the previous cart looks its cart up by this id, so it ends at its next
  // tick.
  upgradingId_ = 0;
  ShowUpgrade(false);
  const auto row = CartRows().GetCart(cartMasterId);
  Type->setActive(row != nullptr);
  if (!row) {
    for (const Ref<Text>& text : {Name, ItemCount, UnitCount, PiggyCount, Buff}) text->setText("--");
    return;
  }
  Name->setText(row->Name());
  Level->setText(GradeLabel(row->CartLevel));
  TypeStandard->setActive(row->CartType == CartType::Standard);
  TypeCollect->setActive(row->CartType == CartType::Collect);
  TypeBattle->setActive(row->CartType == CartType::Battle);
  ItemCount->setText(std::to_string(row->Inventory_Gain));
  UnitCount->setText(std::to_string(row->Inventory_Bird));
  PiggyCount->setText(std::to_string(row->Inventory_Piggy));
  Buff->setText(row->GetBuffString());
}

void UICartInfoViewer::SetCart(const OwnCart& cart) {
  SetCart(cart.CartMasterId);
  if (!IsInWorkshop(cart) || !CartRows().GetCart(cart.CartMasterId)) return;
  upgradingId_ = cart.Id;
  ShowUpgrade(true);
  StartCountdown();
}

void UICartInfoViewer::ShowUpgrade(bool shows) {
  // Both parts are optional, so a panel that lacks either keeps its layout.
  if (!Spec || !Upgrade) return;
  Spec->setActive(!shows);
  Upgrade->setActive(shows);
}

void UICartInfoViewer::StartCountdown() {
  // Stops the old routine first, so that two don't write to the same text. A hidden panel starts
  // its countdown in OnShown.
  countdown_.stop();
  if (IsShown()) countdown_ = start(*this, UpdateTime());
}

Routine UICartInfoViewer::UpdateTime() {
  constexpr int TicksPerColour = 5;
  std::optional<std::int64_t> shown;
  for (int tick = 0;; ++tick) {
    // Looks the cart up again after each wait, since it may be gone by then.
    const OwnCart* cart = Carts().GetCart(upgradingId_);
    if (!cart || cart->Status() != CartStatus::Upgrade) co_return;
    const std::int64_t remain = cart->GetUpgradeRemainTime();
    // The text is set only when the second changes, not at each of the ten ticks per second.
    // `shown` starts empty, so the first pass sets it.
    if (std::exchange(shown, remain) != remain) RemainTime->setText(UpgradeTimeText(remain));
    // Five ticks of 0.1 seconds make half a second per colour: ticks 0 to 4 use Color1, 5 to 9 use
    // Color2.
    RemainTime->setColour(remain < 60 && tick / TicksPerColour % 2 == 1 ? Color2 : Color1);
    co_await forSeconds(CartTimerTick);
  }
}

}  // namespace talvora
