/*
 * Fills one column per cart type with the cart that can be bought, and carries out the purchase.
 * Columns count from 0 and cart types from 1. A tap on a buy button goes through a check for room,
 * a check for other shortages and a confirmation before the request starts. A successful purchase
 * closes the screen and opens the garage on the new cart.
 */
#include "client/ui/carts/buying/UICartBuyBase.hpp"

#include "client/actions/carts/Garage.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/state/rules/CartLocks.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/carts/common/Shorthands.hpp"
#include "client/ui/carts/garage/UIGarage.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/common/Shorthands.hpp"

namespace talvora {

void UICartBuyBase::Refresh() {
  for (int column = 0; column < std::ssize(CartInfomation); ++column) {
    const auto row = CartRows().GetBuyableCartWithType(CartType{column + 1});
    // Id 0 stands for no cart and clears the panel. The rest of the column is filled only if there
    // is a row.
    CartInfomation[column]->SetCartWithMasterId(row ? std::int32_t{row->Id} : 0, 0);
    // The particles stay off until OnCompleteActivateUI starts them at the end of the opening
    // animation.
    CartInfomation[column]->StopParticle();
    ButtonBuy[column]->object().setActive(row != nullptr);
    if (!row) continue;
    const bool isLocked = row->IsLocked();
    TextPrice[column]->setText(ToMoneyString(row->Price_Buy));
    ButtonBuy[column]->setInteractable(!isLocked, "the cart is locked");
    ImageLock[column]->setActive(isLocked);
    TextCondition[column]->object().setActive(isLocked && CartLocks::RequiresPlayerLevel(*row));
    TextCondition[column]->setText(LevelLabel(row->UnlockLevel));
  }
}

void UICartBuyBase::OnCompleteActivateUI(const UIAnimationMark&) {
  for (const auto& panel : CartInfomation) panel->PlayParticle();
}

void UICartBuyBase::OnClickButtonBuyBaseCart(int type) {
  const auto row = CartRows().GetBuyableCartWithType(CartType{type});
  if (!row) return;
  const std::int32_t id = row->Id;
  const Verdict verdict = Actions::CanBuyCart(id);
  // Lack of room comes before the general shortage message, because here the player can be offered
  // an extension of the cart lab. At its highest level the lab can't grow, so the player gets only
  // an alert.
  if (verdict.Why == Verdict::Reason::Room) {
    const auto* lab = Buildings().GetOwnBuilding(BuildingType::CartLab);
    if (lab && lab->IsMaxLevel())
      return Popups::ShowAlertPopup(ButtonType::Confirm, TextOf("COMMON_POPUP_NOT_ENOUGH_INVENTORY_CARTLAB_NO_EXPEND"));
    const auto extend = [this] {
      Close(Upwards);
      UIGarage::Return().InitWithExtend(false);
    };
    return Popups::ShowAlertPopup(ButtonType::ConfirmCancel, TextOf("COMMON_POPUP_NOT_ENOUGH_INVENTORY_CARTLAB"),
                                  IfConfirmed(this, extend));
  }
  if (Shortages::Instance().Tell(verdict)) return;
  Popups::ShowCurrencyUseConfirmPopup(ButtonType::ConfirmCancel, TextOf("MASTERDATA_CART_CONFIRM_BUY"),
                                      row->GetPriceType(), row->Price_Buy,
                                      IfConfirmed(this, [this, id] { start(*this, Buy(id)); }));
}

// `busy` lives in the routine, so it lasts until the garage has been opened or the request has
// failed. After a failure the screen stays open.
Routine UICartBuyBase::Buy(std::int32_t masterId) {
  const auto busy = BlockTaps();
  const auto reply = Actions::BuyCart(masterId);
  const auto cartId = co_await reply;
  if (!cartId) co_return;
  Close(Upwards);
  UIGarage& garage = UIGarage::Return();
  garage.InitWithDetails(true);
  garage.SetCart(*cartId);
}

void UICartBuyBase::OnClickClose() {
  Close(Upwards);
  UIGarage::Return().InitWithDetails(false);
}

}  // namespace talvora
