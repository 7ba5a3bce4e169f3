/*
 * Moves crew and goods on and off a cart. Most actions check a rule first, then change the local
 * state at once. SetDriver, ReportCrew and Unload also report to the server without waiting, while
 * OpenChest changes nothing until the server has answered. Crew that is added stays pending on the
 * cart until its reservation lands or LandFlyingCrew settles it. AddCrew and RemoveCrew build no
 * request themselves: ReportCrew sends the resulting crew.
 */
#include "client/actions/carts/Cargo.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/protocol/messages/gameplay/Carts.hpp"
#include "client/protocol/messages/gameplay/Dungeons.hpp"
#include "client/protocol/messages/gameplay/Items.hpp"
#include "client/protocol/messages/gameplay/Units.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"

namespace talvora::Actions {
namespace {

using LoadedType = Cart::LoadedType;

// Any type other than an item or a unit becomes a piggy, so baby piggies do too.
Rewards::Reward ToReward(LoadedType type, std::int32_t id, std::int64_t count) {
  const RewardType kind = type == LoadedType::Item   ? RewardType::Item
                          : type == LoadedType::Unit ? RewardType::Unit
                                                     : RewardType::Piggy;
  return {kind, id, static_cast<std::int32_t>(count)};
}

// Returns copies, so Unload can remove goods from the cart while it goes through the list. Leaves
// out chests, which are emptied by OpenChest, and entries with a count of zero.
std::vector<std::pair<LoadedType, Rewards::Reward>> GetUnloadableCargo(const Cart& cart) {
  std::vector<std::pair<LoadedType, Rewards::Reward>> goods;
  for (const LoadedType type : {LoadedType::Item, LoadedType::BabyPiggy})
    for (const auto& [id, count] : cart.Cargo().GetLoaded(type))
      if (count > 0 && (type != LoadedType::Item || !IsChest(id))) goods.emplace_back(type, ToReward(type, id, count));
  return goods;
}

}  // namespace

Verdict SetDriver(Cart& cart, std::int32_t unitId) {
  if (const Verdict verdict = CanSetDriver(cart, unitId); !verdict) return LogIfRefused(verdict);
  cart.DriverId = unitId;
  UnitBoardingRequest request;
  request.Cart_Gid = cart.Id;
  request.UnitId = static_cast<std::int16_t>(unitId);
  Report(request);
  return {};
}

ActionResult AddCrew(Cart& cart, LoadedType type, std::int32_t id, std::int32_t count) {
  if (const Verdict verdict = CanAddCrew(cart, type, id, count); !verdict) return LogIfRefused(verdict);
  cart.AddLoadedAsync(type, id, count, true);
  if (type == LoadedType::Unit)
    Units().RemoveUnit(id, count);
  else
    Piggies().RemovePiggy(id, count);
  // The crew has left the village already, but counts as pending on the cart until this
  // reservation lands. The cart may be gone by then, so the callback holds a Ref and tests it.
  const Reservation place(count, [cart = Ref(cart), type, id](std::int64_t landed) {
    if (cart) cart->PendingToInventory(type, id, landed);
  });
  return Gains{{ToReward(type, id, count), place}};
}

ActionResult RemoveCrew(Cart& cart, LoadedType type, std::int32_t id, std::int32_t count) {
  if (const Verdict verdict = CanRemoveCrew(cart, type, id, count); !verdict) return LogIfRefused(verdict);
  cart.RemoveLoaded(type, id, count);
  Gains gains;
  Grant(gains, ToReward(type, id, count));
  return gains;
}

void LandFlyingCrew(Cart& cart) {
  cart.PendingAllToInventory();
  Units().PendingUnitAllToInventory();
  Piggies().PendingPiggyAllToInventory();
}

Verdict SendCrewHome(Cart& cart) {
  // Lands everyone before the check, so that the verdict is about a settled crew. This stays done
  // even if the answer is a refusal.
  LandFlyingCrew(cart);
  const Verdict verdict = CanSendCrewHome(cart);
  if (verdict) cart.UnloadUnitsAndPiggys();
  return LogIfRefused(verdict);
}

Verdict ReportCrew(Cart& cart) {
  if (const Verdict verdict = IsCartIdle(cart); !verdict) return LogIfRefused(verdict);
  cart.PendingAllToInventory();
  LoadPassengerRequest request;
  request.Cart_GId = cart.Id;
  // Adds an entry without looking at the amount, so the request covers each listed bird and piggy,
  // and not only those aboard.
  const auto list = [&](LoadedType type, std::int32_t id) {
    Proto_CartLoaded& entry = request.Passengers.emplace_back();
    entry.LoadedType = static_cast<std::int8_t>(type);
    entry.Game_CartId = cart.Id;
    entry.Master_LoadedId = static_cast<std::int16_t>(id);
    entry.Amount = static_cast<std::int16_t>(cart.Cargo().GetCount(type, id));
  };
  for (const auto& bird : UnitRows().GetUnitList()) list(LoadedType::Unit, bird->GetId());
  for (const std::int32_t id : PiggyRows().GetPiggyIdListByPiggyType(PiggyType::COLLECT)) list(LoadedType::Piggy, id);
  Report(request);
  return {};
}

// Succeeds if anything can be unloaded. Otherwise returns why not. If there are several reasons, prefers a lack of
// room.
Verdict CanUnload(const Cart& cart) {
  if (const Verdict verdict = IsCartIdle(cart); !verdict) return verdict;
  // This answer remains if there is nothing to unload. Otherwise each refusal replaces the one
  // before, until one is about room, which then stays.
  Verdict first{Reason::WrongState};
  for (const auto& [type, goods] : GetUnloadableCargo(cart)) {
    const Verdict verdict = CanUnload(cart.Id, type, goods.RewardId);
    if (verdict) return {};
    if (first.Why != Reason::Room) first = verdict;
  }
  return first;
}

ActionResult Unload(Cart& cart) {
  if (const Verdict verdict = CanUnload(cart); !verdict) return LogIfRefused(verdict);
  Gains gains;
  for (const auto& [type, goods] : GetUnloadableCargo(cart)) {
    // Only what found room leaves the cart. Of 10 pieces with room for 6, 6 are removed and
    // reported, and 4 stay aboard. Each kind of goods is reported in a request of its own.
    const std::int64_t taken = Grant(gains, goods);
    if (taken == 0) continue;
    cart.RemoveLoaded(type, goods.RewardId, taken);
    MoveItemToStorageRequest request;
    request.Cart_Gid = cart.Id;
    Proto_MoveItem& entry = request.loadeds.emplace_back();
    entry.Type = static_cast<std::int8_t>(type);
    entry.Master_LoadedId = static_cast<std::int16_t>(goods.RewardId);
    entry.Amount = static_cast<std::int16_t>(taken);
    Report(request);
  }
  return gains;
}

Reply<Rewards> OpenChest(Cart& cart, std::int32_t itemId) {
  if (const Verdict verdict = CanOpenChest(cart, itemId); !verdict) return LogAndRefuse<Rewards>(verdict);
  OpenDungeonDropBoxRequest request;
  request.cartId = cart.Id;
  request.itemId = itemId;
  return Ask(request, {.ShowWaiting = true, .ShowAlert = false})
      .map([cart = Ref(cart)](const Outcome<OpenDungeonDropBoxResponse>& answer) {
        // The chest leaves the cart and its rewards are credited only on success. A failed answer
        // passes on its code and leaves both as they were.
        if (answer) {
          cart->RemoveLoadedItems(answer->itemId, 1);
          Self().Reward(answer->rewards, false);
        }
        return Outcome<Rewards>{answer.Code, Rewards(answer->rewards)};
      });
}

}  // namespace talvora::Actions
