/*
 * Runs a player's resources through a cycle: Start takes a piggy from the cart and sets an end
 * time, Collect brings the yield and the piggy back and starts the regrowth. No timer updates the
 * records: StatusAt works out the current status from the stored one and EndTime, and InfoOf
 * writes it back. The entries live in the player's MapResources, which MonsterGroups uses for its
 * groups too, so loops over it filter the ids with Find. Collect and GetResourcesOnMap both hide
 * new rare finds through PlaceRareFind, which passes the chosen resource and the drawn reward to
 * Hide.
 */
#include "peers/player/Gathering.hpp"

#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/state/rules/Gathering.hpp"
#include "peers/player/OneOf.hpp"

namespace talvora {
namespace {

using ActionTypes = ActingPlayer::ActionTypes;
using LoadedType = ActingPlayer::LoadedType;

// May return null; both callers have a default for a level without a row.
RowPtr<PiggyTables::PiggyLevelup> FindLevelRow(const PiggyTables::Piggy& piggy, std::int32_t level) {
  return PiggyRows().GetPiggyLevelup(piggy.LevelUpId, level);
}

// Uses the level that Start stored in the record, not the piggy's current one, so a level gained
// during the work doesn't change the yield.
std::int32_t YieldFactor(const PiggyTables::Piggy& worker, const Proto_MapResourceInfo& info) {
  const auto level = FindLevelRow(worker, info.PiggyLevel);
  return level ? level->GetWorkingResultMultiplyValue() : 1;
}

// Returns the status at a given time. The stored status isn't updated when EndTime passes.
Gathering::Status StatusAt(const Proto_MapResourceInfo& info, std::int64_t time) {
  const Gathering::Status status{info.Status};
  // EndTime itself already counts as passed: with EndTime 100, time 99 still gives Collect, and
  // time 100 gives Complete.
  if (info.EndTime > time) return status;
  if (status == Gathering::Status::Collect) return Gathering::Status::Complete;
  // Ready and Complete don't run out, so they are returned as stored.
  return status == Gathering::Status::Regen ? Gathering::Status::Ready : status;
}

// Compares the time when the piggy started, not the current time. With RareUnLockTime 500, a piggy
// sent at 499 misses the find even if it returns at 600; one sent at 500 gets it.
bool HasRareFind(const Proto_MapResourceInfo& info) { return info.Rare && info.StartTime >= info.RareUnLockTime; }

}  // namespace

// Neither pointer is null in a Resource that Find returns.
struct Gathering::Resource {
  RowPtr<MapResourceRow> Row;
  RowPtr<PiggyTables::Piggy> Worker;
};

// Each lookup runs only if the one before it succeeded, so a null worker covers a missing layout
// and a missing row, too. Objects that aren't resources give an empty result.
std::optional<Gathering::Resource> Gathering::Find(std::int64_t resourceId) const {
  const std::int32_t mapId = MapIdOf(resourceId);
  const auto layout = MapRows().GetMapObjectComposition(mapId);
  const auto row = layout ? MapRows().GetMapObjectResource(mapId, layout->GetResourceSort(resourceId)) : nullptr;
  const auto worker = row ? PiggyRows().GetPiggyByItemGroupId(row->GetItemGroupId()) : nullptr;
  if (!worker) return {};
  return Resource{row, worker};
}

// Returns the entry itself, so callers change the stored record. The refreshed status is saved as
// well, which is why GetGatherWork, being const, calls StatusAt instead.
Proto_MapResourceInfo& Gathering::InfoOf(std::int64_t resourceId, std::int64_t time) {
  Proto_MapResourceInfo& info = player_.Record.MapObjects.MapResources[resourceId];
  info.ID = resourceId;
  info.Status = ToNumber(StatusAt(info, time));
  return info;
}

GatherWork Gathering::GetGatherWork(std::int64_t resourceId, std::int64_t time) const {
  using State = GatherWork::State;
  const auto resource = Find(resourceId);
  if (!resource) return {};
  const auto* info = player_.Record.MapObjects.MapResources.Find(resourceId);
  if (!info) return {State::Ready, {}};
  // Indexed by the number of Gathering::Status, so the order here must match that enum.
  constexpr State StatesByStatus[]{State::Ready, State::Working, State::Finished, State::GrowingBack};
  GatherWork work{StatesByStatus[ToNumber(StatusAt(*info, time))], {}};
  // Filled in whatever the state is; a caller has to look at the state before using the yield. An
  // item count of 3 and a factor of 2 give 6.
  work.Yield.Items = std::int64_t{resource->Row->GetGatherItemCount()} * YieldFactor(*resource->Worker, *info);
  const auto& rare = info->RewardInfo;
  if (!HasRareFind(*info)) return work;
  // A find without a cargo type isn't counted here; Collect hands it out through Reward instead.
  if (const auto cargo = CargoTypeOfRareFind(RewardType{rare.RewardType}, rare.RewardId))
    work.Yield.CountOf(*cargo) += rare.RewardCount;
  return work;
}

void Gathering::Start(std::int64_t resourceId, std::int64_t time) {
  // The result is used without a test, so the id must belong to a resource.
  const auto resource = Find(resourceId);
  const Proto_Cart& cart = player_.CurrentCart();
  const std::int32_t worker = resource->Worker->Id;
  player_.SetLoaded(cart.CartId, LoadedType::Piggy, worker,
                    player_.GetLoaded(cart.CartId, LoadedType::Piggy, worker) - 1);

  const std::int32_t piggyLevel = player_.Piggy(worker).Level;
  const auto level = FindLevelRow(*resource->Worker, piggyLevel);
  const std::int32_t seconds =
      player_.Level() <= 1 ? resource->Row->GetGatherSecondsTimeLevel1() : resource->Row->GetGatherSecondsTime();
  // Rare and RewardInfo stay as they are: whether this piggy gets a hidden find follows from the
  // StartTime set below.
  Proto_MapResourceInfo& info = InfoOf(resourceId, time);
  info.Status = ToNumber(Status::Collect);
  info.PiggyLevel = static_cast<std::uint8_t>(piggyLevel);
  info.StartTime = time;
  info.EndTime = time + GatherSeconds(seconds, level ? level->GetWorkingTimeReduceValue100() : 100,
                                      GatherSpeedUp(cart.Master_CartId));
}

std::optional<Proto_MapResourceInfo> Gathering::Collect(std::int64_t resourceId, std::int64_t time) {
  const auto resource = Find(resourceId);
  Proto_MapResourceInfo& info = InfoOf(resourceId, time);
  const Proto_Cart& cart = player_.CurrentCart();
  const std::int64_t gathered =
      std::int64_t{resource->Row->GetGatherItemCount()} * YieldFactor(*resource->Worker, info);
  // Must come before the entry changes, because GetGatherWork reads its status, level and
  // StartTime. The whole yield is measured, but only the gathered items are reduced: with 6
  // gathered and 2 left behind, 4 are loaded.
  const std::int64_t leftBehind = CountItemsLeftBehind(GetGatherWork(resourceId, time).Yield, cart.Master_CartId);
  player_.Load(cart, LoadedType::Item, resource->Row->GetGatherItemId(), gathered - leftBehind);
  player_.IncreaseGoods(Currency::Exp, resource->Row->GetGatherExp());
  const std::int32_t worker = resource->Worker->Id;
  player_.SetLoaded(cart.CartId, LoadedType::Piggy, worker,
                    player_.GetLoaded(cart.CartId, LoadedType::Piggy, worker) + 1);
  player_.Count(ActionTypes::COLLECT, resource->Row->GetGatherItemId());

  // Has to be read before StartTime is overwritten. With a start at 400, a find unlocked at 500
  // and a return at 600, the result is false; after the overwrite it would be true.
  const bool findsRare = HasRareFind(info);
  info.Status = ToNumber(Status::Regen);
  info.StartTime = time;
  info.EndTime = time + resource->Row->GetRegenSecondsTime();
  // A find that the piggy missed stays hidden here for a later one.
  if (!findsRare) return {};

  // The find is cleared and moved out first, because PlaceRareFind may pick this same resource
  // again and Hide would then overwrite RewardInfo.
  info.Rare = false;
  const Rewards::Reward find(std::exchange(info.RewardInfo, {}));
  if (CargoTypeOfRareFind(find.RewardType, find.RewardId))
    player_.RewardAtLocation(find);
  else
    player_.Reward(find);
  player_.Count(ActionTypes::RandomBoxCount_FromWorld, -1);
  const std::int32_t mapId = MapIdOf(resourceId);
  const auto map = MapRows().GetMap(mapId);
  // The new find is locked for the map's regeneration time: collected at 1000 with 300 seconds, it
  // can be found by piggies sent from 1300 on. Without a map row there is no delay.
  return PlaceRareFind(mapId, time + (map ? map->GetRandomBoxRegenSecondsTime() : 0));
}

// Returns a copy of the chosen entry, or nothing if there is no layout, no free resource or no
// reward drawn.
std::optional<Proto_MapResourceInfo> Gathering::PlaceRareFind(std::int32_t mapId, std::int64_t from) {
  const auto layout = MapRows().GetMapObjectComposition(mapId);
  if (!layout) return {};
  std::vector<std::int64_t> free;
  for (const auto& [id, object] : layout->GetMapObjectDictionary()) {
    const auto* info = player_.Record.MapObjects.MapResources.Find(id);
    // A resource without an entry hasn't been used yet and is free. One that hides a find is
    // skipped, even if the find is still locked, so that it isn't replaced.
    if (Find(id) && !(info && info->Rare)) free.push_back(id);
  }
  if (free.empty()) return {};
  const std::int64_t resourceId = PickRandom(free, player_.Dice);
  const Rewards drawn = player_.DrawRewards(Find(resourceId)->Row->GetRandomBoxId());
  const auto* reward = drawn.Item(0);
  if (!reward) return {};
  Hide(resourceId, *reward, from);
  return InfoOf(resourceId, player_.Session.Now);
}

// Replaces a find that is already there. Status, StartTime and EndTime are left alone, so this
// also works while a piggy is at the resource.
void Gathering::Hide(std::int64_t resourceId, const Rewards::Reward& find, std::int64_t from) {
  Proto_MapResourceInfo& info = InfoOf(resourceId, player_.Session.Now);
  info.Rare = true;
  info.RareUnLockTime = static_cast<std::int32_t>(from);
  info.RewardInfo.RewardType = static_cast<std::uint8_t>(find.RewardType);
  info.RewardInfo.RewardId = find.RewardId;
  info.RewardInfo.RewardCount = info.RewardInfo.InventoryAddCount = find.RewardCount;
}

std::vector<Proto_MapResourceInfo> Gathering::GetResourcesOnMap(std::int32_t mapId) {
  const auto map = MapRows().GetMap(mapId);
  const auto isRareHere = [&](const auto& entry) { return MapIdOf(entry.first) == mapId && entry.second.Rare; };
  const auto rare = std::ranges::count_if(player_.Record.MapObjects.MapResources, isRareHere);
  // Locked finds are included in `rare`, so the delay set by Collect isn't bypassed. If the map
  // should have 3 and has 1, this runs twice; a run that finds no free resource changes nothing.
  for (std::int64_t i = rare; map && i < map->GetRandomBoxCount(); ++i) PlaceRareFind(mapId, player_.Session.Now);

  std::vector<Proto_MapResourceInfo> resources;
  for (const auto& [id, info] : player_.Record.MapObjects.MapResources)
    if (MapIdOf(id) == mapId && Find(id)) resources.push_back(InfoOf(id, player_.Session.Now));
  return resources;
}

std::vector<Proto_MapResourceInfo> Gathering::BusyResources() {
  std::vector<Proto_MapResourceInfo> resources;
  // InfoOf refreshes the entry that `info` refers to, so the copy added to the list has the
  // current status.
  for (const auto& [id, info] : player_.Record.MapObjects.MapResources)
    if (Find(id) && InfoOf(id, player_.Session.Now).Status != ToNumber(Status::Ready)) resources.push_back(info);
  return resources;
}

}  // namespace talvora
