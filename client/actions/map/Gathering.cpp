#include "client/actions/map/Gathering.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"
#include "client/state/rules/Requirements.hpp"

namespace talvora::Actions {
namespace {

template <class Request>
Request NowAt(const Resource& place) {
  Request request;
  request.ID = place.GetUniqueId();
  request.Time = Timer::Now();
  return request;
}

void HideRareFind(const Proto_MapResourceInfo& info) {
  Resource* place = Data().GetMapObjectResource(info.ID);
  const Rewards::Reward find(info.RewardInfo);
  if (place && info.Rare) place->SetRare(info.RareUnLockTime, find.RewardType, find.RewardId, find.RewardCount);
}

void Harvest(Resource& place, bool findsRare, Vec3 from) {
  const std::int32_t piggyId = place.GetWorkingPiggyId();
  place.Complete();
  place.GatherItem(findsRare, from);
  place.GatherExp(findsRare, from);
  Data().GetCart()->AddLoadedPiggys(piggyId, 1);
  Data().GetMapPiggyInfoManager().DecreaseMapWorkingPiggyCount(place.GetMapId(), piggyId, 1);
  Count(ActionTypes::COLLECT, place.GetGatherItemId());
  if (!findsRare) return;
  place.GatherRareItem();
  place.ResetRare();
  Count(ActionTypes::RandomBoxCount_FromWorld);
}

}  // namespace

Verdict CanEnterMap(std::int32_t mapId) {
  if (MayEnterMap(mapId, Self().Level())) return {};
  if (const auto map = Tables().GetMap(mapId)) return {Reason::PlayerLevel, 0, map->GetOpenLevel()};
  const auto dungeon = Tables().GetDungeon(mapId);
  return dungeon ? Verdict{Reason::PlayerLevel, 0, dungeon->GetRequiredPlayerLevel()} : Verdict{Reason::Unknown};
}

Reply<QueryMapResourceDataResponse> LookAtMap(std::int32_t mapId) {
  if (!CanEnterMap(mapId)) return NotAllowed<QueryMapResourceDataResponse>();
  QueryMapResourceDataRequest request;
  request.mapIndex = mapId;
  return Ask(request, {.IsOnErrorRestart = true}, [mapId](const QueryMapResourceDataResponse& answer) {
    Count(ActionTypes::WorldVisitCheck_WorldID, mapId);
    for (const auto& [id, info] : answer.MapResources) {
      HideRareFind(info);
      if (Resource* place = Data().GetMapObjectResource(id))
        place->SetWorkInfo(Resource::State{info.Status}, info.StartTime, info.EndTime, info.PiggyLevel);
    }
    return answer;
  });
}

Verdict CanSendPiggy(const Resource& place) {
  const auto* cart = Data().GetCart();
  if (!cart || place.GetState() != Resource::State::Ready) return {Reason::WrongState};
  return Needs(cart->GetLoadedPiggyCount(place.GetWorkingPiggyId()) > 0, Reason::Piggy, place.GetWorkingPiggyId(), 1);
}

Verdict SendPiggy(Resource& place) {
  if (const Verdict verdict = CanSendPiggy(place); !verdict) return verdict;
  const auto request = NowAt<StartGatheringResourceRequest>(place);
  Report(request);
  Data().GetCart()->RemoveLoadedPiggys(place.GetWorkingPiggyId(), 1);
  Data().GetMapPiggyInfoManager().IncreaseMapWorkingPiggyCount(place.GetMapId(), place.GetWorkingPiggyId(), 1);
  place.Collect(static_cast<std::uint64_t>(request.Time));
  return {};
}

Verdict CanTakeYield(const Resource& place) {
  using LoadedType = CartCargo::LoadedType;
  const auto* cart = Data().GetCart();
  if (!cart || place.GetState() != Resource::State::Complete || place.GetRemainTime() > 0) return {Reason::WrongState};
  const auto fits = [cart](LoadedType type, std::int64_t count) {
    return Needs(count == 0 || cart->GetEmptySpace(type) >= count, Reason::CartRoom, static_cast<std::int32_t>(type));
  };
  const std::int64_t items = place.GetGatherItemCount() + place.GetRareGatherItemCount();
  return AllOf(
      {fits(LoadedType::Item, items), fits(LoadedType::BabyPiggy, items + place.GetRareGatherBabyPiggyCount()),
       fits(LoadedType::Unit, place.GetRareGatherUnitCount()),
       fits(LoadedType::Piggy, place.GetRareGatherPiggyCount() > 0 ? place.GetRareGatherPiggyCount() + 1 : 0)});
}

Reply<> TakeYield(Resource& place, Vec3 from) {
  if (!CanTakeYield(place)) return NotAllowed();
  if (!place.IsRare() || place.GetStateStartTime() < place.GetRareApplyTime()) {
    Report(NowAt<CollectGatheredResourceRequest>(place));
    Harvest(place, false, from);
    return Reply<>::of({0});
  }
  return Ask(NowAt<CollectGatheredRareResourceRequest>(place), {.IsOnErrorRestart = true, .ShowWaiting = true},
             [place = Ref(place), from](const CollectGatheredRareResourceResponse& answer) {
               Harvest(*place, true, from);
               HideRareFind(answer.NewRareResource);
             });
}

}  // namespace talvora::Actions
