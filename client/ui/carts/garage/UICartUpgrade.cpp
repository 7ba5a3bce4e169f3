/*
 * Offers the next grade of a cart and requests the upgrade once the player agrees. Show opens the
 * screen and Init fills both cart panels and the costs. A click then passes through
 * OnClickUpgrade, OnConfirmUpgrade and RequestUpgrade, each of which finds the cart again by
 * cartId_, since its state may have changed while the player was being asked. Closing the screen
 * leads back to the garage with the same cart selected.
 */
#include "client/ui/carts/garage/UICartUpgrade.hpp"

#include "client/actions/carts/Cargo.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/ui/carts/CartManager.hpp"
#include "client/ui/carts/common/Shorthands.hpp"
#include "client/ui/carts/garage/MissingMaterials.hpp"
#include "client/ui/carts/garage/UIGarage.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"

namespace talvora {

void UICartUpgrade::Show(std::int16_t cartId) {
  const OwnCart* cart = Carts().GetCart(cartId);
  // Init relies on these checks: it reads the row at CartMasterId + 1, the next grade, without
  // testing it for null.
  if (!cart || !CartRows().GetCart(cart->CartMasterId) || cart->IsMaxLevel()) return;
  Open(SlideInFromAbove(NotifyWhenOpen<UICartUpgrade>())).Init(*cart);
}

// Init stops the particles of both panels, and they start here, when the opening animation is
// over.
void UICartUpgrade::OnCompleteActivateUI(const UIAnimationMark&) {
  CartOld->PlayParticle();
  CartNew->PlayParticle();
}

void UICartUpgrade::Init(const OwnCart& cart) {
  cartId_ = cart.Id;
  CartOld->SetCart(cartId_);
  CartNew->SetCartWithMasterId(cart.CartMasterId + 1, cart.DriverId);
  CartOld->StopParticle();
  CartNew->StopParticle();
  ShowCosts(cart);

  const std::int32_t level = CartRows().GetCart(cart.CartMasterId + 1)->UnlockLevel;
  LevelNeed->setText(formatText(TextOf("MASTERDATA_CART_UPGRADE_NEEDED_LEVEL"), level));
  LevelNeed->setColour(Actions::HasPlayerLevel(level) ? ColorLevelEnough : ColorLevelNotEnough);
  const std::int32_t seconds = CartRows().GetCart(cart.CartMasterId)->UpgradeTime;
  // Hours aren't split off, so 5400 seconds show as 90:00.
  TimeNeed->setText(formatText("{0:00}:{1:00}", seconds / 60, seconds % 60));
}

void UICartUpgrade::ShowCosts(const OwnCart& cart) {
  for (const Ref<CostSlot>& slot : Materials) slot->Hide();
  // The test below keeps one slot free for the gold. With four slots, at most three materials are
  // shown, and the gold takes the slot right after the last of them.
  std::size_t next = 0;
  for (const auto& [id, count] : Actions::UpgradeMaterials(cart))
    if (next + 1 < Materials.size()) Materials[next++]->ShowItem(id, count);
  const std::uint32_t gold = CartRows().GetCart(cart.CartMasterId)->UpgradeGold;
  CostSlot& slot = *Materials.at(next);
  slot.ShowGoods(Currency::Gold, gold, formatText(TextOf("MASTERDATA_CART_UPGRADE_NEEDED_GOLD"), gold));
  slot.SetAmount(formatText(slot.IsInsufficient() ? "<color=#FF0000FF>{0}</color>" : "{0}", gold));
}

void UICartUpgrade::OnClickUpgrade() {
  using enum Verdict::Reason;
  const OwnCart* cart = Carts().GetCart(cartId_);
  if (!cart) return;
  // Ask for confirmation even if materials are missing, or if the village has no room for the cart's crew.
  // OnConfirmUpgrade handles these cases.
  const Verdict verdict = Actions::CanUpgrade(*cart);
  if (verdict.Why == Goods) return Alert(TextOf("MASTERDATA_CART_UPGRADE_FAIL_GOLD"));
  if (verdict.Why == PlayerLevel)
    return Alert(formatText(TextOf("MASTERDATA_CART_UPGRADE_FAIL_LEVEL"), verdict.Amount));
  if (verdict.Why != Room && verdict.Why != Item && Shortages::Instance().Tell(verdict)) return;
  Popups::ShowCommonPopup(ButtonType::ConfirmCancel, TextOf("MASTERDATA_CART_CONFIRM_UPGRADE"),
                          IfConfirmed(this, [this] { OnConfirmUpgrade(); }));
}

void UICartUpgrade::OnConfirmUpgrade() {
  const OwnCart* cart = Carts().GetCart(cartId_);
  if (!cart ||
      Shortages::Instance().Tell(Actions::CanSendCrewHome(*cart), IfConfirmed(this, [this] { Close(Upwards); })))
    return;
  // The callback gets what is missing, and RequestUpgrade passes it on to both the check and the
  // upgrade itself.
  PromptForMissingMaterials(Actions::UpgradeMaterials(*cart),
                            {this, [this](Actions::Missing missing) { start(*this, RequestUpgrade(missing)); }});
}

Routine UICartUpgrade::RequestUpgrade(Actions::Missing missing) {
  OwnCart* cart = Carts().GetCart(cartId_);
  if (!cart || Shortages::Instance().Tell(Actions::CanUpgrade(*cart, missing))) co_return;
  // Read before the request, because the cart may have left this lot once the upgrade has begun,
  // and it is the old lot that needs redrawing.
  const std::int16_t lotId = cart->ParkingLotBuildingUID;
  const auto busy = BlockTaps();
  const auto reply = Actions::Upgrade(*cart, missing);
  const auto begun = co_await reply;
  // After a failed request the screen stays open, and the cart isn't registered with CartManager.
  if (!begun) co_return;
  CartManager::Instance().RegisterUpgradeCart(cartId_);
  RefreshLot(lotId);
  OnClickClose();
}

void UICartUpgrade::OnClickClose() {
  Close(Upwards);
  UIGarage& garage = UIGarage::Return();
  // No cart was bought or sold here, so the list needs no reset.
  garage.InitWithDetails(false);
  garage.SetCart(cartId_);
}

}  // namespace talvora
