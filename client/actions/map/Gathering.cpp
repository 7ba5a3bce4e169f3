/*
 * Moves piggies between the cart and the map's resources, and keeps both counts in step with what
 * the server is told. StartWork and FinishGathering are the two halves of each trip, shared by the
 * actions for one resource and for many. The actions for many pay first, then put all resources
 * into a single request. Collecting without a rare find is merely reported, but a rare find needs
 * an answer, because the server uses it to announce where the next finds are.
 */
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
Request MakeTimedRequest(const Resource& resource) {
  Request request;
  request.ID = resource.GetUniqueId();
  request.Time = Timer::Now();
  return request;
}

// Returns false if the client has no record of the resource. PlaceRareFinds then leaves the id out
// of its result, so callers get only ids that they can look up.
bool PlaceRareFind(std::int64_t resourceId, const Proto_MapResourceInfo& info) {
  Resource* resource = Resources().GetMapObjectResource(resourceId);
  const Rewards::Reward find(info.RewardInfo);
  if (resource) resource->SetRare(info.RareUnLockTime, find.RewardType, find.RewardId, find.RewardCount);
  return resource != nullptr;
}

NewFinds PlaceRareFinds(std::span<const Proto_MapResourceInfo> infos) {
  NewFinds resources;
  for (const Proto_MapResourceInfo& info : infos)
    if (PlaceRareFind(info.ID, info)) resources.push_back(info.ID);
  return resources;
}

Verdict MakeNoRoomVerdict(CartCargo::LoadedType type) { return {Reason::CartRoom, static_cast<std::int32_t>(type)}; }

// Takes one piggy from the cart and adds one to the map's working count. FinishGathering does the
// reverse, so a complete trip leaves both numbers as they were.
void StartWork(Resource& resource, std::int64_t time) {
  Carts().GetCart()->RemoveLoadedPiggys(resource.GetWorkingPiggyId(), 1);
  Resources().GetMapPiggyInfoManager().IncreaseMapWorkingPiggyCount(resource.GetMapId(), resource.GetWorkingPiggyId(),
                                                                    1);
  resource.Collect(static_cast<std::uint64_t>(time));
}

void FinishGathering(Resource& resource) {
  resource.Complete();
  Carts().GetCart()->AddLoadedPiggys(resource.GetWorkingPiggyId(), 1);
  Resources().GetMapPiggyInfoManager().DecreaseMapWorkingPiggyCount(resource.GetMapId(), resource.GetWorkingPiggyId(),
                                                                    1);
  Count(ActionTypes::COLLECT, resource.GetGatherItemId());
}

// Loads the goods into the cart immediately. Only the experience flies across the screen.
void LoadYieldIntoCart(const Resource& resource, Rewards& goods, Vec3 screenPoint) {
  goods.Add(RewardType::Item, resource.GetGatherItemId(), resource.GatherItem(true, {}));
  resource.GatherExp(true, screenPoint);
}

// The type, id and count are read before ResetRare clears the find.
void LoadRareFindIntoCart(Resource& resource, Rewards& goods) {
  goods.Add(resource.GetRareRewardType(), resource.GetRareRewardId(), resource.GatherRareItem());
  resource.ResetRare();
  Count(ActionTypes::RandomBoxCount_FromWorld);
}

FunctionUseRequest PayAndMakeRequest(FunctionId function) {
  FunctionUseRequest request;
  request.FunctionId = static_cast<std::int32_t>(function);
  request.Time = static_cast<std::int32_t>(Timer::Now());
  // Pay gets the request's own time, so the recorded use and the message to the server agree to
  // the second. The price is deducted here, before the caller has sent anything.
  request.PriceType = static_cast<std::int32_t>(Pay(function, request.Time));
  return request;
}

}  // namespace

Reply<QueryMapResourceDataResponse> FetchMapObjects(std::int32_t mapId, bool sendImmediately) {
  if (const Verdict verdict = CanEnterMap(mapId); !verdict) return LogAndRefuse<QueryMapResourceDataResponse>(verdict);
  QueryMapResourceDataRequest request;
  request.mapIndex = mapId;
  const AskOptions options{.IsOnErrorRestart = true, .SendImmediately = sendImmediately};
  return Ask(request, options, [mapId](const QueryMapResourceDataResponse& answer) {
    Count(ActionTypes::WorldVisitCheck_WorldID, mapId);
    for (const auto& [id, info] : answer.MapResources) {
      const Resource::State state{info.Status};
      // Skips the entry, including its rare find, if the server's status lies outside the known
      // states. Min is a valid state, Max is one past the last.
      if (state < Resource::State::Min || state >= Resource::State::Max) continue;
      if (info.Rare) PlaceRareFind(id, info);
      // A ready resource has no work in progress, so only its rare find is taken over.
      if (Resource* resource = Resources().GetMapObjectResource(id); resource && state != Resource::State::Ready)
        resource->SetWorkInfo(state, info.StartTime, info.EndTime, info.PiggyLevel);
    }
    return answer;
  });
}

Verdict SendPiggy(Resource& resource) {
  if (const Verdict verdict = CanSendPiggy(resource); !verdict) return LogIfRefused(verdict);
  const auto request = MakeTimedRequest<StartGatheringResourceRequest>(resource);
  Report(request);
  // Uses the time from the request, so that the client and the server count the work from the same
  // moment.
  StartWork(resource, request.Time);
  return {};
}

Dispatch CanSendAllPiggies(std::span<Resource* const> resources) {
  const auto* cart = Carts().GetCart();
  if (!cart) return {{Reason::Unknown}};
  std::vector<Resource*> served;
  // Counts the piggies already promised in this pass, because the cart itself doesn't change until
  // SendAllPiggies runs. With two piggies of id 7 and three ready resources that need them, the
  // count goes from 0 to 2 and the third resource is skipped. Later resources that need another
  // kind can still be served.
  std::map<std::int32_t, std::int64_t> sent;  // by piggy id
  bool isAnyReady = false;
  for (Resource* resource : resources) {
    if (resource->GetState() != Resource::State::Ready) continue;
    isAnyReady = true;
    const std::int32_t piggyId = resource->GetWorkingPiggyId();
    if (resource->GetSort() == Resource::Sort::Farm || sent[piggyId] >= cart->GetLoadedPiggyCount(piggyId)) continue;
    ++sent[piggyId];
    served.push_back(resource);
  }
  // If the cart has no piggies, report this even if no resource is ready.
  const bool lacksPiggies = isAnyReady || cart->TotalPiggyCount() == 0;
  // WrongState is left for a cart that has piggies while no resource is ready.
  if (served.empty()) return {{lacksPiggies ? Reason::Piggy : Reason::WrongState}};
  // The resources are filled in even if the payment is refused, so check the verdict before using
  // them.
  return {CanPay(FunctionId::SendAll), served};
}

Dispatch SendAllPiggies(std::span<Resource* const> resources) {
  Dispatch dispatch = CanSendAllPiggies(resources);
  if (!dispatch) return LogIfRefused(dispatch);
  // Must follow the check above, since Pay throws if there is no payable price.
  FunctionUseRequest request = PayAndMakeRequest(FunctionId::SendAll);
  for (Resource* resource : dispatch.Resources) {
    Proto_FunctionValue& value = request.Values.emplace_back();
    value.Value1 = resource->GetUniqueId();
    value.Value2 = resource->GetWorkingPiggyId();
    StartWork(*resource, request.Time);
  }
  Report(request);
  Count(ActionTypes::PiggyMobilizeUseCount);
  return dispatch;
}

// A rare find that appears after the piggy has started is left for the next piggy.
bool HasRareFind(const Resource& resource) {
  // Work that started at 1000 brings back a find applied at 900 or at 1000, but not one applied at
  // 1100.
  return resource.IsRare() && resource.GetStateStartTime() >= resource.GetRareApplyTime();
}

Reply<std::optional<RareYield>> CollectYield(Resource& resource, Vec3 from, Vec3 fromScreen) {
  using Result = std::optional<RareYield>;
  if (const Verdict verdict = CanCollectYield(resource); !verdict) return LogAndRefuse<Result>(verdict);
  if (!HasRareFind(resource)) {
    Report(MakeTimedRequest<CollectGatheredResourceRequest>(resource));
    constexpr Vec3 Apart{6, 0, 0};  // keeps the pictures apart
    // The item starts 6 units to one side of `from` and the experience 6 to the other, 12 apart in
    // total.
    resource.GatherItem(false, from + Apart);
    resource.GatherExp(false, from - Apart);
    FinishGathering(resource);
    // The reply is complete at once, and its empty value tells the caller that there are no
    // further rewards to show.
    return Reply<Result>::of({0});
  }
  // The piggy is back in the cart before the server answers. The goods follow only with the
  // answer.
  FinishGathering(resource);
  return Ask(MakeTimedRequest<CollectGatheredRareResourceRequest>(resource),
             {.IsOnErrorRestart = true, .ShowWaiting = true},
             [resource = Ref(resource), fromScreen](const CollectGatheredRareResourceResponse& answer) -> Result {
               if (!resource) return {};  // after a restart, the reloaded data already includes the yield
               RareYield yield;
               LoadYieldIntoCart(*resource, yield.Goods, fromScreen);
               LoadRareFindIntoCart(*resource, yield.Goods);
               // Comes after the old find has been reset. If the new find were at the same
               // resource, the reset would otherwise erase it.
               yield.Next = PlaceRareFinds({&answer.NewRareResource, 1});
               return yield;
             });
}

Dispatch CanWhistle() {
  const auto cart = Acting().GetCart(Acting().GetCurrentCartId());
  if (!cart) return {{Reason::Unknown}};
  const FreeCapacity& room = cart->Free;
  std::vector<Resource*> finished;
  std::vector<GatherYield> yields;
  // `finished` and `yields` grow together, so an index that SelectForRecall returns for a yield
  // also identifies its resource.
  for (const auto& [id, resource] : Resources().GetMapObjectResourceDictionary()) {
    const GatherWork work = Acting().GetGatherWork(id);
    if (work.Status != GatherWork::State::Finished) continue;
    finished.push_back(resource.get());
    yields.push_back(work.Yield);
  }
  std::vector<std::size_t> fitting = SelectForRecall(yields, room);
  if (fitting.empty()) {
    // Nothing fits whole, so the selection is repeated with what the cart could actually take. A
    // yield of 50 items of which 20 would be left behind is tried again as 30.
    for (GatherYield& yield : yields) yield.Items -= CountItemsLeftBehind(yield, cart->MasterId);
    fitting = SelectForRecall(yields, room);
  }
  std::vector<Resource*> called;
  for (const std::size_t index : fitting) called.push_back(finished[index]);
  if (!called.empty()) return {CanPay(FunctionId::Whistle), called};
  // Names the cargo type that blocks the first finished yield. The dereference relies on that
  // yield lacking room for at least one type.
  if (!finished.empty()) return {MakeNoRoomVerdict(*room.FindTypeWithoutRoom(yields.front()))};
  return {{Reason::WrongState}};
}

Recall Whistle(const std::function<Vec3(const Resource&)>& screenPointOf) {
  const Dispatch plan = CanWhistle();
  Recall recall{plan};
  if (!plan) return LogIfRefused(recall);
  FunctionUseRequest request = PayAndMakeRequest(FunctionId::Whistle);
  for (const Resource* resource : plan.Resources) {
    // The result holds ids rather than pointers, so it can outlive the resource records.
    recall.Resources.push_back(resource->GetUniqueId());
    request.Values.emplace_back().Value1 = resource->GetUniqueId();
  }
  // This test must precede the loop below, which resets the finds.
  if (std::ranges::none_of(plan.Resources, [](const Resource* resource) { return HasRareFind(*resource); })) {
    Report(request);
  } else {
    // Unlike CollectYield, the goods don't wait for the answer. Only the places of the next finds
    // arrive through `Next`.
    recall.Next = Ask(request, {.IsOnErrorRestart = true, .ShowWaiting = true},
                      [](const FunctionUseResponse& answer) { return PlaceRareFinds(answer.NewRareResources); });
  }
  for (Resource* resource : plan.Resources) {
    LoadYieldIntoCart(*resource, recall.Goods, screenPointOf ? screenPointOf(*resource) : Vec3(0));
    // HasRareFind depends on when the resource's current state began, so it is asked before
    // FinishGathering completes the work.
    if (HasRareFind(*resource)) LoadRareFindIntoCart(*resource, recall.Goods);
    FinishGathering(*resource);
  }
  Count(ActionTypes::PiggyWhistleUseCount);
  return recall;
}

}  // namespace talvora::Actions
