#include "client/masterdata/MasterData.hpp"
#include "client/protocol/messages/gameplay/Stands.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"
#include "client/state/GameData.hpp"
#include "client/state/GameDataManager.hpp"
#include "tests/peers/player/ScriptedPlayer.hpp"
#include "tests/support/SampleIds.hpp"

// What the scripted player does outside his village: he gathers on a map, and trades at his stand.
namespace talvora {
namespace {

using namespace sample;
using ActionTypes = GameEventSystem::ActionTypes;
using Resource = GameData::MapObjectResource;

template <class Request>
Request NowAt(const Resource& place) {
  Request request;
  request.ID = place.GetUniqueId();
  request.Time = static_cast<std::int64_t>(Timer::GetUnixTime());
  return request;
}

}  // namespace

bool ScriptedPlayer::EnterMap(GameClient& client) {
  const std::int16_t cartId = Data().GetCartArray().at(0)->Id;
  Data().SetCart(cartId);
  GameDataManager::Instance().RequestCartPositionUpdate(MossyHollow, cartId, Vec3{1, 0, 2}, true);
  QueryMapResourceDataRequest query;
  query.mapIndex = MossyHollow;
  const auto map = AskOrStop(client, query);
  if (!map) return false;
  Data().IncreaseActionCount(ActionTypes::WorldVisitCheck_WorldID, MossyHollow, 1);

  Data().InitMapObject();
  const auto layout = MasterData::Instance().GetMapObjectComposition(MossyHollow);
  for (const std::int64_t id : layout->GetResourceUniqudIdHashSet(MapResourceSort::Wood)) {
    Resource& tree = Data().AddMapObjectResource(MossyHollow, MapResourceSort::Wood, id, Resource::State::Ready);
    const Proto_MapResourceInfo* info = map->MapResources.Find(id);
    if (!info) continue;
    const Rewards::Reward find(info->RewardInfo);
    if (info->Rare) tree.SetRare(info->RareUnLockTime, find.RewardType, find.RewardId, find.RewardCount);
    tree.SetWorkInfo(Resource::State{info->Status}, info->StartTime, info->EndTime, info->PiggyLevel);
  }
  return true;
}

bool ScriptedPlayer::SendPiggy(Resource& place) {
  auto& cart = *Data().GetCart();
  const std::int32_t piggy = place.GetWorkingPiggyId();
  if (place.GetState() != Resource::State::Ready || cart.GetLoadedPiggyCount(piggy) < 1) return false;
  const auto request = NowAt<StartGatheringResourceRequest>(place);
  cart.RemoveLoadedPiggys(piggy, 1);
  Data().GetMapPiggyInfoManager().IncreaseMapWorkingPiggyCount(place.GetMapId(), piggy, 1);
  place.Collect(static_cast<std::uint64_t>(request.Time));
  NetworkManager::Instance().AppendLazyRequest(request);
  return true;
}

bool ScriptedPlayer::TakeYield(GameClient& client, Resource& place) {
  auto& cart = *Data().GetCart();
  const std::int64_t gains =
      place.GetGatherItemCount() + place.GetRareGatherItemCount() + place.GetRareGatherBabyPiggyCount();
  if (place.GetState() != Resource::State::Complete || place.GetRemainTime() > 0) return false;
  if (cart.GetEmptySpaceForItemAndBabyPiggy() < gains) return false;

  const bool findsRare = place.IsRare() && place.GetStateStartTime() >= place.GetRareApplyTime();
  if (!findsRare) NetworkManager::Instance().AppendLazyRequest(NowAt<CollectGatheredResourceRequest>(place));
  if (findsRare && !AskOrStop(client, NowAt<CollectGatheredRareResourceRequest>(place))) return false;
  place.Complete();
  place.GatherItem(findsRare, {});
  place.GatherExp(findsRare, {});
  cart.AddLoadedPiggys(place.GetWorkingPiggyId(), 1);
  Data().GetMapPiggyInfoManager().DecreaseMapWorkingPiggyCount(place.GetMapId(), place.GetWorkingPiggyId(), 1);
  Data().IncreaseActionCount(ActionTypes::COLLECT, place.GetGatherItemId(), 1);
  if (!findsRare) return true;
  place.GatherRareItem();
  place.ResetRare();
  Data().IncreaseActionCount(ActionTypes::RandomBoxCount_FromWorld, -1, 1);
  return true;
}

bool ScriptedPlayer::Gather(GameClient& client) {
  if (!EnterMap(client)) return false;
  const auto& places = Data().GetMapObjectResourceDictionary();
  return std::ranges::any_of(places, [&](const auto& each) { return TakeYield(client, *each.second); }) ||
         (client.lastError.first == Error::None &&
          std::ranges::any_of(places, [](const auto& each) { return SendPiggy(*each.second); }));
}

bool ScriptedPlayer::TradeAtStand(GameClient& client) {
  GetStandInfoRequest look;
  look.userId = Data().PlayerData().MemberId;
  const auto stand = AskOrStop(client, look);
  if (!stand) return false;
  Data().SetStandSlots(stand->Slots);
  auto& items = Data().GetItemManager();
  const GameData::StandSlot& slot = *Data().GetStandSlot(0);

  if (slot.Status == GameData::StandSlot::SlotStatus::Register) {
    const std::int32_t fee = MasterData::Instance().GetStand()->SellCancelPrice;
    if (items.GetItemInventoryEmptySpace(Timber) < slot.Amount || Data().PlayerData().Gem() < fee) return false;
    if (!AskOrStop(client, CancelGoodsRequest())) return false;
    items.AddItem(Timber, slot.Amount, 0, true);
    Data().PlayerData().DecreaseGoods(Currency::Gem, fee);
    return true;
  }
  RegisterGoodsRequest offer;
  offer.ItemId = Timber;
  offer.Amount = 3;
  offer.Price = 30;
  if (items.GetItemCount(Timber) < offer.Amount || !AskOrStop(client, offer)) return false;
  items.RemoveItem(Timber, offer.Amount);
  return true;
}

std::map<std::string, std::int64_t> ScriptedPlayer::DescribeMap() {
  std::map<std::string, std::int64_t> facts;
  const auto* trees = Data().GetMapResourceInfoManager().GetMapResources(MossyHollow, MapResourceSort::Wood);
  if (!trees) return facts;
  // Whether a work has ended, or a tree is back, depends on the moment of looking.
  for (const auto& [id, tree] : *trees)
    if (tree.Status != Resource::State::Regen) facts["work at " + std::to_string(id)] = tree.EndTime;
  constexpr std::int32_t Woodcutter = 11;
  if (const std::int32_t count = Data().GetMapPiggyInfoManager().GetMapWorkingPiggyCount(MossyHollow, Woodcutter))
    facts["woodcutters at work"] = count;
  return facts;
}

}  // namespace talvora
