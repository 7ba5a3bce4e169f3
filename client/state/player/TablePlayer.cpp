/*
 * Answers questions about the player through the PlayerView interface, so that code using it needs
 * no knowledge of the state classes. The view has no fields: its methods query the global state
 * objects when called, and two calls in a row may give different answers. Results are mostly plain
 * numbers or small structs assembled on the spot. Missing objects generally show up as an empty
 * optional, 0 or level 1, depending on the method. Some states are translated on the way, for
 * carts, gathering and battles in particular, so the values can differ from those in the state
 * classes.
 */
#include "client/state/player/TablePlayer.hpp"

#include "client/masterdata/tables/AchievementTables.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/DungeonState.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/AchievementState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/rules/Battle.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/state/social/GuildState.hpp"
#include "client/state/trade/MarketManager.hpp"
#include "client/state/trade/StandState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/BushState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"

namespace talvora {
namespace {

// Resources are updated once per frame, so finished work may briefly still count as Working.
GatherWork::State StateOf(const ResourceState::MapObjectResource& resource) {
  using enum ResourceState::MapObjectResource::State;
  if (resource.GetState() == Ready) return GatherWork::State::Ready;
  if (resource.GetState() == Collect) return GatherWork::State::Working;
  // Complete counts as Finished only once no time remains. Complete with time left, like any state
  // not tested above, is reported as GrowingBack.
  return resource.GetState() == Complete && resource.GetRemainTime() == 0 ? GatherWork::State::Finished
                                                                          : GatherWork::State::GrowingBack;
}

OwnBuilding MakeOwnBuilding(const BuildingState::Building& building) {
  // The status is converted by its number, so the two enums must keep matching values. A state
  // added to one of them has to be added to the other with the same number.
  return {.BuildingId = building.BuildingId,
          .Level = building.Level,
          .Status = static_cast<OwnBuilding::State>(building.Status),
          .SlotCount = building.SlotCount,
          .EndTime = building.Variable,
          .CopyNumber = building.BuildIndex,
          .Position = Spot::Of(building)};
}

class TablePlayer final : public PlayerView {
 public:
  std::uint32_t Level() const override { return static_cast<std::uint32_t>(Self().Level()); }
  // Birds and piggies each depend on their own tutorial quest, so finishing one kind of work can
  // already cost gems while the other doesn't. Other work costs gems as soon as the tutorial or
  // its script has ended.
  bool FinishingCostsGems(Work work) const override {
    if (work == Work::Birds) return Quests().TutorialCompleted_10018();
    if (work == Work::Piggies) return Quests().TutorialCompleted_10013();
    return Game().IsTutorialEnd || Self().IsEventStart;
  }

  std::int64_t GetGoods(Currency currency) const override { return Self().GetGoods(currency); }
  // This is const only because the view itself has no data. The call does change the player's
  // goods.
  void Decrease(Currency currency, std::int32_t amount) const override { Self().DecreaseGoods(currency, amount); }
  std::int32_t GetItemCount(std::int32_t itemId) const override {
    return static_cast<std::int32_t>(Items().GetItemCount(itemId));
  }

  std::int64_t GetPiggyCount(std::int32_t piggyId) const override { return Piggies().GetPiggyCount(piggyId, true); }
  std::int64_t GetUnitCount(std::int32_t unitId) const override { return Units().GetUnitCount(unitId, true); }
  std::int64_t GetEmptySpace(InventoryType inventory) const override {
    switch (inventory) {
      case InventoryType::Material:
        return Items().GetMaterialItemInventoryEmptySpace();
      case InventoryType::Product:
        return Items().GetProductItemInventoryEmptySpace();
      case InventoryType::BabyPiggy:
        return Piggies().GetBabyPiggyInventoryEmptySpace();
      case InventoryType::CollectPiggy:
        return Piggies().GetCollectPiggyInventoryEmptySpace();
      case InventoryType::MakePiggy:
        return Piggies().GetMakePiggyInventoryEmptySpace();
      case InventoryType::Unit:
        return Units().GetUnitInventoryEmptySpace();
      case InventoryType::CartLab:
        // Subtracts the carts the player has from the lab's figure: 5 with 3 carts leaves 2.
        // std::ssize is signed, so a surplus of carts gives a negative number instead of a huge
        // unsigned one.
        return Carts().GetCartLabEmptySpace() - std::ssize(Carts().GetCartArray());
      default:
        // Inventories not listed above report no room.
        return 0;
    }
  }

  std::int64_t GetEmptySpaceForItem(std::int32_t itemId) const override {
    return Items().GetItemInventoryEmptySpace(itemId);
  }
  std::int64_t GetBuffEnd(std::int32_t buffId) const override {
    // GetBuff also returns null for an expired buff, so 0 means "not active", whether the player
    // once had the buff or not.
    const auto* buff = Self().GetBuff(buffId);
    return buff ? static_cast<std::int64_t>(buff->GetFinishTime()) : 0;
  }
  std::int32_t GetFunctionUsesToday(std::int32_t functionId) const override {
    return History().GetFunctionManager().GetFunctionPriceType01UseCount(functionId);
  }

  std::uint32_t GetUnitLevel(std::int32_t unitId) const override {
    const auto* unit = Units().GetUnit(unitId);
    // A bird without a record counts as level 1, not 0. The skill level and the piggy level below
    // follow the same rule.
    return unit ? static_cast<std::uint32_t>(unit->GetLevel()) : 1;
  }
  std::int32_t GetSkillLevel(std::int32_t unitId) const override {
    const auto* unit = Units().GetUnit(unitId);
    return unit ? unit->GetDriverSkillLevel() : 1;
  }
  std::int32_t GetPiggyLevel(std::int32_t piggyId) const override {
    const auto* piggy = Piggies().GetPiggy(piggyId);
    return piggy ? piggy->GetLevel() : 1;
  }
  std::optional<Proto_PiggyGrowUp> GetGrowUp(std::int32_t growId) const override {
    const auto* growUp = Piggies().GetPiggyGrowUp(growId);
    // Hands out a copy, so the caller's value isn't affected when the piggy state changes later.
    return growUp ? std::optional(*growUp) : std::nullopt;
  }
  JobQueue<Proto_ItemMake> GetItemJobs(std::int32_t factoryId) const override {
    return Items().GetItemMakeList(factoryId);
  }
  std::int32_t GetFinishedItemId(std::int32_t factoryId) const override {
    const auto finished = Items().GetItemCompleteList(factoryId);
    // Reports just the first finished item, even if several are waiting. 0 means that none is.
    return finished.empty() ? 0 : finished.front()->ItemId;
  }
  JobQueue<Proto_UnitMake> GetBirdBatches() const override { return Units().GetQueue(); }
  bool HasFinishedBirds() const override { return Units().GetUnitCompleteInfo() != nullptr; }

  std::int32_t GetBuildingMapCount(std::int32_t buildingId) const override {
    return Buildings().GetBuildingMapCount(buildingId);
  }
  std::int32_t GetBuildingInventoryCount(std::int32_t buildingId) const override {
    return Buildings().GetBuildingInventoryCount(buildingId);
  }
  std::optional<OwnBuilding> GetBuilding(std::int32_t uniqueId) const override {
    const auto* building = Buildings().GetOwnBuilding(uniqueId);
    return building ? std::optional(MakeOwnBuilding(*building)) : std::nullopt;
  }
  std::optional<OwnBuilding> GetBuilding(BuildingType type) const override {
    const auto* building = Buildings().GetOwnBuilding(type);
    return building ? std::optional(MakeOwnBuilding(*building)) : std::nullopt;
  }
  // Builds a new grid on each call, from the village's own map, the bushes, the placed buildings
  // and the item boxes. The building `withoutUniqueId` is left out, so its present cells don't
  // count as occupied by it. Changes made to the village afterwards don't show in a grid that was
  // returned earlier.
  VillageGrid GetVillageGrid(std::int32_t withoutUniqueId) const override {
    VillageGrid grid(*VillageRows().MyVillageData());
    // Ids of bushes outside the player's village are skipped, because the grid covers only that
    // village.
    for (const std::int32_t bushId : Bushes().BushDatas())
      if (VillageRows().IsBushMyVillage(bushId)) grid.RemoveBush(bushId);
    for (const auto& building : Buildings().GetOwnBuildings()) {
      // Buildings in the inventory still belong to the player but stand on no cells.
      if (building->UniqueId == withoutUniqueId || building->Status == BuildingState::Building::State::Inventory)
        continue;
      grid.MarkBuilding(building->GetFootprint(), building->BuildingId, building->UniqueId);
    }
    for (const auto& [id, box] : Bushes().BushItemBoxDatas())
      grid.MarkBushItemBox({box.X, box.Y}, box.BushItemBoxId, id);
    return grid;
  }
  std::optional<std::int32_t> GetOnlyBuildingLevel(std::int32_t buildingId) const override {
    const auto& copies = Buildings().GetOwnBuildings(buildingId);
    // With several copies, such as levels 3 and 5, there is no single answer, so the result is
    // empty, just as it is without any copy.
    return copies.size() == 1 ? std::optional(copies.front()->Level) : std::nullopt;
  }
  bool IsBushUnlocked(std::int32_t bushId) const override { return Bushes().IsUnlockedBush(bushId); }

  std::int32_t GetItemBoxRowId(std::int32_t uniqueId) const override {
    const auto* box = Bushes().GetBushItemBoxData(uniqueId);
    // 0 means that there is no box with this unique id.
    return box ? box->BushItemBoxId : 0;
  }

  std::optional<OwnCart> GetCart(std::int32_t cartId) const override {
    using Status = CartState::Cart::CartStatus;
    const auto* cart = Carts().GetCart(static_cast<std::int16_t>(cartId));
    if (!cart) return {};
    // A finished upgrade is reported as one still in progress, so users of the view have to
    // compare UpgradeEnd with the time to tell them apart. The result is then converted by number,
    // so the remaining values must match those of OwnCart::State.
    const Status status = cart->Status() == Status::UpgradeComplete ? Status::Upgrade : cart->Status();
    // Baby piggies are counted as goods, not as piggies: 4 items and 2 baby piggies give Goods =
    // 6. Free is calculated from the present cargo, so it is outdated as soon as something is
    // loaded or unloaded.
    return OwnCart{.MasterId = cart->CartMasterId,
                   .Status = static_cast<OwnCart::State>(status),
                   .LotId = cart->ParkingLotBuildingUID,
                   .IsLocked = cart->Locked,
                   .UpgradeEnd = cart->UpgradeCompleteTime,
                   .TripEnd = cart->AutoPlayCompleteTime,
                   .TripSeconds = cart->AutoPlayTime,
                   .TripPrice = cart->Autoplay_CompleteImmediatelyPrice,
                   .MapId = cart->MapIndex,
                   .Birds = cart->TotalUnitCount(),
                   .Piggies = cart->TotalPiggyCount(),
                   .Goods = cart->TotalItemCount() + cart->TotalBabyPiggyCount(),
                   .Free = FreeCapacity::Calculate(cart->Cargo(), cart->GetCapacity())};
  }
  std::int32_t GetCartIdAtLot(std::int32_t lotId) const override {
    return Carts().GetCartIdAtParkingLot(static_cast<std::int16_t>(lotId));
  }
  std::int64_t GetLoaded(std::int32_t cartId, CartCargo::LoadedType type, std::int32_t id) const override {
    const auto* cart = Carts().GetCart(static_cast<std::int16_t>(cartId));
    // A cart that doesn't exist counts as empty.
    return cart ? cart->Cargo().GetCount(type, id) : 0;
  }
  std::int32_t GetCurrentCartId() const override {
    // In the village no cart is current, even if the cart state still has one selected. The result
    // is then 0.
    const auto* cart = Game().IsVillage ? nullptr : Carts().GetCart();
    return cart ? std::int32_t{cart->Id} : 0;
  }

  GatherWork GetGatherWork(std::int64_t resourceId) const override {
    const auto* resource = Resources().GetMapObjectResource(resourceId);
    // An unknown resource gives a default GatherWork, not an error.
    if (!resource) return {};
    return {StateOf(*resource), resource->GetYield()};
  }
  std::optional<BattleState> GetBattleState(std::int64_t groupId) const override {
    using State = BattlefieldState::MapObjectMonsterGroup::State;
    const auto* group = Battlefield().GetMapObjectMonsterGroup(groupId);
    // A group whose master data is missing is treated like one that doesn't exist.
    if (!group || !group->MasterDataMonsterGroup()) return {};
    if (group->GetState() == State::Idle) return BattleState::Idle;
    if (group->GetState() == State::Battle) return BattleState::Fight;
    // A battle counts as won only if it is complete and its rank is a valid number of stars. A
    // completed battle without such a rank is reported as Resting, together with the states not
    // tested above.
    const bool isWon = group->GetState() == State::BattleComplete && IsValidStarCount(group->GetBattleResultRank());
    return isWon ? BattleState::Won : BattleState::Resting;
  }
  Rewards GetSpoils(std::int64_t groupId) const override {
    // The group must exist, as it does when GetBattleState has just returned a value for it.
    return Battlefield().GetMapObjectMonsterGroup(groupId)->GetSpoils();
  }
  DateTime GetCoolTimeEnd(std::int32_t unitId) const override {
    const std::chrono::duration<double> seconds(Units().GetUnitCoolTime(unitId));
    // The seconds may have a fraction. The cast keeps it as far as DateTime's own tick allows and
    // drops the rest.
    return DateTime(std::chrono::duration_cast<DateTime::duration>(seconds));
  }
  std::int64_t GetDriverCoolTimeEnd() const override { return Self().DriverUnitSkillCooltime; }
  std::int64_t GetDungeonOpeningTime(std::int32_t dungeonId) const override {
    const auto* dungeon = Dungeons().GetDungeon(dungeonId);
    // Only a dungeon in the Regen state has an opening time to wait for. Open and unknown dungeons
    // both give 0.
    const bool isClosed = dungeon && dungeon->GetState() == DungeonState::Dungeon::State::Regen;
    return isClosed ? static_cast<std::int64_t>(dungeon->GetRegenTime()) : 0;
  }

  std::optional<OwnQuest> GetQuest(std::int32_t serial) const override {
    const auto quest = Quests().GetQuest(serial);
    if (!quest) return {};
    // The first value is the opposite of Active. The values are matched by position, so their
    // order must follow the fields of OwnQuest.
    return OwnQuest{!quest->Active(), quest->ValidAfter(), quest->RegenCost};
  }
  std::int32_t GetFreeQuestSlots() const override { return Quests().AvailableNPCQuestSlotCount(); }

  std::int64_t GetMemberId() const override { return Self().MemberId; }
  std::int64_t GetCreateTime() const override { return Self().CreateTime; }
  std::int32_t GetFriendCount() const override { return static_cast<std::int32_t>(Friends().All().size()); }
  bool IsMutualFriend(std::int64_t memberId) const override { return Friends().IsFriendEachOther(memberId); }
  // Has three outcomes: empty without a guild, a default OwnGuild for a member whose guild data
  // hasn't arrived, and the full data otherwise. Callers can therefore rely on membership before
  // they can rely on the level, experience or stars.
  std::optional<OwnGuild> GetGuild() const override {
    if (!Self().HasJoinedGuild) return {};
    const auto& guild = Guilds().GetMyGuildInfo();
    if (!guild) return OwnGuild{};  // not fetched yet
    return OwnGuild{Self().IsGuildMaster, static_cast<std::int32_t>(guild->GetLevel()),
                    static_cast<std::int64_t>(guild->GetGuildExp()), static_cast<std::int64_t>(guild->GetGuildStar())};
  }
  std::optional<bool> IsGuildMissionDone(std::int32_t missionId) const override {
    const auto mission = Guilds().GetGuildQuest(missionId);
    // Empty means that the mission isn't known, which differs from false for one that isn't
    // completed.
    return mission ? std::optional(mission->IsCompleted()) : std::nullopt;
  }
  // Adds the rounds that are due before counting, so this query can change the player's state.
  std::int32_t GetGambleTries() const override { return Self().GetGambleCount(); }
  bool HasUnsettledMarket() const override { return Markets().IsOpened() || Markets().IsMarketRewardExist(); }
  std::int32_t GetFreeMarketsOpenedToday() const override { return Markets().GetTodayNormalOpenCount(); }
  std::int32_t GetStandSlotCount() const override { return Self().MaxSlotCount(); }
  std::optional<OwnOffer> GetOffer(std::int32_t slotId) const override {
    using Status = StandState::StandSlot::SlotStatus;
    const auto* slot = Stands().GetStandSlot(slotId);
    // A slot that doesn't exist and one without an offer look the same to callers. A sold offer is
    // still returned, with its first value true.
    if (!slot || slot->Status == Status::NotRegistered) return {};
    return OwnOffer{slot->Status == Status::Sold, slot->ItemId, slot->Amount};
  }

  std::vector<std::int32_t> GetGroups(AchievementType type) const override { return Achievements().GetGroups(type); }

  std::int32_t GetShopPurchaseInfoCount(std::int32_t shopId) const override {
    return History().GetShopPurchaseInfoCount(shopId);
  }
  std::int32_t GetShopPurchaseInfoTodayCount(std::int32_t shopId) const override {
    return History().GetShopPurchaseInfoTodayCount(shopId);
  }
  std::int32_t GetShopPurchaseInfoPeriodCount(std::int32_t shopId, DateTime begin, DateTime end) const override {
    return History().GetShopPurchaseInfoPeriodCount(shopId, begin, end);
  }
  DateTime GetShopPurchaseInfoLastTime(std::int32_t shopId) const override {
    return History().GetShopPurchaseInfoLastTime(shopId);
  }
};

}  // namespace

// The view keeps no reference to the player, so it can go on being used after a new Player has
// been created.
std::shared_ptr<const MasterDataPlayer> MakePlayerView() { return std::make_shared<TablePlayer>(); }

}  // namespace talvora
