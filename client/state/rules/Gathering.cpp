/*
 * Calculates how long gathering takes, what it brings, and whether the cart has room for it.
 * FreeCapacity is a snapshot of the cart's free room, which can be used up step by step without
 * touching the cargo. SelectForRecall does so: it tests each finished yield with
 * FindTypeWithoutRoom, and subtracts it if it fits.
 */
#include "client/state/rules/Gathering.hpp"

#include <algorithm>

#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/SkillTables.hpp"

namespace talvora {

std::int64_t GatherSeconds(std::int32_t baseSeconds, std::int32_t workingTime, std::int32_t speedUp) {
  // Both percentages round down, one after the other. With 90 seconds, a working time of 75 and a
  // speed-up of 20, 67.5 becomes 67, and then 53.6 becomes 53.
  const std::int64_t seconds = std::int64_t{baseSeconds} * workingTime / 100;
  return (100 - speedUp) * seconds / 100;
}

std::int32_t GatherSpeedUp(std::int32_t cartMasterId) {
  const auto cart = CartRows().GetCart(cartMasterId);
  const auto buff = cart ? SkillRows().GetBuff(cart->BuffId) : nullptr;
  // A buff of another type must not shorten gathering, so it counts as no speed-up.
  return buff && buff->Type == BuffType::PiggyGatherSpeed ? std::int32_t{buff->Value01} : 0;
}

std::optional<CartCargo::LoadedType> CargoTypeOfRareFind(RewardType type, std::int32_t id) {
  const auto item = type == RewardType::Item ? ItemRows().GetItem(id) : nullptr;
  // Disposable items never become cargo as a rare find, although CargoTypeOf alone would load
  // them.
  if (item && item->GetSort() == ItemSort::Disposable) return {};
  return CargoTypeOf(type, id);
}

std::int64_t& GatherYield::CountOf(CartCargo::LoadedType type) {
  using enum CartCargo::LoadedType;
  if (type == Item) return Items;
  if (type == BabyPiggy) return BabyPiggies;
  return type == Unit ? Units : Piggies;
}

std::int64_t CountItemsLeftBehind(const GatherYield& yield, std::int32_t cartMasterId) {
  const auto cart = CartRows().GetCart(cartMasterId);
  if (!cart) return 0;
  // Baby piggies take room first, and only items count as left behind. With room for 6, 8 items
  // and 3 baby piggies leave 5 items, but 2 items and 7 baby piggies leave only 2.
  return std::clamp<std::int64_t>(yield.Items + yield.BabyPiggies - cart->Inventory_Gain, 0, yield.Items);
}

FreeCapacity FreeCapacity::Calculate(const CartCargo& cargo, const CartCapacity& places) {
  using enum CartCargo::LoadedType;
  return {cargo.GetEmptyWorkerSpace(places), cargo.GetEmptySpace(Unit, places), cargo.GetEmptySpace(Piggy, places),
          cargo.GetEmptyCargoSpace(places)};
}

std::int64_t FreeCapacity::RoomFor(CartCargo::LoadedType type) const {
  if (type == CartCargo::LoadedType::Unit) return Units;
  return type == CartCargo::LoadedType::Piggy ? Piggies : Cargo;
}

// The order of the checks decides which type is reported if several don't fit. Workers are checked
// again because Subtract lowers them for piggies without lowering Units, and the other way round.
std::optional<CartCargo::LoadedType> FreeCapacity::FindTypeWithoutRoom(const GatherYield& yield) const {
  using LoadedType = CartCargo::LoadedType;
  const bool hasPiggies = yield.Piggies > 0;
  if (hasPiggies && Piggies < 1) return LoadedType::Piggy;
  if (Cargo < yield.Items) return LoadedType::Item;
  if (Cargo < yield.Items + yield.BabyPiggies) return LoadedType::BabyPiggy;
  if (hasPiggies && std::min(Piggies, Workers) < yield.Piggies) return LoadedType::Piggy;
  // With 3 seats left, 2 piggies and 2 birds fail here, even if each group alone would fit.
  if (Workers < yield.Piggies + yield.Units || (yield.Units > 0 && Units < yield.Units)) return LoadedType::Unit;
  return {};
}

void FreeCapacity::Subtract(const GatherYield& yield) {
  Workers -= yield.Piggies + yield.Units;
  Units -= yield.Units;
  Piggies -= yield.Piggies;
  Cargo -= yield.Items + yield.BabyPiggies;
}

std::vector<std::size_t> SelectForRecall(std::span<const GatherYield> finished, FreeCapacity room) {
  std::vector<std::size_t> called;
  for (std::size_t i = 0; i < finished.size(); ++i) {
    // Skips what doesn't fit but goes on, as a later, smaller yield may. With cargo room for 10,
    // yields of 6, 5 and 4 items select the indexes 0 and 2.
    if (room.FindTypeWithoutRoom(finished[i])) continue;
    room.Subtract(finished[i]);
    called.push_back(i);
  }
  return called;
}

std::int32_t MonsterStat(std::int32_t base, std::int32_t factor, std::int32_t level) {
  // The factor is in thousandths per level, and the bonus is rounded down: base 100, factor 150
  // and level 7 give 101. The product needs 64 bits.
  return static_cast<std::int32_t>(base + std::int64_t{level} * factor / 1000);
}

}  // namespace talvora
