/*
 * Tops up the player's inventories to fixed amounts instead of adding a fixed number each time.
 * For each id the code skips entries without a master data row, lets CountMissing compare the
 * wanted amount with the count held and the free space, and passes a positive difference to Gifts.
 */
#include "client/tools/testscenes/Test.hpp"

#include <algorithm>

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/tools/debug/things/Gifts.hpp"

namespace talvora {
namespace {

// Limits the gift to the free space and never goes below zero. Wanted 5, held 3 and room 1 give 1;
// wanted 5 and held 7 give 0.
std::int32_t CountMissing(std::int64_t wanted, std::int64_t held, std::int64_t room) {
  return static_cast<std::int32_t>(std::max<std::int64_t>(std::min(wanted - held, room), 0));
}

void FillUpItem(std::int32_t id, std::int64_t wanted, std::int64_t endTime) {
  auto& items = Items();
  if (!ItemRows().GetItem(id)) return;
  const std::int32_t missing = CountMissing(wanted, items.GetItemCount(id), items.GetItemInventoryEmptySpace(id));
  if (missing > 0) Gifts::GiveItems(id, missing, endTime);
}

// Adds one day to the local date, so the result is the start of tomorrow in the player's time
// zone, as Unix time.
std::int64_t NextMidnight() {
  using std::chrono::days;
  return static_cast<std::int64_t>(Timer::ConvertLocalDateTimeToUnixTime(Timer::GetLocalToday() + days(1)));
}

}  // namespace

void Test::AddProductItemsForMarketTest() {}

void Test::AddPiggyForTest() {
  constexpr std::int64_t Wanted = 5;
  auto& piggies = Piggies();
  for (const std::int32_t id : {1, 101, 102, 103, 104, 105, 106, 201, 202, 203}) {
    const auto row = PiggyRows().GetPiggy(id);
    if (!row) continue;
    // Free space is counted per piggy type, which is why the row is needed here.
    const std::int32_t missing =
        CountMissing(Wanted, piggies.GetPiggyCount(id), piggies.GetPiggyInventoryEmptySpace(row->PiggyType));
    if (missing > 0) Gifts::GivePiggies(id, missing);
  }
}

void Test::AddUnitForTest() {
  constexpr std::int64_t Wanted = 4;
  constexpr std::int32_t LastBird = 9;
  auto& birds = Units();
  for (std::int32_t id = 1; id <= LastBird; ++id) {
    if (!UnitRows().GetUnit(id)) continue;
    const std::int32_t missing = CountMissing(Wanted, birds.GetUnitCount(id), birds.GetUnitInventoryEmptySpace());
    if (missing > 0) Gifts::GiveBirds(id, missing);
  }
}

void Test::AddItemForTest() {
  for (const std::int32_t id : {30006, 30007, 30008}) FillUpItem(id, 2, 0);
  // Computed once, so all four tickets get the same end time even if midnight passes during the
  // loop.
  const std::int64_t midnight = NextMidnight();
  for (const std::int32_t id : {30009, 30010, 30011, 30012}) FillUpItem(id, 1, midnight);
}

void Test::Request() { NetworkManager::Instance().RequestLazy(); }

}  // namespace talvora
