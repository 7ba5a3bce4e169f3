#include "client/tools/debug/things/Gifts.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/protocol/messages/gameplay/Developer.hpp"

namespace talvora {

using Actions::Data;

void Gifts::GiveBirds(std::int32_t id, std::int32_t count) {
  Data().GetUnitManager().AddUnit(id, count, true);
  UnitAddRequest request;
  request.UnitId = id;
  request.Amount = count;
  Report(request);
}

void Gifts::GivePiggies(std::int32_t id, std::int32_t count) {
  Data().GetPiggyManager().AddPiggy(id, count, true);
  PiggyAddRequest request;
  request.PiggyId = id;
  request.Amount = static_cast<std::int16_t>(count);
  Report(request);
}

void Gifts::GiveItems(std::int32_t id, std::int32_t count, std::int64_t endTime) {
  ItemAddRequest request;
  request.ItemId = id;
  request.ItemCount = count;
  Report(request);
  Data().GetItemManager().AddItem(id, count, endTime, true);
}

}  // namespace talvora
