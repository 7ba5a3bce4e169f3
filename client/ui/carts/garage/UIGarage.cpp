/*
 * Runs the cart lab's screen, with the cart list beside either the selected cart's details or the
 * lab's extension. SetCart joins the parts: it marks the cart in the list, shows it in
 * CartInfomation and refreshes the buttons. The selection is read back from CartInfomation through
 * ShownCart, which the handlers for locking, selling and upgrading use. While they wait for a
 * reply, the routines for selling and for finishing an upgrade block taps.
 */
#include "client/ui/carts/garage/UIGarage.hpp"

#include "client/actions/carts/Garage.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/carts/buying/UICartBuyBase.hpp"
#include "client/ui/carts/buying/UICartCatalog.hpp"
#include "client/ui/carts/common/Shorthands.hpp"
#include "client/ui/carts/garage/UICartUpgrade.hpp"
#include "client/ui/carts/garage/UICartUpgradeComplete.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/common/Shorthands.hpp"

namespace talvora {
namespace {

// Returns the price in gems to finish the cart's upgrade now. Empty if no upgrade is running.
std::optional<std::int32_t> PriceToFinishUpgrade(const OwnCart* cart) {
  // An upgrade whose time has run out counts as finished here, even while the status is still
  // Upgrade.
  if (!cart || cart->Status() != CartStatus::Upgrade || cart->GetUpgradeRemainTime() == 0) return std::nullopt;
  return cart->GetUpgradeImmediatelyPrice();
}

}  // namespace

void UIGarage::OpenForBuilding(std::int32_t buildingId) {
  Open(SlideInFromAbove(NotifyWhenOpen<UIGarage>())).Init(buildingId);
}
// Skips Init, so the building and the focus setting stay as they were. The caller refreshes the
// list and picks the cart, as UICartUpgrade does.
UIGarage& UIGarage::Return() { return Open(SlideInFromBelow(NotifyWhenOpen<UIGarage>())); }

void UIGarage::OnCompleteActivateUI(UIAnimationMark mark) {
  CartInfomation->SlideOut(*SubLayer, {-240, -24.5f}, {310, -24.5f}, std::move(mark));
}

void UIGarage::OnShown() { start(*this, RefreshUpgradeState()); }

void UIGarage::OnHidden() {
  // When the whole world is being destroyed, the prompt may already be gone, so it is left alone.
  if (!world().isBeingDestroyed()) finishPrompt_.Cancel();
}

OwnCart* UIGarage::ShownCart() const { return Carts().GetCart(CartInfomation->GetCartId()); }

void UIGarage::Init(std::int32_t buildingId) {
  buildingId_ = buildingId;
  returnFocus_ = true;
  InitWithDetails(true);
  ShowTitle();
  const auto carts = Carts().GetCartArray();
  // The id 0 stands for no selection. RefreshButtons copes with a missing cart by hiding the lock
  // buttons and disabling the sell and upgrade buttons.
  SetCart(carts.empty() ? std::int16_t{0} : std::int16_t{carts.front()->Id});
  // Stays hidden until the opening animation ends and OnCompleteActivateUI passes it to SlideOut.
  SubLayer->object().setActive(false);
}

void UIGarage::InitWithDetails(bool reset) {
  ShowExtension(false);
  InitList(reset);
}

void UIGarage::InitWithExtend(bool reset) {
  ShowExtension(true);
  InitList(reset);
  Extension->Init(buildingId_, {this, &UIGarage::OnExtended});
}

void UIGarage::InitList(bool reset) {
  CartList->Init({this, &UIGarage::OnSelectCart}, {this, &UIGarage::OnClickButtonExtend}, reset);
}

void UIGarage::ShowTitle() {
  const auto* lab = Buildings().GetOwnBuilding(buildingId_);
  TextTitle->setText(formatText(TextOf("MASTERDATA_CART_GARAGE"), lab ? std::int32_t{lab->Level} : 1));
}

void UIGarage::ShowExtension(bool shows) {
  Extension->object().setActive(shows);
  Details->setActive(!shows);
}

// The title is set again because it contains the lab's level. The carts are unchanged, so the list
// isn't reset.
void UIGarage::OnExtended(std::int32_t before, std::int32_t after) {
  ShowTitle();
  InitWithDetails(false);
  Popups::ShowExtendResultPopup(TextOf("EXTEND_GARAGE"), std::to_string(before), std::to_string(after));
}

void UIGarage::OnSelectCart(std::int16_t cartId) {
  if (!Carts().GetCart(cartId)) return;
  // Choosing a cart while the extension is open brings the details back.
  ShowExtension(false);
  SetCart(cartId);
}

void UIGarage::SetCart(std::int16_t cartId) {
  CartList->SetSelected(cartId);
  CartInfomation->SetCart(cartId);
  RefreshButtons();
}

void UIGarage::RefreshButtons() {
  const OwnCart* cart = ShownCart();
  const bool isTaught = Quests().TutorialCompleted_10202();
  const Verdict mayLock = cart ? Actions::CanLockCart(*cart) : Verdict{Verdict::Reason::Unknown};
  const Verdict maySell = cart ? Actions::CanSellCart(*cart) : Verdict{Verdict::Reason::Unknown};
  const char* const tutorialFirst = "the tutorial isn't finished";
  ButtonSellLock->object().setActive(cart && cart->Locked);
  ButtonSellUnlock->object().setActive(cart && !cart->Locked);
  ButtonSellLock->setInteractable(mayLock);
  ButtonSellUnlock->setInteractable(mayLock);
  // Cargo or lack of room doesn't disable the sell button. The player can still press it, and
  // OnClickButtonSell then tells what stands in the way.
  const bool isInTheWay = maySell.Why == Verdict::Reason::Cargo || maySell.Why == Verdict::Reason::Room;
  ButtonSell->setInteractable(isTaught && (maySell || isInTheWay), isTaught ? ReasonOf(maySell) : tutorialFirst);

  // Null without a cart or at the highest grade. A non-null row therefore implies a cart, which
  // the call to Status below depends on.
  const auto next = cart && !cart->IsMaxLevel() ? CartRows().GetCart(cart->CartMasterId + 1) : nullptr;
  const bool isTooEarly = next && Self().Level() < next->UnlockLevel;
  ImageUpgradeLock->setActive(isTooEarly);
  if (isTooEarly) TextUpgradeLock->setText(LevelLabel(next->UnlockLevel));
  ButtonUpgrade->setInteractable(isTaught && next && !isTooEarly && cart->Status() != CartStatus::AutoPlay,
                                 isTaught ? "the cart can't be upgraded now" : tutorialFirst);

  // While an upgrade can be finished for gems, its button replaces both the sell and the upgrade
  // button.
  const auto gems = next && !isTooEarly ? PriceToFinishUpgrade(cart) : std::nullopt;
  ButtonSell->object().setActive(!gems);
  ButtonUpgrade->object().setActive(!gems);
  ButtonUpgradeImmediatly->setActive(gems.has_value());
  if (gems) TextUpgradeImmediatlyPrice->setText(ToMoneyString(*gems));
}

// Keeps the gem price in step with the remaining time, and brings the normal buttons back when the
// time is up, without any click.
Routine UIGarage::RefreshUpgradeState() {
  for (;;) {
    co_await forSeconds(CartTimerTick);
    RefreshButtons();
  }
}

void UIGarage::OnClickButtonLock(bool isLock) {
  OwnCart* cart = ShownCart();
  // Does nothing if the cart is already in the wanted state, so no needless lock request is made.
  if (!cart || cart->Locked == isLock || !Actions::LockCart(*cart, isLock)) return;
  SetCart(cart->Id);
  PlayClip(SoundClip::EffectUiToggleOn);
}

void UIGarage::OnClickButtonSell() {
  const OwnCart* cart = ShownCart();
  if (!cart) return;
  if (Shortages::Instance().Tell(Actions::CanSellCart(*cart))) return;
  Popups::ShowCurrencyUseConfirmPopup(
      ButtonType::ConfirmCancel, TextOf("MASTERDATA_CART_CONFIRM_SELL"), Currency::Gold,
      CartRows().GetCart(cart->CartMasterId)->Price_Sell,
      IfConfirmed(this, [this, id = std::int16_t{cart->Id}] { start(*this, Sell(id)); }));
}

Routine UIGarage::Sell(std::int16_t cartId) {
  const OwnCart* cart = Carts().GetCart(cartId);
  if (!cart) co_return;
  const auto busy = BlockTaps();
  const auto reply = Actions::SellCart(*cart);
  const auto sold = co_await reply;
  if (!sold) co_return;
  // The sold cart has to leave the list, hence the reset, and the selection is cleared because it
  // still points to that cart.
  InitList(true);
  SetCart(0);
}

void UIGarage::OnClickButtonUpgrade() {
  const OwnCart* cart = ShownCart();
  if (!cart || IsInWorkshop(*cart)) return;
  if (cart->Status() == CartStatus::AutoPlay) return Alert(TextOf("MASTERDATA_CART_WARNING_CANT_UPGRADE_AUTOPLAY"));
  Close(Downwards);
  UICartUpgrade::Show(cart->Id);
}

void UIGarage::OnClickButtonUpgradeImmediatly() {
  const OwnCart* cart = ShownCart();
  if (!cart || Shortages::Instance().Tell(Actions::CanFinishUpgradeForGems(*cart))) return;
  const std::int16_t id = cart->Id;
  // The price is passed as a function, so it can be worked out again while the prompt is open. It
  // turns empty once the upgrade is over.
  finishPrompt_.Show(*this, TextOf("MASTERDATA_CART_CONFIRM_UPGRADE_IMMEDIATELY"),
                     [id] { return PriceToFinishUpgrade(Carts().GetCart(id)); },
                     {this, [this, id] { start(*this, FinishUpgradeForGems(id)); }});
}

Routine UIGarage::FinishUpgradeForGems(std::int16_t cartId) {
  OwnCart* cart = Carts().GetCart(cartId);
  if (!cart) co_return;
  const auto busy = BlockTaps();
  const auto reply = Actions::FinishUpgradeForGems(*cart);
  const auto experience = co_await reply;
  if (!experience) co_return;
  // Redraws the panel and buttons with the new grade before the popup opens on top.
  SetCart(cartId);
  UICartUpgradeComplete::Show(cartId, *experience);
}

void UIGarage::OnClickButtonCartCatalog() {
  Close(Downwards);
  UICartCatalog::Open();
}

void UIGarage::OnClickButtonBuyNewCart() {
  Close(Downwards);
  UICartBuyBase::Open(SlideInFromAbove(NotifyWhenOpen<UICartBuyBase>())).Refresh();
}

void UIGarage::OnClickClose() {
  Close(Upwards);
  // Init turns this on, and SetReturnFocus(false) lets a caller keep the village view where it is.
  if (returnFocus_) ReturnVillageFocus();
}

}  // namespace talvora
