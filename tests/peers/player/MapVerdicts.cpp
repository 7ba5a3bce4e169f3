#include "client/actions/carts/Cargo.hpp"
#include "client/actions/carts/Garage.hpp"
#include "client/actions/carts/Trips.hpp"
#include "client/actions/map/Gathering.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/masterdata/tables/VillageTables.hpp"
#include "client/protocol/messages/gameplay/Battles.hpp"
#include "client/protocol/messages/gameplay/Carts.hpp"
#include "client/protocol/messages/gameplay/Dungeons.hpp"
#include "client/protocol/messages/gameplay/Items.hpp"
#include "client/protocol/messages/gameplay/Units.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"
#include "client/state/GameData.hpp"
#include "client/state/rules/checks/Bushes.hpp"
#include "client/state/rules/checks/Room.hpp"
#include "tests/peers/player/SameVerdictTest.hpp"
#include "tests/support/SampleIds.hpp"

namespace talvora::Actions {

using LoadedType = Cart::LoadedType;

static std::int32_t Chest() { return *ItemRows().GetItemsInGroup(ItemGroupKind::DungeonRewardBox).begin(); }

void SameVerdictTest::ShuffleCarts(PlayerRecord& player) {
  const std::int64_t now = peers.Game().Now();
  player.Garage.Loadeds.clear();
  for (Proto_Cart& cart : player.Garage.Carts) {
    cart.Status = static_cast<std::int8_t>(Perhaps() ? 1 : 2 + Below(2));
    cart.UpgradeCompleteTime = cart.Status == 2 ? now + (Perhaps() ? -1 : 1) * (10 + Below(200)) : 0;
    cart.AutoPlayTime = cart.Status == 3 ? 1000 : 0;
    cart.AutoPlayCompleteTime = cart.Status == 3 ? now + 10 + Below(900) : 0;
    cart.MapIndex = static_cast<std::int16_t>(cart.Status == 3 ? 2 : 1);
    cart.Locked = static_cast<std::int8_t>(Below(2));
    if (Perhaps()) cart.BuildingUID = -1;
    const auto row = CartRows().GetCart(cart.Master_CartId);
    const std::tuple<LoadedType, std::int32_t, std::int32_t> places[]{
        {LoadedType::Piggy, TreeFeller, row->Inventory_Piggy},
        {LoadedType::Unit, sample::Goose, row->Inventory_Worker - row->Inventory_Piggy},
        {LoadedType::Item, Perhaps() ? sample::Timber : Chest(), row->Inventory_Gain}};
    for (const auto& [type, id, count] : places)
      if (count > 0 && Perhaps())
        player.Garage.Loadeds.push_back(With(&Proto_CartLoaded::Game_CartId, cart.CartId, &Proto_CartLoaded::LoadedType,
                                             static_cast<std::int8_t>(type), &Proto_CartLoaded::Master_LoadedId, id,
                                             &Proto_CartLoaded::Amount, Perhaps() ? count : 1 + Below(count)));
  }
  // The next cloud has a reward that needs space in the cart.
  constexpr std::uint16_t HollowCreek = 2002, HollowHeights = 2003;
  std::erase(player.Bushes.Bushes, HollowHeights);
  player.Bushes.Bushes.push_back(HollowCreek);
  player.CoolTimes.CoolTime_Bird1 = Below(2) * now * 1000;
  player.User.DriverSkill_RegenTime = Below(2) * (now + 100) * 1000;
  player.Dungeons.dungeonlist = {With(&Proto_Dungeon::MapId, sample::GriffinCellar, &Proto_Dungeon::Status, 1,
                                      &Proto_Dungeon::RegenTime, now + (Perhaps() ? -1 : 1) * 500)};
}

void SameVerdictTest::TryCarts() {
  const std::int64_t now = Timer::Now();
  const std::int32_t kind = AnyOf(CartRows().GetCartArray())->Id;
  Try<BuyCartRequest>(CanBuyCart(kind), [&](auto& request) { request.MasterCartId = kind; });

  const Cart& cart = *AnyOf(Carts().GetCartArray());
  const auto about = [&](auto& request) {
    if constexpr (requires { request.Cart_GId; })
      request.Cart_GId = cart.Id;
    else
      request.Cart_Gid = cart.Id;
  };
  const auto finish = [&](auto& request) { about(request), request.CompleteTime = now; };
  const std::int32_t lot = AnyOf(Buildings().GetOwnBuildings(BuildingType::Parkinglot))->UniqueId;
  const std::int32_t bird = AnyOf(UnitRows().GetUnitList())->GetId(), map = Below(12);
  Try<SellCartRequest>(CanSellCart(cart), about);
  Try<CartLockRequest>(CanLockCart(cart), about);
  Try<ChangeCartRequest>(CanPark(cart, lot), [&](auto& request) {
    request.NewCartId = cart.Id, request.ParkIndex = static_cast<std::int16_t>(lot);
  });
  Try<UpgradeCartRequest>(CanUpgrade(cart), about);
  if (const std::int64_t gems = GemsForMissing(UpgradeMaterials(cart)); gems > 0)
    Try<UpgradeCartRequest>(CanUpgrade(cart, Missing::BuyForGems),
                            [&](auto& request) { about(request), request.Gem = static_cast<std::int32_t>(gems); });
  Try<UpgradeCartImmediatlyRequest>(CanFinishUpgradeForGems(cart.Id), finish);
  Try<UpgradeCompleteRequest>(CanFinishUpgrade(cart), finish);
  Try<AutoPlayCompleteImmediatelyRequest>(CanEndTripForGems(cart.Id), finish);
  Try<UnitBoardingRequest>(CanSetDriver(cart, bird),
                           [&](auto& request) { about(request), request.UnitId = static_cast<std::int16_t>(bird); });
  // The request replaces the whole crew, while the action adds to it. They only do the same for an empty cart.
  const LoadedType type = Perhaps() ? LoadedType::Unit : LoadedType::Piggy;
  const std::int32_t id = type == LoadedType::Unit ? bird : TreeFeller, count = 1 + Below(6);
  if (cart.TotalUnitCount() + cart.TotalPiggyCount() == 0)
    Try<LoadPassengerRequest>(CanAddCrew(cart, type, id, count), [&](auto& request) {
      about(request);
      request.Passengers = {With(&Proto_CartLoaded::LoadedType, static_cast<std::int8_t>(type),
                                 &Proto_CartLoaded::Master_LoadedId, id, &Proto_CartLoaded::Amount, count)};
    });
  const std::int32_t good = Perhaps() ? Chest() : sample::Timber;
  Try<MoveItemToStorageRequest>(CanUnload(cart.Id, LoadedType::Item, good), [&](auto& request) {
    about(request);
    request.loadeds = {With(&Proto_MoveItem::Type, static_cast<std::int8_t>(LoadedType::Item),
                            &Proto_MoveItem::Master_LoadedId, good, &Proto_MoveItem::Amount, 1)};
  });
  Try<StartAutoPlayRequest>(CanStartTrip(cart, map),
                            [&](auto& request) { about(request), request.mapIndex = map, request.StartTime = now; });
  Try(CanEnterMap(map), With(&QueryMapResourceDataRequest::mapIndex, map));
  const std::int32_t dungeon = AnyOf(DungeonRows().GetDungeonList())->GetId();
  Try<DungeonEnterRequest>(CanEnterDungeon(cart.Id, dungeon),
                           [&](auto& request) { request.CartId = cart.Id, request.MapId = dungeon; });
  Try<DungeonRegenRequest>(CanReopenDungeon(dungeon),
                           [&](auto& request) { request.MapIndex = dungeon, request.CurrentTime = now; });
}

void SameVerdictTest::TryMap() {
  using Group = BattlefieldState::MapObjectMonsterGroup;
  const std::int64_t now = Timer::Now();
  const std::int16_t cartId = AnyOf(Carts().GetCartArray())->Id;
  const auto layout = MapRows().GetMapObjectComposition(sample::MossyHollow);
  const std::int64_t tree = AnyOf(layout->GetResourceUniqudIdHashSet(MapResourceSort::Wood));
  const auto [camp, kind] = AnyOf(layout->GetMonsterGroupDictionary());
  Proto_BattleField field;
  Change(self_, [&, campId = camp, campKind = kind](PlayerRecord& player) {
    player.User.CartId = cartId;
    player.User.DriverSkill_StartTime = now * 1000;  // or the server wouldn't accept a victory
    for (const std::int64_t id : {tree, campId}) {
      Proto_MapResourceInfo& info = player.MapObjects.MapResources[id];
      info.Status = Below(4);
      info.PiggyLevel = 1;
      info.StartTime = now - 100;
      info.EndTime = now + (info.Status == 2 || Below(2) == 0 ? -50 : 50);
    }
    field.ID = campId, field.GroupId = campKind;
    field.StarCount = 1 + Below(3), field.Rate = Below(100), field.RandomGold = Below(50);
    player.Battles.BattleFields[campId] = field;
  });
  Carts().SetCart(cartId);
  GameData::Instance().InitMapObject();
  Resources().AddMapObjectResource(sample::MossyHollow, MapResourceSort::Wood, tree, Resource::State::Ready);
  const auto map = GameOf(self_).Await(FetchMapObjects(sample::MossyHollow));
  for (const auto& [id, info] : map->MapResources) {
    if (id != camp) continue;
    Group& group = Battlefield().AddMapObjectMonsterGroup(camp, kind, static_cast<std::uint32_t>(info.Level),
                                                          Group::State{info.Status});
    EXPECT_TRUE(group.SetBattleResult(field.StarCount, field.Rate, field.RandomGold));
  }

  const auto at = [now](std::int64_t id) { return [=](auto& request) { request.ID = id, request.Time = now; }; };
  Try<StartGatheringResourceRequest>(CanSendPiggy(tree), at(tree));
  Try<CollectGatheredResourceRequest>(CanCollectYield(tree), at(tree));
  const FunctionId function{1 + Below(2)};
  const FunctionPrice price{Below(3)};
  Try<FunctionUseRequest>(CanPay(function, price), [&](auto& request) {
    request.FunctionId = static_cast<std::int32_t>(function), request.PriceType = static_cast<std::int32_t>(price);
    request.Time = static_cast<std::int32_t>(now);
  });
  const std::int32_t cloud = AnyOf(VillageRows().GetBushDatas(sample::MossyHollow))->BushId;
  Try<BushUnlockRequest>(CanClearCloud(cloud),
                         [&](auto& request) { request.BushId = static_cast<std::uint16_t>(cloud); });

  const std::int32_t bird =
      AnyOf(UnitRows().GetUnitList(), [](const auto& each) { return CanSendBird(each->GetId()); })->GetId();
  Try<StartBattleRequest>(CanStartBattle(camp), at(camp));
  Try<DeployUnitIntoBattleRequest>(CanDeploy(camp, bird), [&, id = camp](auto& request) {
    request.ID = id, request.UpdateTime = now * 1000;
    request.Units.emplace_back().UnitId = bird;
  });
  Try<UseDriverSkillRequest>(CanUseDriverSkill(bird),
                             [&](auto& request) { request.UnitId = bird, request.StartTime = now; });
  Try<RegisterBattleEndTimeRequest>(CanWinBattle(camp),
                                    [&, id = camp](auto& request) { request.ID = id, request.EndTime = now; });
  Try<EndBattleRequest>(CanCollectSpoils(camp), at(camp));
  // Only the server knows a chest's contents, but client and server must agree on whether they fit.
  const auto open = With(&OpenDungeonDropBoxRequest::cartId, cartId, &OpenDungeonDropBoxRequest::itemId, Chest());
  const MessagePtr opened = peers.Game().DryRun(self_, open);
  const Rewards content(XDR::As<OpenDungeonDropBoxResponse>(*opened)->rewards);
  Try(AllOf({CanOpenChest(cartId, Chest()), HasRoomFor(content)}), open);
}

// The battle in a dungeon starts as soon as the player enters.
void SameVerdictTest::TryDungeon() {
  using Group = BattlefieldState::MapObjectMonsterGroup;
  const std::int64_t now = Timer::Now();
  const auto [id, kind] = AnyOf(MapRows().GetMapObjectComposition(sample::GriffinCellar)->GetMonsterGroupDictionary());
  const Group::State state{Below(2)};  // idle, or in battle
  Change(self_, [&](PlayerRecord& player) {
    player.MapObjects.MapResources[id] =
        With(&Proto_MapResourceInfo::ID, id, &Proto_MapResourceInfo::Status, static_cast<std::int32_t>(state),
             &Proto_MapResourceInfo::Level, player.User.Level, &Proto_MapResourceInfo::StartTime, now - 100);
    player.Battles.BattleFields[id].ID = id;
  });
  Battlefield().AddMapObjectMonsterGroup(id, kind, static_cast<std::uint32_t>(Self().Level()), state);

  const auto at = [&](auto& request) { request.Id = id, request.Time = static_cast<std::int32_t>(now); };
  const std::int32_t bird =
      AnyOf(UnitRows().GetUnitList(), [](const auto& each) { return CanSendBird(each->GetId()); })->GetId();
  Try<StartDungeonBattleRequest>(CanStartBattle(id), at);
  Try<DeployUnitIntoDungeonBattleRequest>(CanDeploy(id, bird), [&](auto& request) {
    request.Id = id, request.UpdateTime = now * 1000;
    request.Units.emplace_back().UnitId = bird;
  });
  Try<EndDungeonBattleRequest>(CanWinBattle(id), at);
}

}  // namespace talvora::Actions
