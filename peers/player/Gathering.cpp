#include "peers/player/Gathering.hpp"

#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/state/rules/Gathering.hpp"
#include "peers/player/OneOf.hpp"

namespace talvora {
namespace {

using ActionTypes = ActingPlayer::ActionTypes;
using LoadedType = ActingPlayer::LoadedType;

Record<PiggyTables::PiggyLevelup> LevelOf(const PiggyTables::Piggy& piggy, std::int32_t level) {
  return PiggyRows().GetPiggyLevelup(piggy.LevelUpId, level);
}

std::int32_t YieldFactor(const PiggyTables::Piggy& worker, const Proto_MapResourceInfo& info) {
  const auto level = LevelOf(worker, info.PiggyLevel);
  return level ? level->GetWorkingResultMultiplyValue() : 1;
}

// Status changes at EndTime aren't stored, but follow from the time.
Gathering::Status StatusAt(const Proto_MapResourceInfo& info, std::int64_t time) {
  const Gathering::Status status{info.Status};
  if (info.EndTime > time) return status;
  if (status == Gathering::Status::Collect) return Gathering::Status::Complete;
  return status == Gathering::Status::Regen ? Gathering::Status::Ready : status;
}

bool HasRareFind(const Proto_MapResourceInfo& info) { return info.Rare && info.StartTime >= info.RareUnLockTime; }

}  // namespace

struct Gathering::Place {
  Record<MapResourceRow> Row;
  Record<PiggyTables::Piggy> Worker;
};

std::optional<Gathering::Place> Gathering::Find(std::int64_t placeId) const {
  const std::int32_t mapId = MapIdOf(placeId);
  const auto layout = MapRows().GetMapObjectComposition(mapId);
  const auto row = layout ? MapRows().GetMapObjectResource(mapId, layout->GetResourceSort(placeId)) : nullptr;
  const auto worker = row ? PiggyRows().GetPiggyByItemGroupId(row->GetItemGroupId()) : nullptr;
  if (!worker) return {};
  return Place{row, worker};
}

Proto_MapResourceInfo& Gathering::InfoOf(std::int64_t placeId, std::int64_t time) {
  Proto_MapResourceInfo& info = player_.Record.MapObjects.MapResources[placeId];
  info.ID = placeId;
  info.Status = Number(StatusAt(info, time));
  return info;
}

GatherWork Gathering::WorkAt(std::int64_t placeId, std::int64_t time) const {
  using Stage = GatherWork::Stage;
  const auto place = Find(placeId);
  if (!place) return {};
  const auto* info = player_.Record.MapObjects.MapResources.Find(placeId);
  if (!info) return {Stage::Ready, {}};
  constexpr Stage Stages[]{Stage::Ready, Stage::Working, Stage::Finished, Stage::GrowingBack};
  GatherWork work{Stages[Number(StatusAt(*info, time))], {}};
  work.Yield.Items = std::int64_t{place->Row->GetGatherItemCount()} * YieldFactor(*place->Worker, *info);
  const auto& rare = info->RewardInfo;
  if (!HasRareFind(*info)) return work;
  if (const auto cargo = RareFindCargo(RewardType{rare.RewardType}, rare.RewardId))
    work.Yield.Of(*cargo) += rare.RewardCount;
  return work;
}

void Gathering::Start(std::int64_t placeId, std::int64_t time) {
  const auto place = Find(placeId);
  const Proto_Cart& cart = player_.CurrentCart();
  const std::int32_t worker = place->Worker->Id;
  player_.SetLoaded(cart.CartId, LoadedType::Piggy, worker,
                    player_.GetLoaded(cart.CartId, LoadedType::Piggy, worker) - 1);

  const std::int32_t piggyLevel = player_.Piggy(worker).Level;
  const auto level = LevelOf(*place->Worker, piggyLevel);
  const std::int32_t seconds =
      player_.Level() <= 1 ? place->Row->GetGatherSecondsTimeLevel1() : place->Row->GetGatherSecondsTime();
  Proto_MapResourceInfo& info = InfoOf(placeId, time);
  info.Status = Number(Status::Collect);
  info.PiggyLevel = static_cast<std::uint8_t>(piggyLevel);
  info.StartTime = time;
  info.EndTime = time + GatherSeconds(seconds, level ? level->GetWorkingTimeReduceValue100() : 100,
                                      GatherSpeedUp(cart.Master_CartId));
}

std::optional<Proto_MapResourceInfo> Gathering::Collect(std::int64_t placeId, std::int64_t time) {
  const auto place = Find(placeId);
  Proto_MapResourceInfo& info = InfoOf(placeId, time);
  const Proto_Cart& cart = player_.CurrentCart();
  const std::int32_t factor = YieldFactor(*place->Worker, info);
  player_.Load(cart, LoadedType::Item, place->Row->GetGatherItemId(), place->Row->GetGatherItemCount() * factor);
  player_.Gain(Currency::Exp, place->Row->GetGatherExp());
  const std::int32_t worker = place->Worker->Id;
  player_.SetLoaded(cart.CartId, LoadedType::Piggy, worker,
                    player_.GetLoaded(cart.CartId, LoadedType::Piggy, worker) + 1);
  player_.Count(ActionTypes::COLLECT, place->Row->GetGatherItemId());

  const bool findsRare = HasRareFind(info);
  info.Status = Number(Status::Regen);
  info.StartTime = time;
  info.EndTime = time + place->Row->GetRegenSecondsTime();
  if (!findsRare) return {};

  info.Rare = false;
  const Rewards::Reward find(std::exchange(info.RewardInfo, {}));
  if (RareFindCargo(find.RewardType, find.RewardId))
    player_.RewardHere(find);
  else
    player_.Reward(find);
  player_.Count(ActionTypes::RandomBoxCount_FromWorld, -1);
  const std::int32_t mapId = MapIdOf(placeId);
  const auto map = MapRows().GetMap(mapId);
  return HideRareFind(mapId, time + (map ? map->GetRandomBoxRegenSecondsTime() : 0));
}

std::optional<Proto_MapResourceInfo> Gathering::HideRareFind(std::int32_t mapId, std::int64_t from) {
  const auto layout = MapRows().GetMapObjectComposition(mapId);
  if (!layout) return {};
  std::vector<std::int64_t> free;
  for (const auto& [id, object] : layout->GetMapObjectDictionary()) {
    const auto* info = player_.Record.MapObjects.MapResources.Find(id);
    if (Find(id) && !(info && info->Rare)) free.push_back(id);
  }
  if (free.empty()) return {};
  const std::int64_t placeId = OneOf(free, player_.Dice);
  const Rewards drawn = player_.Draw(Find(placeId)->Row->GetRandomBoxId());
  const auto* reward = drawn.Item(0);
  if (!reward) return {};
  Hide(placeId, *reward, from);
  return InfoOf(placeId, player_.In.Now);
}

void Gathering::Hide(std::int64_t placeId, const Rewards::Reward& find, std::int64_t from) {
  Proto_MapResourceInfo& info = InfoOf(placeId, player_.In.Now);
  info.Rare = true;
  info.RareUnLockTime = static_cast<std::int32_t>(from);
  info.RewardInfo.RewardType = static_cast<std::uint8_t>(find.RewardType);
  info.RewardInfo.RewardId = find.RewardId;
  info.RewardInfo.RewardCount = info.RewardInfo.InventoryAddCount = find.RewardCount;
}

std::vector<Proto_MapResourceInfo> Gathering::PlacesOf(std::int32_t mapId) {
  const auto map = MapRows().GetMap(mapId);
  const auto isRareHere = [&](const auto& entry) { return MapIdOf(entry.first) == mapId && entry.second.Rare; };
  const auto rare = std::ranges::count_if(player_.Record.MapObjects.MapResources, isRareHere);
  for (std::int64_t i = rare; map && i < map->GetRandomBoxCount(); ++i) HideRareFind(mapId, player_.In.Now);

  std::vector<Proto_MapResourceInfo> places;
  for (const auto& [id, info] : player_.Record.MapObjects.MapResources)
    if (MapIdOf(id) == mapId && Find(id)) places.push_back(InfoOf(id, player_.In.Now));
  return places;
}

std::vector<Proto_MapResourceInfo> Gathering::BusyPlaces() {
  std::vector<Proto_MapResourceInfo> places;
  for (const auto& [id, info] : player_.Record.MapObjects.MapResources)
    if (Find(id) && InfoOf(id, player_.In.Now).Status != Number(Status::Ready)) places.push_back(info);
  return places;
}

}  // namespace talvora
