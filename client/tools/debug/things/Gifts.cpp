/*
 * Each function changes the local state and queues a matching request, without waiting for an
 * answer or checking the id or the space.
 */
#include "client/tools/debug/things/Gifts.hpp"

#include "client/protocol/messages/gameplay/Developer.hpp"
#include "client/state/Ask.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"

namespace talvora {

void Gifts::GiveBirds(std::int32_t id, std::int32_t count) {
  Units().AddUnit(id, count, true);
  UnitAddRequest request;
  request.UnitId = id;
  request.Amount = count;
  Report(request);
}

void Gifts::GivePiggies(std::int32_t id, std::int32_t count) {
  Piggies().AddPiggy(id, count, true);
  PiggyAddRequest request;
  request.PiggyId = id;
  // The request holds a 16-bit amount, so `count` must not exceed 32767 if both sides are to
  // agree.
  request.Amount = static_cast<std::int16_t>(count);
  Report(request);
}

void Gifts::GiveItems(std::int32_t id, std::int32_t count, std::int64_t endTime) {
  ItemAddRequest request;
  request.ItemId = id;
  request.ItemCount = count;
  // The request gets only the id and count; `endTime` is used just for the local inventory.
  Report(request);
  Items().AddItem(id, count, endTime, true);
}

}  // namespace talvora
