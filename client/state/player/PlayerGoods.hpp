#pragma once

#include "client/masterdata/Currency.hpp"
#include "client/masterdata/Rewards.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/InventoryType.hpp"
#include "client/state/rules/checks/Room.hpp"

namespace talvora {

// Shortcuts to the player's goods, for screens and scenes.
namespace ExpandMethods {

inline std::int64_t Get(Currency currency) { return Self().GetGoods(currency); }
// Includes pending goods, which are still flying to the player.
inline std::int64_t GetTotal(Currency currency) { return Get(currency) + Self().CheckGoodsPending(currency); }
inline std::int64_t MaxValue(Currency currency) { return Self().GetGoodsMax(currency); }
inline bool Check(Currency currency, std::int64_t count) { return Self().CheckGoods(currency, count); }
inline void Set(Currency currency, std::int64_t count) { Self().SetGoods(currency, count); }
inline void Increase(Currency currency, std::int64_t count, bool isCheckOver, bool actionCount) {
  Self().IncreaseGoods(currency, count, isCheckOver, actionCount);
}
inline void IncreaseAsync(Currency currency, std::int64_t count, bool isCheckOver) {
  Self().IncreaseGoodsAsync(currency, count, isCheckOver);
}
inline void PendingToInventory(Currency currency, std::int64_t count) {
  Self().PendingGoodsToInventory(currency, count);
}
inline void Decrease(Currency currency, std::int64_t count) { Self().DecreaseGoods(currency, count); }

// Returns the price in gems for finishing a running timer now. `completePrice` is the price for the whole time.
std::int32_t GetCompletePrice(std::int32_t completePrice, std::int32_t timeTotal, float timeRemain);
// Returns how many seconds it takes to make one item of this kind.
std::uint64_t GetManufactureTime(std::int32_t itemId);

// Returns the inventory in the village that stores this reward, or Material if none does.
inline InventoryType ConvertInventoryType(const Rewards::Reward& reward) { return InventoryFor(reward); }
// Returns the building whose upgrades enlarge this inventory.
BuildingType GetInventoryTypeToBuildingType(InventoryType inventoryType);

}  // namespace ExpandMethods

}  // namespace talvora
