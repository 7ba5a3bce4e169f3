/*
 * Works out whether rewards fit before they are granted, and names the inventory or limit that
 * stops them. HasRoomFor picks the check by reward type: currencies against a maximum, goods
 * against an inventory, decorations against their count limits, buffs against remaining time.
 * HasRoomHere chooses between village and cart: without a current cart it hands the list to
 * HasRoomFor, otherwise it adds up the cargo for HasCartRoomFor and checks the rest at home. The
 * code reads the player's state and changes none of it.
 */
#include "client/state/rules/checks/Room.hpp"

#include "client/masterdata/GoodsTexts.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/rules/Requirements.hpp"
#include "client/state/rules/checks/Costs.hpp"

namespace talvora {
namespace {

using Sort = ItemSort;

InventoryType InventoryOf(PiggyType type) {
  switch (type) {
    case PiggyType::BABY:
      return InventoryType::BabyPiggy;
    case PiggyType::COLLECT:
      return InventoryType::CollectPiggy;
    case PiggyType::MAKE:
      return InventoryType::MakePiggy;
  }
  // Reached only by a value that no case names.
  return InventoryType::Material;
}

// The level of the star bottle sets the limit, through the upgrade price in its row. Without a
// bottle or a row, CurrencyLimit gets no price and has to decide from the currency alone.
std::int64_t MaxOf(Currency currency) {
  const auto bottle = Acting().GetBuilding(BuildingType::StarBottle);
  const auto row = bottle ? BuildingRows().GetBuildingUpgrade(bottle->BuildingId, bottle->Level) : nullptr;
  return CurrencyLimit(currency, row ? std::optional<std::int64_t>(row->UpgradePrice) : std::nullopt);
}

// Placed and stored decorations count together with the new ones. If MaxCount is 5, the unlock
// limit at this level is 3, and one is placed and one stored, then one more fits (3), but two
// don't (4). An unknown decoration has no space.
bool HasDecorationSpace(std::int32_t decorationId, std::int64_t count) {
  const auto row = BuildingRows().GetBuildingData(decorationId);
  const std::int64_t wanted =
      count + Acting().GetBuildingMapCount(decorationId) + Acting().GetBuildingInventoryCount(decorationId);
  return row && wanted <= row->MaxCount && wanted <= BuildingRows().GetUnlockLimitCount(decorationId, Acting().Level());
}

}  // namespace

InventoryType InventoryFor(const Rewards::Reward& reward) {
  switch (reward.RewardType) {
    case RewardType::Piggy:
    case RewardType::PiggyDropTable: {
      const auto piggy = PiggyRows().GetPiggy(reward.RewardId);
      return piggy ? InventoryOf(piggy->PiggyType) : InventoryType::Material;
    }
    case RewardType::Item: {
      const auto item = ItemRows().GetItem(reward.RewardId);
      // An unknown item shares the Material answer, so test the row first if the difference
      // matters, as HasRoomFor does.
      if (!item || item->GetSort() == Sort::Material) return InventoryType::Material;
      return item->GetSort() == Sort::Product ? InventoryType::Product : InventoryType::Item;
    }
    case RewardType::Unit:
      return InventoryType::Unit;
    default:
      return InventoryType::Material;
  }
}

namespace Actions {

Verdict HasRoomFor(const Rewards::Reward& reward, bool isPush) {
  const std::int32_t id = reward.RewardId;
  // A push asks for 0 places, so the inventory check still runs but needs no free place.
  // Currencies, decorations, carts and buffs don't use this value, so isPush doesn't loosen their
  // limits.
  const std::int32_t places = isPush ? 0 : reward.RewardCount;
  switch (reward.RewardType) {
    case RewardType::Gem:
    case RewardType::Gold:
    case RewardType::BottleExp:
    case RewardType::Exp:
    case RewardType::FriendPoint: {
      const Currency currency = ExpandMethods::ConvertCurrency(reward.RewardType);
      // Reaching the maximum exactly is allowed: 90 held and 10 rewarded pass a limit of 100, 11
      // don't. The verdict carries the currency.
      return Check(Acting().GetGoods(currency) + reward.RewardCount <= MaxOf(currency), Reason::AtLimit,
                   static_cast<std::int32_t>(currency));
    }
    case RewardType::PiggyDropTable:  // may give any type of piggy
      return AllOf({HasRoom(InventoryType::BabyPiggy, isPush ? 0 : 1),
                    HasRoom(InventoryType::CollectPiggy, isPush ? 0 : 1),
                    HasRoom(InventoryType::MakePiggy, isPush ? 0 : 1)});
    case RewardType::Piggy:
      // An id without a row passes with an empty verdict, and so does an unknown item below. An
      // unknown decoration fails instead.
      return PiggyRows().GetPiggy(id) ? HasRoom(InventoryFor(reward), places) : Verdict{};
    case RewardType::Item:
      return ItemRows().GetItem(id) ? HasRoomForItem(id, places) : Verdict{};
    case RewardType::Unit:
      return HasRoom(InventoryType::Unit, places);
    case RewardType::Deco:
      return Check(HasDecorationSpace(id, reward.RewardCount), Reason::Room,
                   static_cast<std::int32_t>(InventoryType::Deco));
    case RewardType::Cart:
      return HasRoom(InventoryType::CartLab, 1);
    case RewardType::Buff: {
      constexpr std::int64_t Longest = 30 * 24 * 60 * 60;
      // Looks at the time left before the new buff is added, so 29 days left pass whatever the
      // reward would add, and exactly 30 days fail.
      return Check(Acting().GetBuffEnd(id) - Acting().Now() < Longest, Reason::AtLimit);
    }
    default:
      return {};
  }
}

// Stops at the first reward that doesn't fit and returns its verdict, so the order of the rewards
// decides which reason is reported. An empty list passes.
Verdict HasRoomFor(const Rewards& rewards, bool isPush) {
  for (const Rewards::Reward& reward : rewards)
    if (const Verdict verdict = HasRoomFor(reward, isPush); !verdict) return verdict;
  return {};
}

Verdict HasRoomHere(const Rewards& rewards) {
  // This early return also guarantees that the cart exists when HasCartRoomFor dereferences it at
  // the end.
  if (!Acting().GetCart(Acting().GetCurrentCartId())) return HasRoomFor(rewards);
  GatherYield load{.Piggies = 0};
  for (const Rewards::Reward& reward : rewards) {
    // Cargo is summed by type and tested once after the loop: rewards of 2 and 3 of one type need
    // room for 5. A reward without a cargo type is tested at once, so its failure is returned
    // before the cart is looked at.
    if (const auto cargoType = CargoTypeOf(reward.RewardType, reward.RewardId))
      load.CountOf(*cargoType) += reward.RewardCount;
    else if (const Verdict atHome = HasRoomFor(reward); !atHome)
      return atHome;
  }
  return HasCartRoomFor(load);
}

Verdict HasCartRoomFor(const GatherYield& load) {
  const auto lacking = Acting().GetCart(Acting().GetCurrentCartId())->Free.FindTypeWithoutRoom(load);
  // The verdict carries the cargo type that lacks room, or 0 if the load fits.
  return Check(!lacking, Reason::CartRoom, lacking ? static_cast<std::int32_t>(*lacking) : 0);
}

Verdict HasRoomForItem(std::int32_t itemId, std::int64_t count) {
  // Wanting 5 with space for 3 gives 2 missing and fails. Wanting 3 with space for 5 gives -2 and
  // passes.
  const std::int64_t missing = count - Acting().GetEmptySpaceForItem(itemId);
  return Check(missing <= 0, Reason::Room, static_cast<std::int32_t>(InventoryFor({RewardType::Item, itemId, 1})),
               missing);
}

}  // namespace Actions
}  // namespace talvora
