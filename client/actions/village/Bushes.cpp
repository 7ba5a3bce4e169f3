/*
 * Clears bushes and opens the boxes from under them. For both, the local state changes only in the
 * callback that handles the server's answer. The cells and ids of a bush's boxes are chosen before
 * asking, and the same list then serves for the request and for the local boxes.
 */
#include "client/actions/village/Bushes.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/actions/village/Buildings.hpp"
#include "client/masterdata/tables/VillageTables.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"
#include "client/state/village/BushState.hpp"
#include "engine/app/App.hpp"

namespace talvora::Actions {

Reply<ClearedBush> ClearBush(std::int32_t bushId, const std::vector<GridPoint>& spared) {
  if (const Verdict verdict = CanClearBush(bushId); !verdict) return LogAndRefuse<ClearedBush>(verdict);
  return ClearBushUnchecked(bushId, spared);
}

Reply<ClearedBush> ClearBushUnchecked(std::int32_t bushId, const std::vector<GridPoint>& spared) {
  const auto bush = VillageRows().GetBushData(bushId);
  const auto rewards = bush->RewardItems.GetRewardTypeItems(RewardType::BushItemBox);
  VillageGrid grid = BuildOwnVillageGrid();
  // Marks the spared cells as occupied, so that GetEmptyPositionInBush doesn't offer them.
  for (const GridPoint cell : spared) grid.MarkBushItemBox(cell, -1, -1);
  const auto cells = grid.GetEmptyPositionInBush(bushId, rewards.size(), App::current().random());
  BushUnlockRequest request;
  request.BushId = static_cast<std::uint16_t>(bushId);
  for (std::size_t i = 0; i < cells.size(); ++i) {
    Proto_BushItemBox& box = request.Boxes.emplace_back();
    // Boxes join the local state only when the answer arrives, so `i` keeps the ids within one
    // request apart. If the call yields 40 each time, three boxes get 40, 41 and 42.
    box.UID = static_cast<std::uint16_t>(Bushes().MakeBushItemBoxUniqueId() + i);
    box.BushItemBoxId = static_cast<std::uint16_t>(rewards[i]->RewardId);
    box.X = static_cast<std::int8_t>(cells[i].X);
    // The grid's Z is the box's Y.
    box.Y = static_cast<std::int8_t>(cells[i].Z);
  }
  return Ask(request, {}, [bush, boxes = request.Boxes](const BushUnlockResponse&) {
    bush->UseGoods();
    Bushes().AddUnlockedBushData(bush->BushId);
    Count(ActionTypes::BushRemoveCount);
    ClearedBush cleared{{}, Grant(bush->RewardItems)};
    for (const Proto_BushItemBox& box : boxes) cleared.Boxes.push_back(Bushes().AddBushItemBoxData(box).UniqueId);
    return cleared;
  });
}

Reply<Gains> OpenBox(std::int32_t uniqueId) {
  if (const Verdict verdict = CanOpenBox(uniqueId); !verdict) return LogAndRefuse<Gains>(verdict);
  // Looked up now, because the callback removes the box before it grants the rewards.
  const auto row = Bushes().GetBushItemBoxData(uniqueId)->MasterDataBushItemBox();
  BushItemBoxRemoveRequest request;
  request.UID = static_cast<std::uint16_t>(uniqueId);
  return Ask(request, {.ShowWaiting = true}, [uniqueId, row](const BushItemBoxRemoveResponse&) {
    Bushes().RemoveBushItemBoxData(uniqueId);
    return GrantFromResponse(row->RewardItems);  // the server has already checked that there is room
  });
}

}  // namespace talvora::Actions
