/*
 * Answers the questions that the game's rules ask about the current player, using the server's
 * records. MakePlayerView wraps an ActingPlayer in a TablePlayer, which MasterData then holds
 * while an action runs. Most answers are a lookup by ID in one list of the record, and a missing
 * entry becomes a neutral value such as 0, level 1 or an empty optional. Nothing is cached here,
 * so a rule that is checked later in the same action sees the changes made before it. Other
 * answers come from the session's states, such as friendships, guilds and the stand.
 */
#include "peers/player/TablePlayer.hpp"

#include "client/masterdata/tables/AchievementTables.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/protocol/ScriptValues.hpp"
#include "client/scripts/DesignScripts.hpp"
#include "client/scripts/EventNames.hpp"
#include "client/state/rules/Numbering.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "peers/player/ActingPlayer.hpp"
#include "peers/player/Calendar.hpp"
#include "peers/player/Find.hpp"
#include "peers/player/Friendships.hpp"
#include "peers/player/Gathering.hpp"
#include "peers/player/Guilds.hpp"
#include "peers/player/Jobs.hpp"
#include "peers/player/MonsterGroups.hpp"
#include "peers/player/Stand.hpp"
#include "peers/player/Village.hpp"

namespace talvora {
namespace {

// Keeps just a reference to the player, so it mustn't outlive the ActingPlayer that it was made
// for.
class TablePlayer final : public PlayerView {
 public:
  explicit TablePlayer(ActingPlayer& player) : player_(player) {}

  std::uint32_t Level() const override { return static_cast<std::uint32_t>(player_.Level()); }
  // Returns the end of the current second. Records store whole seconds, and anything that ends in this second must
  // count as over.
  DateTime UtcTime() const override {
    return Timer::ConvertUnixTimeToDateTime(static_cast<std::uint64_t>(player_.Time())) +
           std::chrono::milliseconds(999);
  }
  // Ignores the kind of work. During the tutorial, the client starts to charge for some kinds, but the server doesn't
  // know exactly when.
  bool FinishingCostsGems(Work) const override { return player_.FinishingCostsGems(); }

  std::int64_t GetGoods(Currency currency) const override { return player_.GetGoods(currency); }
  // Although const, this does change the player: the payment goes through the reference to the
  // real record.
  void Decrease(Currency currency, std::int32_t amount) const override { player_.Pay(currency, amount); }
  std::int32_t GetItemCount(std::int32_t itemId) const override {
    return static_cast<std::int32_t>(player_.GetItemCount(itemId));
  }
  std::int64_t GetPiggyCount(std::int32_t piggyId) const override { return player_.GetPiggyCount(piggyId); }
  std::int64_t GetUnitCount(std::int32_t unitId) const override { return player_.GetUnitCount(unitId); }
  std::int64_t GetEmptySpace(InventoryType inventory) const override { return player_.GetEmptySpace(inventory); }

  std::int64_t GetEmptySpaceForItem(std::int32_t itemId) const override { return player_.GetEmptySpaceForItem(itemId); }
  std::int64_t GetBuffEnd(std::int32_t buffId) const override {
    const auto* buff = Find(player_.Record.Buffs.Buffs, &Proto_Buff::BuffId, buffId);
    // Without the buff, the end is 0, which lies in the past and so reads as already over.
    return buff ? buff->Time : 0;
  }
  std::int32_t GetFunctionUsesToday(std::int32_t functionId) const override {
    const auto* uses = Find(player_.Record.Functions.Values, &Proto_FunctionPriceValue::FunctionId, functionId);
    // The stored count isn't reset at midnight, so it is valid only if the last use was today.
    // Three uses yesterday count as 0 now.
    return uses && DayOf(uses->LastUseTime) == DayOf(Now()) ? uses->PriceUseCount : 0;
  }

  std::uint32_t GetUnitLevel(std::int32_t unitId) const override {
    const auto* bird = Find(player_.Record.Units.UnitList, &Proto_Unit::UnitId, unitId);
    // A bird that the player doesn't have yet counts as level 1, not 0.
    return bird ? static_cast<std::uint32_t>(bird->Level) : 1;
  }
  std::int32_t GetSkillLevel(std::int32_t unitId) const override {
    const auto* bird = Find(player_.Record.Units.UnitList, &Proto_Unit::UnitId, unitId);
    // A stored skill level of 0 also counts as 1.
    return bird ? std::max(bird->SkillLevel, 1) : 1;
  }
  std::int32_t GetPiggyLevel(std::int32_t piggyId) const override { return player_.GetPiggyLevel(piggyId); }
  std::optional<Proto_PiggyGrowUp> GetGrowUp(std::int32_t growId) const override {
    const auto* growUp = Find(player_.Record.Piggies.GrowUpList, &Proto_PiggyGrowUp::Id, growId);
    // Hands out a copy, so the caller's value doesn't follow later changes to the record.
    return growUp ? std::optional(*growUp) : std::nullopt;
  }
  JobQueue<Proto_ItemMake> GetItemJobs(std::int32_t factoryId) const override {
    // All factories share one list of jobs, so the filter picks those of this building.
    return MakeQueue(player_.Record.ItemMaking.ItemMakeList,
                     [factoryId](const Proto_ItemMake& job) { return job.BuildingUID == factoryId; });
  }
  std::int32_t GetFinishedItemId(std::int32_t factoryId) const override {
    const auto* finished =
        Find(player_.Record.ItemMaking.ItemCompleteList, &Proto_ItemComplete::BuildingUID, factoryId);
    // 0 means that no finished item is waiting in this factory.
    return finished ? finished->ItemId : 0;
  }
  JobQueue<Proto_UnitMake> GetBirdBatches() const override {
    // Unlike items, bird batches aren't divided by building: the whole list forms one queue.
    return MakeQueue(player_.Record.UnitMaking.UnitMakeList, [](const Proto_UnitMake&) { return true; });
  }
  bool HasFinishedBirds() const override { return !player_.Record.UnitMaking.UnitCompleteList.empty(); }

  std::int32_t GetBuildingMapCount(std::int32_t buildingId) const override {
    // The flag selects which copies are counted: false for those on the map, true for those in the
    // inventory.
    return player_.CountBuildings(buildingId, false);
  }
  std::int32_t GetBuildingInventoryCount(std::int32_t buildingId) const override {
    return player_.CountBuildings(buildingId, true);
  }
  std::optional<OwnBuilding> GetBuilding(std::int32_t uniqueId) const override {
    const auto* building = Find(player_.Record.Village.BuildingList, &Proto_Building::UID, uniqueId);
    // An empty result means that no building has this ID. The other overload is for callers that
    // know just the type, and gives the building that FindBuilding picks.
    return building ? std::optional(ToOwnBuilding(*building)) : std::nullopt;
  }
  std::optional<OwnBuilding> GetBuilding(BuildingType type) const override {
    const Proto_Building* building = player_.FindBuilding(type);
    return building ? std::optional(ToOwnBuilding(*building)) : std::nullopt;
  }
  VillageGrid GetVillageGrid(std::int32_t withoutUniqueId) const override {
    return MakeVillageGrid(player_.Record, withoutUniqueId);
  }
  std::int32_t GetItemBoxRowId(std::int32_t uniqueId) const override {
    const auto* box = Find(player_.Record.Village.BushItemBoxList, &Proto_BushItemBox::UID, uniqueId);
    // Returns the ID of the box's table row, not its unique ID, or 0 if there is no such box.
    return box ? box->BushItemBoxId : 0;
  }
  bool IsBushUnlocked(std::int32_t bushId) const override {
    return std::ranges::count(player_.Record.Bushes.Bushes, bushId) > 0;
  }

  std::optional<OwnCart> GetCart(std::int32_t cartId) const override {
    const auto* cart = Find(player_.Record.Garage.Carts, &Proto_Cart::CartId, cartId);
    if (!cart) return {};
    // Leaves out the ID, so this is the amount of everything of one type aboard. The override of
    // GetLoaded below asks for a single ID instead.
    const auto aboard = [&](LoadedType type) { return player_.GetLoaded(cartId, type); };
    const OwnCart::State status{cart->Status};
    // The client doesn't report the end of a trip, so compare the time.
    const bool isBack = status == OwnCart::State::AutoPlay && cart->AutoPlayCompleteTime <= player_.Time();
    // Only the view reports the cart as available; the record keeps AutoPlay. If the trip ends at
    // 500, the cart is back from second 500 on, while TripEnd still says 500. Baby piggies count
    // as goods here, not as piggies.
    return OwnCart{.MasterId = cart->Master_CartId,
                   .Status = isBack ? OwnCart::State::Available : status,
                   .LotId = cart->BuildingUID,
                   .IsLocked = cart->Locked != 0,
                   .UpgradeEnd = cart->UpgradeCompleteTime,
                   .TripEnd = cart->AutoPlayCompleteTime,
                   .TripSeconds = cart->AutoPlayTime,
                   .TripPrice = cart->Gem,
                   .MapId = cart->MapIndex,
                   .Birds = aboard(LoadedType::Unit),
                   .Piggies = aboard(LoadedType::Piggy),
                   .Goods = aboard(LoadedType::Item) + aboard(LoadedType::BabyPiggy),
                   .Free = player_.GetFreeCapacity(*cart)};
  }
  std::int32_t GetCartIdAtLot(std::int32_t lotId) const override {
    const auto* cart = Find(player_.Record.Garage.Carts, &Proto_Cart::BuildingUID, lotId);
    // Returns 0 if no cart is parked at the lot.
    return cart ? cart->CartId : 0;
  }
  // The type is spelled out because the alias LoadedType is declared further down. Function bodies
  // can use it before that point, but parameter lists can't.
  std::int64_t GetLoaded(std::int32_t cartId, CartCargo::LoadedType type, std::int32_t id) const override {
    return player_.GetLoaded(cartId, type, id);
  }
  std::int32_t GetCurrentCartId() const override { return player_.Record.User.CartId; }

  GatherWork GetGatherWork(std::int64_t resourceId) const override {
    // The helper is made anew for each call and works on the same player, so it has no state to
    // keep in step. The calls to MonsterGroups below follow the same pattern.
    return Gathering(player_).GetGatherWork(resourceId, Now());
  }
  std::optional<BattleState> GetBattleState(std::int64_t groupId) const override {
    return MonsterGroups(player_).GetBattleState(groupId, Now());
  }
  Rewards GetSpoils(std::int64_t groupId) const override { return MonsterGroups(player_).SpoilsOf(groupId); }
  DateTime GetCoolTimeEnd(std::int32_t unitId) const override { return MonsterGroups(player_).CoolTimeEndOf(unitId); }
  // The record stores this time in thousandths of the unit that the view returns, so 1700000000999
  // becomes 1700000000.
  std::int64_t GetDriverCoolTimeEnd() const override { return player_.Record.User.DriverSkill_RegenTime / 1000; }
  std::int64_t GetDungeonOpeningTime(std::int32_t dungeonId) const override {
    const auto* dungeon = Find(player_.Record.Dungeons.dungeonlist, &Proto_Dungeon::MapId, dungeonId);
    // A dungeon that isn't in the player's list has opening time 0, so it doesn't have to wait.
    return dungeon ? dungeon->RegenTime : 0;
  }

  std::optional<OwnQuest> GetQuest(std::int32_t serial) const override {
    const auto* quest = Find(Events(), &GameEvent::Serial, serial);
    // The event list also holds other kinds of events, such as achievements, so a matching serial
    // number isn't enough.
    if (!quest || !IsQuest(quest->Type)) return {};
    const auto& globals = player_.Record.Events.GlobalVariables.values;
    // The first value is true for a world quest that is on offer but not accepted. The timer is a
    // global variable with a key for each quest, while the cost is a local variable of the quest
    // itself.
    return OwnQuest{quest->Type == GameEventSystem::EventTypes::WorldQuest && !IsAcceptedQuest(*quest),
                    ReadVariable(globals, QuestTimerKeyOf(*quest), std::int64_t{}),
                    static_cast<std::int32_t>(ReadVariable(quest->LocalVariables.values, "RegenCost", std::int64_t{}))};
  }
  std::int32_t GetFreeQuestSlots() const override {
    // Both ends of the range are slots, hence the 1: a range from 11 to 13 would have three.
    constexpr std::int32_t Slots = LastWorldSlot - FirstWorldSlot + 1;
    return Slots - static_cast<std::int32_t>(std::ranges::count_if(Events(), GameEventSystem::IsAcceptedQuest));
  }

  std::int64_t GetMemberId() const override { return player_.Session.MemberId; }
  std::int64_t GetCreateTime() const override { return player_.Record.User.CreateTime; }
  std::int32_t GetFriendCount() const override {
    return static_cast<std::int32_t>(
        player_.Session.SharedState<Friendships>().FriendsOf(player_.Session.MemberId).size());
  }
  bool IsMutualFriend(std::int64_t memberId) const override {
    // A friendship that just one side has confirmed doesn't count.
    return player_.Session.SharedState<Friendships>().StatusOf(player_.Session.MemberId, memberId) ==
           Friendships::Status::Mutual;
  }
  std::optional<OwnGuild> GetGuild() const override {
    const Guild* guild = player_.Session.SharedState<GuildRegister>().FindByMember(player_.Session.MemberId);
    if (!guild) return {};
    // The first value tells whether this player is the guild's master. Players without a guild get
    // an empty result above.
    return OwnGuild{guild->Master == GetMemberId(), guild->Level, guild->Exp, guild->Stars};
  }
  std::optional<bool> IsGuildMissionDone(std::int32_t missionId) const override {
    const auto* mission =
        Find(player_.Session.State<GuildMissions>().Missions, &Proto_GuildMissionProgress::GuildQuestId, missionId);
    // Three answers are possible: done, not done, and empty if there is no progress entry for this
    // mission.
    return mission ? std::optional(mission->Completed) : std::nullopt;
  }
  std::int32_t GetGambleTries() const override {
    // Asks for the count at a time LongestChallengeDelay from now, so the result can differ from
    // the count at this moment.
    return player_.GetGambleTries(Now() + ActingPlayer::LongestChallengeDelay).Count;
  }
  // A market ID other than 0 marks a market that is still open in the record.
  bool HasUnsettledMarket() const override { return player_.Record.Market.MarketId != 0; }
  std::int32_t GetFreeMarketsOpenedToday() const override {
    const auto& market = player_.Record.Market;
    // As with function uses, the stored count belongs to the day of the last market, and counts as
    // 0 on any later day.
    return DayOf(market.MarketTime) == DayOf(Now()) ? market.MarketTodayCount : 0;
  }
  std::int32_t GetStandSlotCount() const override { return player_.Record.User.MaxSlotCount; }
  std::optional<OwnOffer> GetOffer(std::int32_t slotId) const override {
    const Proto_Slot* slot = player_.Session.State<Stand>().Data.Slots.Find(static_cast<std::int8_t>(slotId));
    // A slot that exists but holds no offer is treated like a missing one. Sold offers are
    // returned, with the first value set to true.
    if (!slot || Stand::SlotStatus{slot->Status} == Stand::SlotStatus::NotRegistered) return {};
    return OwnOffer{Stand::SlotStatus{slot->Status} == Stand::SlotStatus::Sold, slot->ItemId, slot->Amount};
  }

  // Counts the same purchases as the client: for a special offer, only those since its start.
  std::int32_t GetShopPurchaseInfoCount(std::int32_t shopId) const override {
    const auto item = MarketRows().GetShopItem(shopId);
    // DateTime() is the start of 1970, so for ordinary items, or an ID without a row, every
    // purchase counts.
    return GetShopPurchaseInfoPeriodCount(shopId, item && item->IsEvent ? item->EventStartTime : DateTime(),
                                          DateTime::max());
  }
  std::int32_t GetShopPurchaseInfoTodayCount(std::int32_t shopId) const override {
    // DayOf counts days since 1970 in the game's time zone, so this is local midnight and matches
    // the local times that the next function compares.
    return GetShopPurchaseInfoPeriodCount(shopId, DateTime(std::chrono::days(DayOf(Now()))), DateTime::max());
  }
  std::int32_t GetShopPurchaseInfoPeriodCount(std::int32_t shopId, DateTime begin, DateTime end) const override {
    return static_cast<std::int32_t>(
        std::ranges::count_if(player_.Record.Purchases.ShopPurchaseData, [&](const Proto_ShopPurchaseInfo& purchase) {
          // Purchases are converted to local time, so `begin` and `end` must be local as well. The
          // period includes `begin` but not `end`, so a purchase exactly at midnight belongs to
          // the new day alone.
          const DateTime time = Timer::ConvertUnixTimeToLocalDateTime(static_cast<std::uint64_t>(purchase.Time));
          return purchase.ShopId == shopId && time >= begin && time < end;
        }));
  }
  DateTime GetShopPurchaseInfoLastTime(std::int32_t shopId) const override {
    // Stays 0 if the item was never bought, which gives the start of 1970. The search covers all
    // entries, so it doesn't rely on their order.
    std::int64_t last = 0;
    for (const Proto_ShopPurchaseInfo& purchase : player_.Record.Purchases.ShopPurchaseData)
      if (purchase.ShopId == shopId) last = std::max<std::int64_t>(last, purchase.Time);
    return Timer::ConvertUnixTimeToDateTime(static_cast<std::uint64_t>(last));
  }

  // Collects the groups of the player's missions of one type. Events that aren't achievements, or
  // whose row is missing, are skipped. A group appears once for each matching mission, so it can
  // occur twice.
  std::vector<std::int32_t> GetGroups(AchievementType type) const override {
    std::vector<std::int32_t> groups;
    for (const GameEvent& event : Events()) {
      const bool isMission = event.Type == GameEventSystem::EventTypes::Achievement;
      const auto row = isMission ? AchievementRows().GetAchievementData(event.ID) : nullptr;
      if (row && row->Type == type) groups.push_back(row->Group);
    }
    return groups;
  }

 private:
  using LoadedType = CartCargo::LoadedType;
  using GameEvent = GameEventSystem::GameEvent;

  const std::vector<GameEvent>& Events() const { return player_.Record.Events.Events.GameEventData; }

  // Converts a stored building to the form that the rules use. `copies` holds the IDs of all
  // buildings of the same kind, including this one, and BuildIndexOf derives the copy number from
  // them.
  OwnBuilding ToOwnBuilding(const Proto_Building& building) const {
    std::vector<std::int32_t> copies;
    for (const Proto_Building& each : player_.Record.Village.BuildingList)
      if (each.BuildingId == building.BuildingId) copies.push_back(each.UID);
    return {.BuildingId = building.BuildingId,
            .Level = building.Level,
            .Status = OwnBuilding::State{building.Status},
            .SlotCount = building.SlotCount,
            .EndTime = building.Variable,
            .CopyNumber = BuildIndexOf(building.UID, copies, [](std::int32_t id) { return id; }),
            .Position = {building.X, building.Y, BuildingRotation{building.Rotate}}};
  }

  ActingPlayer& player_;
};

}  // namespace

// The shared pointer owns the view but not the player. The caller must disconnect the view before
// the player is destroyed, as PlayerHandlers does.
std::shared_ptr<const MasterDataPlayer> MakePlayerView(ActingPlayer& player) {
  return std::make_shared<TablePlayer>(player);
}

}  // namespace talvora
