/*
 * Handles what the player does on the maps: clearing bushes and clouds, opening the boxes that
 * bushes leave, moving the cart, sending and recalling piggies and using paid functions. A handler
 * asks a rule in Actions through Require before it takes or grants anything, then changes
 * player.Record and copies the outcome into the answer. Work on resources goes through Gathering,
 * after ResolveActionTime has turned the client's time into the time of the action. AddMapHandlers
 * ties the request types to these functions.
 */
#include <cmath>
#include <map>

#include "client/masterdata/tables/FunctionTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/VillageTables.hpp"
#include "client/protocol/messages/gameplay/Carts.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"
#include "client/state/rules/Gathering.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/rules/checks/Bushes.hpp"
#include "client/state/rules/checks/Map.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/player/Gathering.hpp"
#include "peers/player/MonsterGroups.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/Require.hpp"
#include "peers/player/Village.hpp"

namespace talvora {
namespace {

using ActionTypes = ActingPlayer::ActionTypes;

bool IsHome(std::int32_t mapId) { return mapId == MapRows().GetMapMyVillageId(); }

// Places the boxes that a removed bush leaves behind. The client chooses their cells and ids, but not their contents.
void PlaceBoxes(ActingPlayer& player, const Rewards& rewards, const std::vector<Proto_BushItemBox>& stated) {
  auto& boxes = player.Record.Village.BushItemBoxList;
  // The grid is built before the loop adds boxes, so a new box doesn't get in its own way. Each
  // accepted box is then marked on it, so that the next one is checked against it, too.
  VillageGrid grid = MakeVillageGrid(player.Record);
  std::size_t index = 0;
  // Box rewards and stated boxes are paired by order, and the shorter of the two lists ends the
  // pairing. With two box rewards and three stated boxes, the third stated box is ignored.
  for (const auto* reward : rewards.GetRewardTypeItems(RewardType::BushItemBox)) {
    if (index == stated.size()) return;
    const std::uint16_t id = stated[index].UID;
    // OpenBox finds a box by this id alone, so it must be unique. The list already holds the boxes
    // added earlier in this loop, so duplicates within one request are refused as well.
    if (id == 0 || std::ranges::count(boxes, id, &Proto_BushItemBox::UID) > 0)
      throw Refusal(NetworkResultCode::DUPLICATE_REQUEST, "another box has this id");
    Proto_BushItemBox& box = boxes.emplace_back(stated[index++]);
    box.BushItemBoxId = static_cast<std::uint16_t>(reward->RewardId);
    if (!grid.IsBuild(box.X, box.Y))
      throw Refusal(NetworkResultCode::PARAMETER_OUT_OF_RANGE, "the box can't be placed there");
    grid.MarkBushItemBox({box.X, box.Y}, box.BushItemBoxId, box.UID);
  }
}

// The map of the bush decides the rest: on the home map it is a bush, which may leave boxes, and
// elsewhere it is a cloud with its own rule and its own counter.
void ClearBush(ActingPlayer& player, const BushUnlockRequest& request, BushUnlockResponse& answer) {
  const auto bush = RequireRow(VillageRows().GetBushData(request.BushId), "no such bush");
  const bool isInVillage = IsHome(bush->MapId);
  Require(isInVillage ? Actions::CanClearBush(request.BushId) : Actions::CanClearCloud(request.BushId));
  bush->UseGoods();
  player.Record.Bushes.Bushes.push_back(request.BushId);
  if (isInVillage) PlaceBoxes(player, bush->RewardItems, request.Boxes);
  for (const Rewards::Reward& reward : bush->RewardItems) {
    // The player gets the contents of a box later, through OpenBox.
    if (reward.RewardType == RewardType::BushItemBox) continue;
    answer.Rewards.push_back(player.RewardAtLocation(reward));
  }
  player.Count(isInVillage ? ActionTypes::BushRemoveCount : ActionTypes::CloudRemoveCount, -1);
  answer.BushId = request.BushId;
  answer.Gold = player.Record.User.Gold;
  answer.Gem = player.Record.User.Gem;
  answer.Boxes = player.Record.Village.BushItemBoxList;
}

void OpenBox(ActingPlayer& player, const BushItemBoxRemoveRequest& request, BushItemBoxRemoveResponse& answer) {
  // The search below isn't checked for a miss, so this rule has to refuse ids that aren't in the
  // list.
  Require(Actions::CanOpenBox(request.UID));
  auto& boxes = player.Record.Village.BushItemBoxList;
  const auto box = std::ranges::find(boxes, request.UID, &Proto_BushItemBox::UID);
  // Look up the contents first, because erasing the box invalidates the iterator.
  const auto row = VillageRows().GetBushItemBox(box->BushItemBoxId);
  boxes.erase(box);
  answer.UID = request.UID;
  // The player gets everything in the box, even if the stores are full.
  for (const Rewards::Reward& reward : row->RewardItems) {
    if (reward.RewardType == RewardType::Item)
      player.AddItem(reward.RewardId, reward.RewardCount, false);
    else if (reward.RewardType == RewardType::Unit)
      player.AddUnit(reward.RewardId, reward.RewardCount, false);
    else
      player.Reward(reward);
  }
}

void SetCartPosition(ActingPlayer& player, const ModMapCoordinateRequest& request, ModMapCoordinateResponse&) {
  Require(Actions::CanEnterMap(request.MapId));
  const Proto_Cart& cart = player.Cart(request.Cart_GId);
  UserDataResponse& user = player.Record.User;
  user.WorldIndex = request.MapId;
  user.CartId = IsHome(request.MapId) ? 0 : cart.CartId;
  if (IsHome(request.MapId)) return;
  if (!std::isfinite(request.X) || !std::isfinite(request.Y) || !std::isfinite(request.Z)) {
    throw Refusal(NetworkResultCode::INVALID_PARAMETER, "the cart's position is invalid");
  }
  auto& places = player.Record.CartPositions.Maps.Maps;
  // Removing the old entry first keeps one position per map. A second stop on map 4 replaces the
  // first instead of adding to it.
  std::erase_if(places, [&](const Proto_Map& place) { return place.MapId == request.MapId; });
  Proto_Map& place = places.emplace_back();
  place.MapId = request.MapId;
  place.X = request.X;
  place.Y = request.Y;
  place.Z = request.Z;
}

void ListMapObjects(ActingPlayer& player, const QueryMapResourceDataRequest& request,
                    QueryMapResourceDataResponse& answer) {
  Require(Actions::CanEnterMap(request.mapIndex));
  player.Count(ActionTypes::WorldVisitCheck_WorldID, request.mapIndex);  // the client sends this request on every visit
  // Resources and monster groups share one table with the ID as its key. A group with the ID of a
  // resource would replace it, so their ids must differ.
  for (const Proto_MapResourceInfo& place : Gathering(player).GetResourcesOnMap(request.mapIndex))
    answer.MapResources[place.ID] = place;
  for (const Proto_MapResourceInfo& group : MonsterGroups(player).GetGroupsOnMap(request.mapIndex))
    answer.MapResources[group.ID] = group;
}

void ListBusyResources(ActingPlayer& player, const QueryMapInformationRequest&, QueryMapInformationResponse& answer) {
  std::map<std::pair<std::int32_t, std::int32_t>, std::int32_t> working;  // piggies at work, by map and kind
  for (const Proto_MapResourceInfo& place : Gathering(player).BusyResources()) {
    Proto_MapResourceInfoEx& record = answer.Resources.emplace_back();
    record.ID = place.ID;
    record.Status = place.Status;
    record.EndTime = static_cast<std::int32_t>(place.EndTime);
    // Regenerating places are listed, too, but have no worker. With three busy places of one kind
    // on a map, one of them regenerating, the piggy record gets the amount 2.
    const bool hasWorker = place.Status != ToNumber(Gathering::Status::Regen);
    if (hasWorker) ++working[{MapIdOf(place.ID), Actions::WorkerIdAt(place.ID)}];
  }
  for (const auto& [where, amount] : working) {
    Proto_WorkPiggy& record = answer.Piggies.emplace_back();
    record.MapIndex = where.first;
    record.PiggyID = where.second;
    record.Amount = amount;
  }
}

void SendPiggy(ActingPlayer& player, const StartGatheringResourceRequest& request,
               StartGatheringResourceResponse& answer) {
  // Comes before the check, because the rules are checked as of the time set here.
  const std::int64_t time = player.ResolveActionTime(request.Time);
  Require(Actions::CanSendPiggy(request.ID));
  Gathering(player).Start(request.ID, time);
  answer.ID = request.ID;
}

// Shared by both kinds of collecting. The result holds a new rare resource if one follows.
// CollectYield drops it, and CollectRareYield sends an empty record if there is none.
std::optional<Proto_MapResourceInfo> Collect(ActingPlayer& player, std::int64_t id, std::int64_t time) {
  const std::int64_t now = player.ResolveActionTime(time);
  Require(Actions::CanCollectYield(id));
  return Gathering(player).Collect(id, now);
}

void CollectYield(ActingPlayer& player, const CollectGatheredResourceRequest& request,
                  CollectGatheredResourceResponse& answer) {
  Collect(player, request.ID, request.Time);
  answer.ID = request.ID;
}

void CollectRareYield(ActingPlayer& player, const CollectGatheredRareResourceRequest& request,
                      CollectGatheredRareResourceResponse& answer) {
  answer.ID = request.ID;
  answer.NewRareResource = Collect(player, request.ID, request.Time).value_or(Proto_MapResourceInfo());
}

// A price other than Item and Second means the first price, and it alone updates the use count and
// time. The other two return early and leave `uses` as it was.
void PayForFunction(ActingPlayer& player, const FunctionTables::Function& row, FunctionPrice price,
                    Proto_FunctionPriceValue& uses) {
  if (price == FunctionPrice::Item) return player.RemoveItem(row.ItemId, std::max<std::int32_t>(row.ItemCount, 0));
  if (price == FunctionPrice::Second) return player.Pay(row.PriceType02, row.PriceValue02);
  player.Pay(row.PriceType01, row.PriceValue01);
  // Starts from today's uses instead of the stored count, so the count begins again each day:
  // after two uses today it becomes 3, and with the first use of a day it becomes 1.
  uses.PriceUseCount = Acting().GetFunctionUsesToday(row.Id) + 1;
  uses.LastUseTime = static_cast<std::int32_t>(player.Time());
}

// Finds the player's entry for the function or adds an empty one. The reference points into the
// list, so it may become invalid when another entry is added.
Proto_FunctionPriceValue& GetFunctionUses(ActingPlayer& player, std::int32_t functionId) {
  auto& values = player.Record.Functions.Values;
  const auto found = std::ranges::find(values, functionId, &Proto_FunctionPriceValue::FunctionId);
  if (found != values.end()) return *found;
  Proto_FunctionPriceValue& uses = values.emplace_back();
  uses.FunctionId = functionId;
  return uses;
}

// Charges the player for a function and runs it. SendAll sends piggies to the resources in the request, and Whistle
// calls them back. Skips resources where that isn't possible.
void UseFunction(ActingPlayer& player, const FunctionUseRequest& request, FunctionUseResponse& answer) {
  using enum FunctionId;
  const FunctionId function{request.FunctionId};
  const auto row = RequireRow(FunctionRows().GetFunction(request.FunctionId), "no such function");
  const std::int64_t time = player.ResolveActionTime(request.Time);
  const FunctionPrice price{request.PriceType};
  Require(Actions::CanPay(function, price));
  Proto_FunctionPriceValue& uses = GetFunctionUses(player, request.FunctionId);
  PayForFunction(player, *row, price, uses);

  Gathering gathering(player);
  for (const Proto_FunctionValue& value : request.Values) {
    const std::int64_t resourceId = value.Value1;
    // The rule is asked again for each id, so that the piggies sent earlier in this loop count.
    // Functions other than SendAll and Whistle pass through the loop without effect.
    if (function == SendAll && Actions::CanSendPiggy(resourceId)) gathering.Start(resourceId, time);
    if (function != Whistle || !Actions::CanCollectYield(resourceId)) continue;
    if (const auto next = gathering.Collect(resourceId, time)) answer.NewRareResources.push_back(*next);
  }
  if (function == SendAll) player.Count(ActionTypes::PiggyMobilizeUseCount, -1);
  if (function == Whistle) player.Count(ActionTypes::PiggyWhistleUseCount, -1);
  if (row->BuffId > 0) player.AddBuff(row->BuffId, row->Value01);
  answer.FunctionId = request.FunctionId;
  answer.PriceType = request.PriceType;
  answer.Time = request.Time;
  answer.PriceUseCount = uses.PriceUseCount;
  answer.LastUseTime = uses.LastUseTime;
  answer.Values = request.Values;
}

}  // namespace

void AddMapHandlers(PlayerHandlers& handlers) {
  handlers.On<BushUnlockRequest>(ClearBush);
  handlers.On<BushItemBoxRemoveRequest>(OpenBox);
  handlers.On<ModMapCoordinateRequest>(SetCartPosition);
  handlers.On<QueryMapResourceDataRequest>(ListMapObjects);
  handlers.On<QueryMapInformationRequest>(ListBusyResources);
  handlers.On<StartGatheringResourceRequest>(SendPiggy);
  handlers.On<CollectGatheredResourceRequest>(CollectYield);
  handlers.On<CollectGatheredRareResourceRequest>(CollectRareYield);
  handlers.On<FunctionUseRequest>(UseFunction);
}

}  // namespace talvora
