#include "client/actions/map/Gathering.hpp"

#include <algorithm>
#include <map>

#include "client/actions/Shorthands.hpp"
#include "client/actions/map/Functions.hpp"
#include "client/protocol/messages/gameplay/Carts.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/rules/Gathering.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/rules/checks/Costs.hpp"

namespace talvora::Actions {
namespace {

template <class Request>
Request NowAt(const Resource& place) {
  Request request;
  request.ID = place.GetUniqueId();
  request.Time = Timer::Now();
  return request;
}

bool HideRareFind(std::int64_t placeId, const Proto_MapResourceInfo& info) {
  Resource* place = Resources().GetMapObjectResource(placeId);
  const Rewards::Reward find(info.RewardInfo);
  if (place) place->SetRare(info.RareUnLockTime, find.RewardType, find.RewardId, find.RewardCount);
  return place != nullptr;
}

NewFinds HideRareFinds(std::span<const Proto_MapResourceInfo> infos) {
  NewFinds places;
  for (const Proto_MapResourceInfo& info : infos)
    if (HideRareFind(info.ID, info)) places.push_back(info.ID);
  return places;
}

Verdict NoRoomFor(CartCargo::LoadedType type) { return {Reason::CartRoom, static_cast<std::int32_t>(type)}; }

void StartWork(Resource& place, std::int64_t time) {
  Carts().GetCart()->RemoveLoadedPiggys(place.GetWorkingPiggyId(), 1);
  Resources().GetMapPiggyInfoManager().IncreaseMapWorkingPiggyCount(place.GetMapId(), place.GetWorkingPiggyId(), 1);
  place.Collect(static_cast<std::uint64_t>(time));
}

void EndWork(Resource& place) {
  place.Complete();
  Carts().GetCart()->AddLoadedPiggys(place.GetWorkingPiggyId(), 1);
  Resources().GetMapPiggyInfoManager().DecreaseMapWorkingPiggyCount(place.GetMapId(), place.GetWorkingPiggyId(), 1);
  Count(ActionTypes::COLLECT, place.GetGatherItemId());
}

// Loads the goods into the cart directly. Only the experience flies.
void LoadYield(const Resource& place, Rewards& goods, Vec3 screenPoint) {
  goods.Add(RewardType::Item, place.GetGatherItemId(), place.GatherItem(true, {}));
  place.GatherExp(true, screenPoint);
}

void LoadRareFind(Resource& place, Rewards& goods) {
  goods.Add(place.GetRareRewardType(), place.GetRareRewardId(), place.GatherRareItem());
  place.ResetRare();
  Count(ActionTypes::RandomBoxCount_FromWorld);
}

FunctionUseRequest PayFor(FunctionId function) {
  FunctionUseRequest request;
  request.FunctionId = static_cast<std::int32_t>(function);
  request.Time = static_cast<std::int32_t>(Timer::Now());
  request.PriceType = static_cast<std::int32_t>(Pay(function, request.Time));
  return request;
}

}  // namespace

Reply<QueryMapResourceDataResponse> LookAtMap(std::int32_t mapId, bool sendImmediately) {
  if (const Verdict verdict = CanEnterMap(mapId); !verdict) return NotAllowed<QueryMapResourceDataResponse>(verdict);
  QueryMapResourceDataRequest request;
  request.mapIndex = mapId;
  const AskOptions options{.IsOnErrorRestart = true, .SendImmediately = sendImmediately};
  return Ask(request, options, [mapId](const QueryMapResourceDataResponse& answer) {
    Count(ActionTypes::WorldVisitCheck_WorldID, mapId);
    for (const auto& [id, info] : answer.MapResources) {
      const Resource::State state{info.Status};
      if (state < Resource::State::Min || state >= Resource::State::Max) continue;
      if (info.Rare) HideRareFind(id, info);
      if (Resource* place = Resources().GetMapObjectResource(id); place && state != Resource::State::Ready)
        place->SetWorkInfo(state, info.StartTime, info.EndTime, info.PiggyLevel);
    }
    return answer;
  });
}

Verdict SendPiggy(Resource& place) {
  if (const Verdict verdict = CanSendPiggy(place); !verdict) return Noted(verdict);
  const auto request = NowAt<StartGatheringResourceRequest>(place);
  Report(request);
  StartWork(place, request.Time);
  return {};
}

Dispatch CanSendAllPiggies(std::span<Resource* const> places) {
  const auto* cart = Carts().GetCart();
  if (!cart) return {{Reason::Unknown}};
  std::vector<Resource*> served;
  std::map<std::int32_t, std::int64_t> sent;  // by piggy id
  bool isAnyReady = false;
  for (Resource* place : places) {
    if (place->GetState() != Resource::State::Ready) continue;
    isAnyReady = true;
    const std::int32_t piggyId = place->GetWorkingPiggyId();
    if (place->GetSort() == Resource::Sort::Farm || sent[piggyId] >= cart->GetLoadedPiggyCount(piggyId)) continue;
    ++sent[piggyId];
    served.push_back(place);
  }
  // The caller lists only resources for which the crew has piggies, so an empty cart lacks piggies, not resources.
  const bool lacksPiggies = isAnyReady || cart->TotalPiggyCount() == 0;
  if (served.empty()) return {{lacksPiggies ? Reason::Piggy : Reason::WrongState}};
  return {CanPay(FunctionId::SendAll), served};
}

Dispatch SendAllPiggies(std::span<Resource* const> places) {
  Dispatch dispatch = CanSendAllPiggies(places);
  if (!dispatch) return Noted(dispatch);
  FunctionUseRequest request = PayFor(FunctionId::SendAll);
  for (Resource* place : dispatch.Places) {
    Proto_FunctionValue& value = request.Values.emplace_back();
    value.Value1 = place->GetUniqueId();
    value.Value2 = place->GetWorkingPiggyId();
    StartWork(*place, request.Time);
  }
  Report(request);
  Count(ActionTypes::PiggyMobilizeUseCount);
  return dispatch;
}

// A find that was hidden after the piggy started is left for the next piggy.
bool HasRareFind(const Resource& place) {
  return place.IsRare() && place.GetStateStartTime() >= place.GetRareApplyTime();
}

Reply<std::optional<RareYield>> TakeYield(Resource& place, Vec3 from, Vec3 fromScreen) {
  using Result = std::optional<RareYield>;
  if (const Verdict verdict = CanTakeYield(place); !verdict) return NotAllowed<Result>(verdict);
  const bool isRare = HasRareFind(place);
  EndWork(place);
  if (!isRare) {
    Report(NowAt<CollectGatheredResourceRequest>(place));
    constexpr Vec3 Apart{6, 0, 0};  // keeps the pictures apart
    place.GatherItem(false, from + Apart);
    place.GatherExp(false, from - Apart);
    return Reply<Result>::of({0});
  }
  return Ask(NowAt<CollectGatheredRareResourceRequest>(place), {.IsOnErrorRestart = true, .ShowWaiting = true},
             [place = Ref(place), fromScreen](const CollectGatheredRareResourceResponse& answer) -> Result {
               if (!place) return {};  // the game has restarted, and loaded the yield
               RareYield yield;
               LoadYield(*place, yield.Goods, fromScreen);
               LoadRareFind(*place, yield.Goods);
               yield.Next = HideRareFinds({&answer.NewRareResource, 1});
               return yield;
             });
}

Dispatch CanWhistle() {
  const auto cart = Acting().GetCart(Acting().GetCartInUse());
  if (!cart) return {{Reason::Unknown}};
  const FreePlaces& room = cart->Free;
  std::vector<Resource*> finished;
  std::vector<GatherYield> yields;
  for (const auto& [id, place] : Resources().GetMapObjectResourceDictionary()) {
    const GatherWork work = Acting().GetWork(id);
    if (work.At != GatherWork::Stage::Finished) continue;
    finished.push_back(place.get());
    yields.push_back(work.Yield);
  }
  std::vector<Resource*> called;
  for (const std::size_t index : WhistleList(yields, room)) called.push_back(finished[index]);
  if (!called.empty()) return {CanPay(FunctionId::Whistle), called};
  if (!finished.empty()) return {NoRoomFor(*room.Lacking(yields.front()))};
  return {{Reason::WrongState}};
}

Recall Whistle(const std::function<Vec3(const Resource&)>& screenPointOf) {
  const Dispatch plan = CanWhistle();
  Recall recall{plan};
  if (!plan) return Noted(recall);
  FunctionUseRequest request = PayFor(FunctionId::Whistle);
  for (const Resource* place : plan.Places) {
    recall.Places.push_back(place->GetUniqueId());
    request.Values.emplace_back().Value1 = place->GetUniqueId();
  }
  if (std::ranges::none_of(plan.Places, [](const Resource* place) { return HasRareFind(*place); })) {
    Report(request);
  } else {
    recall.Next = Ask(request, {.IsOnErrorRestart = true, .ShowWaiting = true},
                      [](const FunctionUseResponse& answer) { return HideRareFinds(answer.NewRareResources); });
  }
  for (Resource* place : plan.Places) {
    LoadYield(*place, recall.Goods, screenPointOf ? screenPointOf(*place) : Vec3(0));
    if (HasRareFind(*place)) LoadRareFind(*place, recall.Goods);
    EndWork(*place);
  }
  Count(ActionTypes::PiggyWhistleUseCount);
  return recall;
}

}  // namespace talvora::Actions
