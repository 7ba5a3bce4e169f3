#pragma once

#include "client/masterdata/Currency.hpp"
#include "client/masterdata/Rewards.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/InventoryType.hpp"
#include "client/state/rules/checks/Room.hpp"

namespace talvora {

// Short ways to the player's goods, for screens and scenes.
namespace ExpandMethods {

inline std::int64_t Get(Currency currency) { return Self().GetGoods(currency); }
// With what is still on its way to him.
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

// Gems for finishing a running timer at once, by the share of its seconds that is left.
std::int32_t GetCompletePrice(std::int32_t completePrice, std::int32_t timeTotal, float timeRemain);
// Seconds for one piece.
std::uint64_t GetManufactureTime(std::int32_t itemId);

// The inventory that a reward goes to at home. Material where there is none.
inline InventoryType ConvertInventoryType(const Rewards::Reward& reward) { return InventoryFor(reward); }
// The building that an upgrade makes more room in.
BuildingType GetInventoryTypeToBuildingType(InventoryType inventoryType);

}  // namespace ExpandMethods

}  // namespace talvora
