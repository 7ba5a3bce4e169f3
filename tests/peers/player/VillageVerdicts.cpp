#include "client/actions/village/Birds.hpp"
#include "client/actions/village/Buildings.hpp"
#include "client/actions/village/Bushes.hpp"
#include "client/actions/village/Factories.hpp"
#include "client/actions/village/Piggies.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/masterdata/tables/VillageTables.hpp"
#include "client/protocol/messages/gameplay/Buildings.hpp"
#include "client/protocol/messages/gameplay/Items.hpp"
#include "client/protocol/messages/gameplay/Piggies.hpp"
#include "client/protocol/messages/gameplay/Units.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"
#include "client/state/village/PiggyState.hpp"
#include "tests/peers/player/SameVerdictTest.hpp"
#include "tests/support/SampleIds.hpp"

namespace talvora::Actions {

constexpr std::uint16_t Box = 900;

// Randomly changes the player's goods and level, and adds running and finished jobs of each kind.
void SameVerdictTest::ShuffleVillage(PlayerRecord& player) {
  const auto now = static_cast<std::int32_t>(peers.Game().Now());
  const auto soon = [&] { return now + (Perhaps() ? -1 : 1) * (10 + Below(200)); };
  player.User.Level = 1 + Below(30);
  // Prices in gems depend on the second, so the player has plenty or none. During the tutorial, the server charges
  // none.
  player.User.Gem = player.User.EventStart == 0 || Perhaps() ? 100'000 : 0;
  player.User.BottleExp = Below(2) * 10'000;
  player.User.Gold = Below(3) * 20'000;
  for (auto* items : {&player.Inventory.MaterialList, &player.Inventory.ProductList})
    for (Proto_UserInventoryItem& item : *items) item.Amount = Below(4) == 0 ? Below(140) : 0;
  for (Proto_Unit& bird : player.Units.UnitList) bird.Amount = Below(6);
  for (auto* piggies : {&player.Piggies.BabyList, &player.Piggies.CollectList, &player.Piggies.MakeList})
    for (Proto_Piggy& piggy : *piggies) piggy.Amount = static_cast<std::int16_t>(Below(4));
  player.Piggies.GrowUpList = {With(&Proto_PiggyGrowUp::Id, 1, &Proto_PiggyGrowUp::PiggyId, BabyPiggyId,
                                    &Proto_PiggyGrowUp::Type, 3, &Proto_PiggyGrowUp::CompleteTime, soon())};

  player.ItemMaking = {};
  for (Proto_Building& building : player.Village.BuildingList) {
    const auto row = BuildingRows().GetBuildingData(building.BuildingId);
    if (row->Type == BuildingType::Factory) {
      const std::int32_t product = ItemRows().GetManufactureItemIdList(row->ItemGroupId).front();
      if (Perhaps())
        player.ItemMaking.ItemMakeList.push_back(
            With(&Proto_ItemMake::BuildingUID, building.UID, &Proto_ItemMake::ItemId, product, &Proto_ItemMake::Amount,
                 1, &Proto_ItemMake::PiggyLevel, 1, &Proto_ItemMake::StartTime, now - 5));
      if (Perhaps())
        player.ItemMaking.ItemCompleteList.push_back(With(&Proto_ItemComplete::BuildingUID, building.UID,
                                                          &Proto_ItemComplete::ItemId, product,
                                                          &Proto_ItemComplete::Amount, 1));
    }
    if (building.Status > 2) continue;  // stored or not activated yet
    building.Status = static_cast<std::uint8_t>(Below(4) == 0 ? 1 + Below(2) : 0);
    building.Variable = soon();
  }
  player.UnitMaking = {};
  if (Perhaps())
    player.UnitMaking.UnitMakeList = {With(&Proto_UnitMake::UnitId, sample::Goose, &Proto_UnitMake::Amount, 2,
                                           &Proto_UnitMake::UnitLevel, 1, &Proto_UnitMake::StartTime, now - 5)};
  if (Perhaps())
    player.UnitMaking.UnitCompleteList = {
        With(&Proto_UnitComplete::UnitId, sample::Goose, &Proto_UnitComplete::Amount, 2)};

  std::vector<std::int32_t> boxes;
  for (const auto& bush : VillageRows().GetBushDatas(MapRows().GetMapMyVillageId()))
    for (const auto* reward : bush->RewardItems.GetRewardTypeItems(RewardType::BushItemBox))
      boxes.push_back(reward->RewardId);
  player.Village.BushItemBoxList = {
      With(&Proto_BushItemBox::UID, Box, &Proto_BushItemBox::BushItemBoxId, AnyOf(boxes))};
}

void SameVerdictTest::TryVillage() {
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
  const std::int32_t stored = AnyOf(Buildings().GetOwnBuildings(), [&](const auto& each) {
                                return CanSetUpBuilding(each->UniqueId, spot);
                              })->UniqueId;
  Try<BuildingSetUpRequest>(CanSetUpBuilding(stored, spot), [&](auto& request) {
    request.UID = static_cast<std::uint16_t>(stored);
    at(spot)(request);
  });
  Try<BuildingRemoveRequest>(CanMoveToInventory(*building), about);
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

  const auto& factories = Buildings().GetOwnBuildings(BuildingType::Factory);
  const std::int32_t factory = factories.empty() ? building->UniqueId : AnyOf(factories)->UniqueId;
  const std::int32_t item =
      AnyOf(ItemRows().GetItemsInLevelRange(0, 1'000'000), [&](std::int32_t id) { return CanMake(factory, id); });
  const auto inFactory = [&](auto& request) { request.BuildingUID = static_cast<std::uint16_t>(factory); };
  Try<ItemMakeRequest>(CanMake(factory, item),
                       [&](auto& request) { inFactory(request), request.ItemId = item, request.StartTime = now; });
  Try<ItemCompleteRemoveRequest>(CanCollectItems(factory), inFactory);
  Try<ItemMakeCompleteGemRequest>(CanFinishMaking(factory),
                                  [&](auto& request) { inFactory(request), request.CompleteTime = now; });
  const std::uint16_t box = Box + Below(2);
  Try(CanOpenBox(box), With(&BushItemBoxRemoveRequest::UID, box));
  const std::int32_t bush = AnyOf(VillageRows().GetBushDatas(MapRows().GetMapMyVillageId()), [](const auto& each) {
                              return CanClearBush(each->BushId);
                            })->BushId;
  Try<BushUnlockRequest>(CanClearBush(bush), [&](auto& request) { request.BushId = static_cast<std::uint16_t>(bush); });
}

void SameVerdictTest::TryCamps() {
  const auto now = static_cast<std::int32_t>(Timer::Now());
  const std::int32_t bird = AnyOf(UnitRows().GetUnitList())->GetId();
  Try<UnitMakeAddRequest>(CanOrderBirds(bird),
                          [&](auto& request) { request.UnitMake.UnitId = bird, request.UnitMake.StartTime = now; });
  Try<UnitMakeCompleteGemRequest>(CanFinishOrder(), [&](auto& request) { request.CompleteTime = now; });
  Try<UnitCompleteRemoveRequest>(CanCollectBirds(), [](auto&) {});
  Try<UnitUpgradeRequest>(CanLevelUpBird(bird), [&](auto& request) { request.UnitId = bird; });
  Try<UnitSkillUpgradeRequest>(CanLevelUpSkill(bird), [&](auto& request) { request.UnitId = bird; });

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

}  // namespace talvora::Actions
