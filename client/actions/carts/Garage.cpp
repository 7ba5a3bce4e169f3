/*
 * Carries out the purchase, sale, parking and upgrade of carts, each after its rule check has
 * passed. Where goods or lots change hands, the state changes in the callback, once the server has
 * answered. Locking a cart and completing an upgrade whose time is over change the client's state
 * directly and only report it. Both ways of finishing an upgrade end in the same helper for
 * counting and experience, which needs the cart to have its new row already.
 */
#include "client/actions/carts/Garage.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/protocol/messages/gameplay/Carts.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"

namespace talvora::Actions {
namespace {

using CartStatus = Cart::CartStatus;

// Records an upgrade, and grants its experience. Call after the cart has received its new row.
Gains GrantUpgradeExp(const Cart& cart) {
  Count(ActionTypes::CartUpgradeCount_All);
  const auto type = static_cast<std::int32_t>(cart.Type());
  // Keeps the highest level reached for each type. If the record is 5 and a second cart of the
  // type reaches 3, it stays 5.
  if (History().GetActionCount(ActionTypes::CartMaxLevel_By_CartType, type) < cart.Level())
    History().SetActionCount(ActionTypes::CartMaxLevel_By_CartType, type, cart.Level());
  // The experience belongs to the row that the cart has just left, whose id is one lower. A cart
  // that is now on row 12 earns the reward of row 11. Without such a row, nothing is granted.
  const auto before = CartRows().GetCart(cart.CartMasterId - 1);
  return before ? GrantExp(before->RewardExp) : Gains();
}

}  // namespace

std::int32_t GetCartLabInventorySize() { return Carts().GetCartLabEmptySpace(); }

std::int32_t GetCartLabInventoryEmptySpace() {
  return GetCartLabInventorySize() - static_cast<std::int32_t>(Carts().GetCartArray().size());
}

Reply<std::int16_t> BuyCart(std::int32_t masterId) {
  if (const Verdict verdict = CanBuyCart(masterId); !verdict) return LogAndRefuse<std::int16_t>(verdict);
  BuyCartRequest request;
  request.MasterCartId = masterId;
  // The row is looked up before the request and kept for the callback, which takes the price from
  // it.
  return Ask(request, {.ShowWaiting = true}, [row = CartRows().GetCart(masterId)](const BuyCartResponse& answer) {
    Self().DecreaseGoods(row->GetPriceType(), row->Price_Buy);
    Count(ActionTypes::CartCount_All);
    Carts().AddCart(answer.cart);
    return answer.cart.CartId;
  });
}

Reply<> SellCart(const Cart& cart) {
  if (const Verdict verdict = CanSellCart(cart); !verdict) return LogAndRefuse(verdict);
  SellCartRequest request;
  request.Cart_Gid = cart.Id;
  return Ask(request, {.ShowWaiting = true}, [id = request.Cart_Gid](const SellCartResponse& answer) {
    // The crew has to leave before the cart is deleted, because its numbers are kept in the cart.
    // The cart is looked up again by id, since it may be gone by the time the answer arrives.
    if (Cart* cart = Carts().GetCart(id)) cart->UnloadUnitsAndPiggys();
    Carts().DeleteCart(id);
    Self().IncreaseGoods(Currency::Gold, answer.SellPrice, true);
  });
}

Verdict LockCart(Cart& cart, bool isLocked) {
  const Verdict verdict = CanLockCart(cart);
  // If the cart already has the wanted state, this returns the successful verdict and sends
  // nothing.
  if (!verdict || cart.Locked == isLocked) return LogIfRefused(verdict);
  cart.Locked = isLocked;
  CartLockRequest request;
  request.Cart_GId = cart.Id;
  request.Lock = isLocked;
  Report(request);
  return {};
}

Reply<> Park(const Cart& cart, std::int32_t lotId) {
  if (const Verdict verdict = CanPark(cart, lotId); !verdict) return LogAndRefuse(verdict);
  ChangeCartRequest request;
  request.ParkIndex = static_cast<std::int16_t>(lotId);
  // Read before the request, so that the callback knows which cart to move out even though the lot
  // changes hands.
  request.OldCartId = Carts().GetCartIdAtParkingLot(request.ParkIndex);
  request.NewCartId = cart.Id;
  return Ask(request, {.ShowWaiting = true}, [oldId = request.OldCartId](const ChangeCartResponse& answer) {
    // The old cart gives up the lot before the new one takes it, so the two never share it. If the
    // id finds no cart, this step is skipped. The new cart's former lot needs no cleaning up,
    // because its single lot field is overwritten.
    if (Cart* leaving = Carts().GetCart(oldId)) {
      leaving->ParkingLotBuildingUID = -1;
      leaving->UnloadUnitsAndPiggys();
    }
    if (Cart* entering = Carts().GetCart(answer.NewCartId))
      entering->ParkingLotBuildingUID = static_cast<std::int16_t>(answer.ParkIndex);
  });
}

Reply<> Upgrade(Cart& cart, Missing missing) {
  if (const Verdict verdict = CanUpgrade(cart, missing); !verdict) return LogAndRefuse(verdict);
  // Worked out once, so that the gems in the request and the materials spent in the callback come
  // from the same list.
  const Materials materials = UpgradeMaterials(cart);
  UpgradeCartRequest request;
  request.Cart_GId = cart.Id;
  request.Gem = static_cast<std::int32_t>(GemsForMissing(materials));
  request.StartTime = Timer::Now();
  return Ask(request, {.ShowWaiting = true},
             [cart = Ref(cart), materials, gems = request.Gem](const UpgradeCartResponse& answer) {
               // The gold price comes from the cart's current row, so it is read before SetCart
               // applies the server's data.
               Self().DecreaseGoods(Currency::Gold, CartRows().GetCart(cart->CartMasterId)->UpgradeGold);
               Self().DecreaseGoods(Currency::Gem, gems);
               SpendMaterials(materials);
               cart->UnloadUnitsAndPiggys();
               cart->SetCart(answer.cart);
             });
}

Verdict CanFinishUpgradeForGems(const Cart& cart) {
  // Requires that time is left. An upgrade whose time is over is completed with FinishUpgrade,
  // which costs no gems.
  return AllOf({Check(cart.GetUpgradeRemainTime() > 0, Reason::WrongState), CanFinishUpgradeForGems(cart.Id)});
}

Reply<Gains> FinishUpgradeForGems(Cart& cart) {
  if (const Verdict verdict = CanFinishUpgradeForGems(cart); !verdict) return LogAndRefuse<Gains>(verdict);
  UpgradeCartImmediatlyRequest request;
  request.Cart_GId = cart.Id;
  request.UsedGem = cart.GetUpgradeImmediatelyPrice();
  request.CompleteTime = Timer::Now();
  return Ask(request, {.ShowWaiting = true},
             [cart = Ref(cart), gems = request.UsedGem](const UpgradeCartImmediatlyResponse& answer) {
               // SetCart comes first because GrantUpgradeExp reads the new level and row. The gems
               // charged are those named in the request, not a price asked again from the changed
               // cart.
               cart->SetCart(answer.cart);
               Self().DecreaseGoods(Currency::Gem, gems);
               return GrantUpgradeExp(*cart);
             });
}

ActionResult FinishUpgrade(Cart& cart) {
  if (const Verdict verdict = CanFinishUpgrade(cart); !verdict) return LogIfRefused(verdict);
  UpgradeCompleteRequest request;
  request.Cart_GId = cart.Id;
  request.CompleteTime = Timer::Now();
  Report(request);
  // No answer brings the new data here, so the client moves the cart to the next row itself, for
  // example from 11 to 12. This must happen before GrantUpgradeExp.
  cart.CartMasterId = static_cast<std::int16_t>(cart.CartMasterId + 1);
  cart.UpgradeCompleteTime = 0;
  cart.SetStatus(CartStatus::Available);
  return GrantUpgradeExp(cart);
}

}  // namespace talvora::Actions
