// A random player tries each action with whatever he has, in states that nobody has thought of. What his game allows
// the server grants, and what it turns down the server refuses.
#include "client/actions/carts/Cargo.hpp"
#include "client/actions/carts/Trips.hpp"
#include "client/actions/map/Gathering.hpp"
#include "client/actions/quests/Quests.hpp"
#include "client/actions/social/Mail.hpp"
#include "client/actions/trade/Market.hpp"
#include "client/actions/trade/Stand.hpp"
#include "client/actions/village/Birds.hpp"
#include "client/actions/village/Bushes.hpp"
#include "client/actions/village/Factories.hpp"
#include "client/actions/village/Piggies.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/masterdata/tables/VillageTables.hpp"
#include "client/protocol/Fields.hpp"
#include "client/protocol/Registry.hpp"
#include "client/protocol/messages/events/Quests.hpp"
#include "client/protocol/messages/gameplay/Battles.hpp"
#include "client/protocol/messages/gameplay/Buildings.hpp"
#include "client/protocol/messages/gameplay/Carts.hpp"
#include "client/protocol/messages/gameplay/Dungeons.hpp"
#include "client/protocol/messages/gameplay/Gamble.hpp"
#include "client/protocol/messages/gameplay/Items.hpp"
#include "client/protocol/messages/gameplay/Market.hpp"
#include "client/protocol/messages/gameplay/Piggies.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/protocol/messages/gameplay/Shop.hpp"
#include "client/protocol/messages/gameplay/Stands.hpp"
#include "client/protocol/messages/gameplay/Units.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"
#include "client/scripts/EventList.hpp"
#include "client/scripts/EventNames.hpp"
#include "client/state/GameData.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/trade/MarketManager.hpp"
#include "client/state/village/BushState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "peers/player/Mailbox.hpp"
#include "peers/player/Stand.hpp"
#include "tests/peers/player/PlayerServerTest.hpp"
#include "tests/support/SampleIds.hpp"

namespace talvora {
namespace {

using namespace Actions;
using LoadedType = Cart::LoadedType;

constexpr std::int32_t TreeFeller = 11;

class SameVerdictTest : public PlayerServerTest, public ::testing::WithParamInterface<const char*> {
 protected:
  static PeerSettings AtNoon() {
    PeerSettings settings = Settings();
    settings.Clock = std::make_shared<SetClock>(WallClock::Time(std::chrono::seconds(1'767'754'800)));
    return settings;
  }
  SameVerdictTest() : PlayerServerTest(AtNoon()) { peers.PrepareNextPlayer(std::string("like ") + GetParam()); }

  std::int32_t Below(std::int64_t count) { return static_cast<std::int32_t>(dice_.range(std::int64_t{0}, count)); }
  template <class List>
  auto AnyOf(const List& list) {
    return *std::next(list.begin(), Below(std::distance(list.begin(), list.end())));
  }
  template <class Table>
  std::int32_t AnyKey(const Table& table) {
    return std::next(table.begin(), Below(std::distance(table.begin(), table.end())))->first;
  }

  // Richer or poorer, in another level, with work of every kind under way or over.
  void Shuffle(PlayerRecord& player) {
    const std::int64_t now = peers.Game().Now();
    const auto soon = [&] { return now + (Below(2) == 0 ? -1 : 1) * (10 + Below(200)); };
    player.User.Level = 1 + Below(30);
    player.User.Gem = Below(2) * 100'000;  // prices in gems go by the second
    player.User.BottleExp = Below(2) * Below(300);
    player.User.Gold = Below(2) * Below(20'000);
    for (auto* items : {&player.Inventory.MaterialList, &player.Inventory.ProductList})
      for (Proto_UserInventoryItem& item : *items) item.Amount = Below(2) * Below(25);
    for (Proto_Unit& bird : player.Units.UnitList) bird.Amount = Below(6);
    for (auto* piggies : {&player.Piggies.BabyList, &player.Piggies.CollectList, &player.Piggies.MakeList})
      for (Proto_Piggy& piggy : *piggies) piggy.Amount = static_cast<std::int16_t>(Below(4));
    for (Proto_Building& building : player.Village.BuildingList) {
      if (building.Status != 0 || Below(4) > 0) continue;
      building.Status = static_cast<std::uint8_t>(1 + Below(2));  // built or upgraded
      building.Variable = static_cast<std::int32_t>(soon());
    }
    for (Proto_Cart& cart : player.Garage.Carts) {
      cart.Status = static_cast<std::int8_t>(1 + Below(3));
      cart.UpgradeCompleteTime = cart.Status == 2 ? soon() : 0;
      cart.AutoPlayTime = cart.Status == 3 ? 1000 : 0;
      cart.AutoPlayCompleteTime = cart.Status == 3 ? now + 10 + Below(900) : 0;
      cart.MapIndex = static_cast<std::int16_t>(cart.Status == 3 ? 2 : 1);
      cart.Locked = static_cast<std::int8_t>(Below(2));
      LoadAnything(player, cart.CartId);
    }
    player.Village.BushItemBoxList.emplace_back().UID = 900;
    player.Village.BushItemBoxList.back().BushItemBoxId = static_cast<std::uint16_t>(AnyBox());
    player.CoolTimes.CoolTime_Bird1 = Below(2) * now * 1000;
    player.User.DriverSkill_RegenTime = Below(2) * (now + 100) * 1000;
    player.User.GambleRemainCount = Below(2);
    player.User.GambleLastChargeTime = now;
    player.Market.MarketId = Below(2);
    player.Market.MarketTodayCount = Below(3);
    player.Market.MarketTime = static_cast<std::int32_t>(now - 10);
  }
  void LoadAnything(PlayerRecord& player, std::int16_t cartId) {
    auto& cargo = player.Garage.Loadeds;
    std::erase_if(cargo, [cartId](const Proto_CartLoaded& each) { return each.Game_CartId == cartId; });
    const std::tuple<LoadedType, std::int32_t, std::int32_t> goods[]{{LoadedType::Piggy, TreeFeller, 3},
                                                                     {LoadedType::Unit, sample::Goose, 5},
                                                                     {LoadedType::Item, sample::Timber, 20},
                                                                     {LoadedType::Item, Chest(), 2}};
    for (const auto& [type, id, most] : goods) {
      Proto_CartLoaded& loaded = cargo.emplace_back();
      loaded.Game_CartId = cartId;
      loaded.LoadedType = static_cast<std::int8_t>(type);
      loaded.Master_LoadedId = static_cast<std::int16_t>(id);
      loaded.Amount = static_cast<std::int16_t>(1 + Below(most));
      if (Below(3) == 0) cargo.pop_back();
    }
  }
  static std::int32_t Chest() {
    const auto items = ItemRows().GetItemsInLevelRange(0, 1'000'000);
    return *std::ranges::find_if(items, IsChest);
  }
  std::int32_t AnyBox() {
    std::vector<std::int32_t> boxes;
    for (const auto& bush : VillageRows().GetBushDatas(MapRows().GetMapMyVillageId()))
      for (const auto* reward : bush->RewardItems.GetRewardTypeItems(RewardType::BushItemBox))
        boxes.push_back(reward->RewardId);
    return AnyOf(boxes);
  }

  template <class Request, class Fill>
  void Try(const Verdict& verdict, Fill fill) {
    Request request;
    fill(request);
    Bytes before;
    Change([&](PlayerRecord& player) { before = player.Save(); });
    const std::int32_t code = peers.Game().Ask(Member, request);
    EXPECT_EQ(bool(verdict), code == 0) << XDR::ToText(request) << "\nthe client's reason is "
                                        << static_cast<int>(verdict.Why) << ", the server's code " << code;
    ++tries_[verdict ? 1 : 0];
    peers.Game().As(Member, [&](Session& session) {
      session.State<PlayerRecord>() = {};
      session.State<PlayerRecord>().Load(before);
      session.State<Stand>().Data = {};
    });
  }

  void TryBuildings();
  void TryCamps();
  void TryCarts();
  void TryTrade();
  void TryMap();
  void TryQuestsAndMail();

  Random dice_{7};
  std::int32_t tries_[2]{};
};

void SameVerdictTest::TryBuildings() {
  const auto now = static_cast<std::int32_t>(Timer::Now());
  const auto building = AnyOf(Buildings().GetOwnBuildings());
  const auto about = [&](auto& request) { request.UID = static_cast<std::uint16_t>(building->UniqueId); };
  const auto at = [](const Spot& spot) {
    return [=](auto& request) {
      request.X = static_cast<std::int8_t>(spot.X), request.Y = static_cast<std::int8_t>(spot.Y);
      request.Rotate = static_cast<std::uint8_t>(spot.Angle);
    };
  };
  const auto finish = [&](auto& request) { about(request), request.CompleteTime = now; };

  const Spot spot{Below(36) - 42, Below(26) - 22, Building::Rotate{Below(4)}};
  const std::int32_t kind = AnyKey(BuildingRows().BuildingDatas());
  Try<BuildingPurchaseRequest>(CanBuyBuilding(kind, spot), [&](auto& request) {
    request.BuildingId = static_cast<std::uint16_t>(kind), request.StartTime = now;
    at(spot)(request);
  });
  Try<BuildingMoveRequest>(CanMoveBuilding(building->UniqueId, spot),
                           [&](auto& request) { about(request), at(spot)(request); });
  Try<BuildingSetUpRequest>(CanSetUpBuilding(building->UniqueId, spot),
                            [&](auto& request) { about(request), at(spot)(request); });
  Try<BuildingRemoveRequest>(CanPutAway(*building), about);
  Try<BuildingEnableRequest>(CanEnable(*building), about);
  Try<BuildingSlotAddRequest>(CanAddSlot(*building), about);
  Try<BuildingSetUpCompleteRequest>(CanFinishBuilding(building->UniqueId, BuildingWork::Construction), finish);
  Try<BuildingUpgradeCompleteRequest>(CanFinishBuilding(building->UniqueId, BuildingWork::Upgrade), finish);
  for (const Missing missing : {Missing::Refuse, Missing::BuyForGems}) {
    const std::int64_t gems = missing == Missing::Refuse ? 0 : GemsForMissing(UpgradeMaterials(*building));
    if (missing == Missing::BuyForGems && gems == 0) continue;
    Try<BuildingUpgradeRequest>(CanUpgrade(*building, missing), [&](auto& request) {
      about(request), request.Gem = static_cast<std::int32_t>(gems), request.StartTime = now;
    });
  }
  Try<ShootStarRequest>(CanShootStar(), [](auto&) {});

  const std::int32_t item = AnyOf(ItemRows().GetItemsInLevelRange(0, 1'000'000));
  Try<ItemMakeRequest>(CanMake(*building, item), [&](auto& request) {
    request.BuildingUID = static_cast<std::uint16_t>(building->UniqueId), request.ItemId = item;
    request.StartTime = now;
  });
  const auto inFactory = [&](auto& request) { request.BuildingUID = static_cast<std::uint16_t>(building->UniqueId); };
  Try<ItemCompleteRemoveRequest>(CanCollectItems(*building), inFactory);
  Try<ItemMakeCompleteGemRequest>(CanFinishMaking(building->UniqueId),
                                  [&](auto& request) { inFactory(request), request.CompleteTime = now; });
  const std::int32_t box = 900;  // of a shuffled player
  Try<BushItemBoxRemoveRequest>(CanOpenBox(box), [&](auto& request) { request.UID = box; });
  const std::int32_t bush = AnyOf(VillageRows().GetBushDatas(MapRows().GetMapMyVillageId()))->BushId;
  Try<BushUnlockRequest>(CanClearBush(bush), [&](auto& request) { request.BushId = static_cast<std::uint16_t>(bush); });
}

void SameVerdictTest::TryCamps() {
  const auto now = static_cast<std::int32_t>(Timer::Now());
  const std::int32_t bird = AnyOf(UnitRows().GetUnitList())->GetId();
  Try<UnitMakeAddRequest>(CanOrderBirds(bird),
                          [&](auto& request) { request.UnitMake.UnitId = bird, request.UnitMake.StartTime = now; });
  Try<UnitMakeCompleteGemRequest>(CanFinishOrder(), [&](auto& request) { request.CompleteTime = now; });
  Try<UnitCompleteRemoveRequest>(CanCollectBirds(), [](auto&) {});
  Try<UnitUpgradeRequest>(CanRaiseBird(bird), [&](auto& request) { request.UnitId = bird; });
  Try<UnitSkillUpgradeRequest>(CanRaiseSkill(bird), [&](auto& request) { request.UnitId = bird; });

  const std::int32_t piggy = AnyKey(Piggies().GetPiggyCounts()), food = AnyKey(Piggies().GetPiggyCounts());
  const PiggyType trade{Below(5)};
  Try<PiggyGrowUpRequest>(CanGrowPiggy(trade, piggy), [&](auto& request) {
    request.PiggyId = piggy, request.Type = static_cast<std::uint8_t>(trade), request.StartTime = now;
  });
  Try<PiggyLevelUpRequest>(CanFeedPiggy(piggy, food),
                           [&](auto& request) { request.PiggyId = piggy, request.MaterialId = food; });
  const std::int32_t count = 1 + Below(4);
  Try<PiggySellRequest>(CanSellPiggies({{piggy, count}}), [&](auto& request) {
    Proto_PiggySellInfo& sale = request.Piggies.emplace_back();
    sale.PiggyId = piggy, sale.Amount = static_cast<std::int16_t>(count);
  });
  for (const std::int32_t growId : Piggies().GetPiggyGrowUpIdList())
    Try<PiggyGrowUpCompleteRequest>(CanFinishGrowth(growId),
                                    [&](auto& request) { request.Id = growId, request.CompleteTime = now; });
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
  const std::int32_t lot = AnyOf(Buildings().GetOwnBuildings())->UniqueId;
  const std::int32_t bird = AnyOf(UnitRows().GetUnitList())->GetId(), map = Below(12);
  Try<SellCartRequest>(CanSellCart(cart), about);
  Try<CartLockRequest>(CanLockCart(cart), about);
  Try<ChangeCartRequest>(CanPark(cart, lot), [&](auto& request) {
    request.NewCartId = cart.Id, request.ParkIndex = static_cast<std::int16_t>(lot);
  });
  Try<UpgradeCartRequest>(CanUpgrade(cart), about);
  Try<UpgradeCartImmediatlyRequest>(CanHurryUpgrade(cart.Id), finish);
  Try<UpgradeCompleteRequest>(CanFinishUpgrade(cart), finish);
  Try<AutoPlayCompleteImmediatelyRequest>(CanCallBack(cart.Id), finish);
  Try<UnitBoardingRequest>(CanSetDriver(cart, bird),
                           [&](auto& request) { about(request), request.UnitId = static_cast<std::int16_t>(bird); });
  Try<StartAutoPlayRequest>(CanStartTrip(cart, map),
                            [&](auto& request) { about(request), request.mapIndex = map, request.StartTime = now; });
  const std::int32_t dungeon = AnyOf(DungeonRows().GetDungeonList())->GetId();
  Try<DungeonEnterRequest>(CanEnterDungeon(cart.Id, dungeon),
                           [&](auto& request) { request.CartId = cart.Id, request.MapId = dungeon; });
  Try<DungeonRegenRequest>(CanReopenDungeon(dungeon),
                           [&](auto& request) { request.MapIndex = dungeon, request.CurrentTime = now; });
}

void SameVerdictTest::TryTrade() {
  const std::int32_t entry = 201 + Below(110);  // below them is what costs money
  if (const auto row = MarketRows().GetShopItem(entry); !row || !row->IsInAppProduct)
    Try<ShopPurchaseRequest>(CanBuyInShop(entry), [&](auto& request) { request.Id = entry; });
  Try<ProcessGambleByGemRequest>(CanBuyGamble(), [](auto&) {});
  Try<ChallengeGambleRequest>(CanStartGamble(), [](auto&) {});
  Try<MarketCreateRequest>(
      CanOpenMarket(), [](auto& request) { request.ItemId = MarketManager::Instance().GetMarketOpenRequiredItemId(); });
  Try<ExpandSlotRequest>(CanAddStandSlot(), [](auto&) {});
  const auto good = ItemRows().GetItem(AnyOf(ItemRows().GetItemsInLevelRange(0, 1'000'000)));
  const StandOffer offer{Below(8), good->GetId(), 1 + Below(3), 2 * good->GetStandPriceMax()};
  Try<RegisterGoodsRequest>(CanOffer(offer), [&](auto& request) {
    request.SlotId = static_cast<std::int8_t>(offer.SlotId), request.ItemId = static_cast<std::int16_t>(offer.ItemId);
    request.Amount = static_cast<std::int16_t>(offer.Amount), request.Price = offer.Price;
  });
}

// Out with a cart, at a tree and at a camp of monsters in any stage.
void SameVerdictTest::TryMap() {
  using Group = BattlefieldState::MapObjectMonsterGroup;
  const std::int64_t now = Timer::Now();
  const std::int16_t cartId = AnyOf(Carts().GetCartArray())->Id;
  const auto layout = MapRows().GetMapObjectComposition(sample::MossyHollow);
  const std::int64_t tree = AnyOf(layout->GetResourceUniqudIdHashSet(MapResourceSort::Wood));
  const auto [camp, kind] = AnyOf(layout->GetMonsterGroupDictionary());
  Proto_BattleField field;
  Change([&, campId = camp, campKind = kind](PlayerRecord& player) {
    player.User.CartId = cartId;
    player.User.DriverSkill_StartTime = now * 1000;  // so that a victory is believed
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
  const auto map = client.Await(LookAtMap(sample::MossyHollow));
  for (const auto& [id, info] : map->MapResources) {
    if (id != camp) continue;
    Group& group = Battlefield().AddMapObjectMonsterGroup(camp, kind, static_cast<std::uint32_t>(info.Level),
                                                          Group::State{info.Status});
    EXPECT_TRUE(group.SetBattleResult(field.StarCount, field.Rate, field.RandomGold));
  }

  const auto at = [now](std::int64_t id) { return [=](auto& request) { request.ID = id, request.Time = now; }; };
  Try<StartGatheringResourceRequest>(CanSendPiggy(tree), at(tree));
  Try<CollectGatheredResourceRequest>(CanTakeYield(tree), at(tree));
  const FunctionId function{1 + Below(2)};
  const FunctionPrice price{Below(3)};
  Try<FunctionUseRequest>(CanPay(function, price), [&](auto& request) {
    request.FunctionId = static_cast<std::int32_t>(function), request.PriceType = static_cast<std::int32_t>(price);
    request.Time = static_cast<std::int32_t>(now);
  });
  const std::int32_t cloud = AnyOf(VillageRows().GetBushDatas(sample::MossyHollow))->BushId;
  Try<BushUnlockRequest>(CanClearCloud(cloud),
                         [&](auto& request) { request.BushId = static_cast<std::uint16_t>(cloud); });

  const std::int32_t bird = AnyOf(UnitRows().GetUnitList())->GetId();
  Try<StartBattleRequest>(CanStartBattle(camp), at(camp));
  Try<DeployUnitIntoBattleRequest>(CanDeploy(camp, bird), [&, id = camp](auto& request) {
    request.ID = id, request.UpdateTime = now * 1000;
    request.Units.emplace_back().UnitId = bird;
  });
  Try<UseDriverSkillRequest>(CanUseDriverSkill(bird),
                             [&](auto& request) { request.UnitId = bird, request.StartTime = now; });
  Try<RegisterBattleEndTimeRequest>(CanWinBattle(camp),
                                    [&, id = camp](auto& request) { request.ID = id, request.EndTime = now; });
  Try<EndBattleRequest>(CanCollectBattle(camp), at(camp));
  // What is in it may still have no room.
  if (const Verdict verdict = CanOpenChest(cartId, Chest()); !verdict)
    Try<OpenDungeonDropBoxRequest>(verdict, [&](auto& request) { request.cartId = cartId, request.itemId = Chest(); });
}

void SameVerdictTest::TryQuestsAndMail() {
  const std::int32_t serial = AnyOf(Quests().GetGameEvents().All())->Serial;
  Try<GameEventSystem::AcceptQuestRequest>(
      CanAcceptQuest(serial), [&](auto& request) { request.EventSerial = serial, request.Slot = FirstWorldSlot; });
  Try<GameEventSystem::PurchaseQuestRegenRequest>(CanBuyBackQuest(serial),
                                                  [&](auto& request) { request.EventSerial = serial; });

  const Rewards::Reward gift =
      AnyOf(std::vector<Rewards::Reward>{{RewardType::Gold, 0, 5},
                                         {RewardType::Item, sample::Timber, 1 + Below(150)},
                                         {RewardType::Unit, sample::Goose, 1 + Below(50)},
                                         {RewardType::Piggy, TreeFeller, 1 + Below(50)},
                                         {RewardType::Cart, AnyOf(CartRows().GetCartArray())->Id, 1}});
  peers.Game().As(Member, [&](Session& session) {
    session.State<Mailbox>() = {};
    session.State<Mailbox>().Deliver(Mailbox::Kind::Gift, gift, session.Now);
  });
  Try<MailReceiveRequest>(CanTakeMail(gift), [](auto& request) { request.MailId = 1; });
}

TEST_P(SameVerdictTest, IsGivenAtBothEndsForEachAction) {
  constexpr int States = 2, Rounds = 5;
  client.Ask(UserDataRequest());
  for (int state = 0; state < States; ++state) {
    if (state > 0) Change([this](PlayerRecord& player) { Shuffle(player); });
    EnterGame();
    for (int round = 0; round < Rounds; ++round) {
      Timer::SyncWithServer(static_cast<std::uint64_t>(peers.Game().Now() + 1));
      TryBuildings();
      TryCamps();
      TryCarts();
      TryTrade();
      TryQuestsAndMail();
      TryMap();
    }
  }
  EXPECT_GT(tries_[1], 20) << "he must be able to do something, too";
}

INSTANTIATE_TEST_SUITE_P(Prepared, SameVerdictTest, ::testing::Values("new", "settled", "grown", "gatherer", "roamer"));

}  // namespace
}  // namespace talvora
