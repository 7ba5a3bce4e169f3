/*
 * Turns the client's state into a flat map from names to numbers, so that two moments can be
 * compared. FactList reads the state objects in its constructor, and each of its methods passes
 * values and the words of their names to AddFact(), which stores them. FactsOfPlayer() returns the
 * resulting map, and DescribeDifferences() lists where two such maps disagree. IsFactName() checks
 * names against the FactNames patterns, which must be kept in step with the words that FactList
 * uses.
 */
#include "apps/playthrough/facts/PlayerFacts.hpp"

#include <cmath>
#include <sstream>

#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "client/protocol/messages/gameplay/Items.hpp"
#include "client/protocol/messages/gameplay/Piggies.hpp"
#include "client/protocol/messages/gameplay/Units.hpp"
#include "client/scripts/EventList.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/DungeonState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/AchievementState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/state/trade/StandState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/BushState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"

namespace talvora {
namespace {

// The names of all facts that FactList can create. # stands for a number or an id.
constexpr std::string_view FactNames =
    ",level,gold,gems,exp,bottle,friend points,icon,stand slots,wins in a row,guild #,friend #,days attended,buff #"
    ",item #,piggy #,piggy # level,piggy # exp,growing # type #,bird #,bird # level,bird # skill,batch # of #"
    ",birds waiting # #,building # id,building # level,building # status,building # slots,building # x,building # y"
    ",building # rotation,building # end,building # job # of #,building # amount #,building # waiting # #"
    ",cleared bush #,box # at # #,cart # row,cart # status,cart # lot,cart # map,cart # lock,cart # trip,cart # driver"
    ",cart # end,cart # item #,cart # piggy #,cart # bird #,cart # baby #,map # x,map # z,work at #,piggy # on map #"
    ",offer # of #,offer # price,closed dungeon #,action # #,tutorial over,event #,mission #,mission # progress"
    ",quest in slot #,quest # accepted,quest # from,quest # gold,quest # exp,quest # needs #,quest # gives #,";

// Used once and thrown away: the constructor does all the work, and Facts is its result.
class FactList {
 public:
  PlayerFacts Facts;

  // The order of these calls doesn't matter as long as names are unique. If two facts had the same
  // name, the later one would replace the earlier.
  FactList() {
    AddPlayerFacts();
    AddItemFacts();
    AddPiggyFacts();
    AddBirdFacts();
    for (const auto& building : Buildings().GetOwnBuildings()) AddBuildingFacts(*building);
    AddBushFacts();
    for (const CartState::Cart* cart : Carts().GetCartArray()) AddCartFacts(*cart);
    for (const auto& map : MapRows().GetMapList()) AddMapFacts(map->GetId());
    AddStandFacts();
    AddHistoryFacts();
    AddEventFacts();
    for (const auto& quest : Quests().GetActiveQuests())
      if (quest) AddQuestFacts(*quest);
  }

 private:
  // Joins the words with spaces to form the name: the value 5 with "piggy", 12 and "level" becomes
  // "piggy 12 level" = 5. Booleans, enums and fractions are all stored as whole numbers.
  template <class Value, class... Words>
  void AddFact(const Value& value, const Words&... words) {
    // Tests the value after conversion, so 0.4 is left out as well, while negative values stay.
    if (static_cast<std::int64_t>(value) == 0) return;
    std::ostringstream name;
    ((name << ' ' << words), ...);
    // Each word was written with a space before it, so the first character is cut off.
    Facts[name.str().substr(1)] = static_cast<std::int64_t>(value);
  }

  void AddPlayerFacts() {
    const PlayerState::Player& player = Self();
    AddFact(player.Level(), "level");
    AddFact(player.Gold(), "gold");
    AddFact(player.Gem(), "gems");
    AddFact(player.Exp(), "exp");
    AddFact(player.BottleExp(), "bottle");
    AddFact(player.FriendPoint(), "friend points");
    AddFact(player.IconId(), "icon");
    AddFact(player.MaxSlotCount(), "stand slots");
    AddFact(player.GetGambleSuccessiveCount(), "wins in a row");
    // The guild's id is part of the name, so a change of guild shows up as two differences: one
    // guild gone, another added.
    AddFact(player.HasJoinedGuild, "guild", player.GuildGUID);
    for (const auto& record : Friends().All()) AddFact(true, "friend", record->UserId);
    AddFact(player.GetAttendanceCount(), "days attended");
    // Goes through all buffs of the master data and keeps those the player has, with their finish
    // time as the value.
    for (const auto& [id, row] : SkillRows().BuffDictionary())
      if (const auto* buff = player.GetBuff(id)) AddFact(buff->GetFinishTime(), "buff", id);
  }

  void AddItemFacts() {
    using enum ItemSort;
    const auto& items = Items();
    for (const auto sort : {Material, Product, Disposable}) {
      for (const std::int32_t id : items.GetItemList(sort)) AddFact(items.GetItemCount(id), "item", id);
    }
  }

  void AddPiggyFacts() {
    auto& piggies = Piggies();
    // A piggy with a count of 0 gets no count, but can still get a level and experience.
    for (const auto& [id, count] : piggies.GetPiggyCounts()) {
      AddFact(count, "piggy", id);
      // Piggies that the player has never owned have no record, and count as level 1.
      if (const auto level = piggies.GetPiggy(id)->GetLevel(); level > 1) AddFact(level, "piggy", id, "level");
      AddFact(piggies.GetPiggy(id)->GetExp(), "piggy", id, "exp");
    }
    // The value is the time at which growing completes. Whether that time has passed isn't
    // recorded.
    for (const Proto_PiggyGrowUp& growUp : piggies.GetPiggyGrowUpList())
      AddFact(growUp.CompleteTime, "growing", growUp.Id, "type", growUp.Type);
  }

  void AddBirdFacts() {
    auto& birds = Units();
    for (const std::int32_t id : birds.GetUnitUniqueIdList()) {
      AddFact(birds.GetUnitCount(id, true), "bird", id);
      AddFact(birds.GetUnit(id)->GetLevel(), "bird", id, "level");
      AddFact(birds.GetUnit(id)->GetDriverSkillLevel(), "bird", id, "skill");
    }
    // Stops at the first slot without a batch, so batches behind a gap wouldn't be found.
    for (std::int32_t slot = 0; const Proto_UnitMake* batch = birds.GetUnitMakeInfo(slot); ++slot)
      AddFact(batch->StartTime, "batch", slot, "of", batch->UnitId);
    // The position in the list is part of the name, so the same birds in another order count as a
    // difference.
    for (std::size_t i = 0; const auto& record : birds.GetUnitCompleteList())
      AddFact(record->Amount, "birds waiting", i++, record->UnitId);
  }

  void AddBuildingFacts(const BuildingState::Building& building) {
    using State = BuildingState::Building::State;
    // Puts "building" and the unique id before the words, so two buildings of the same kind don't
    // share names.
    const auto note = [&](const auto& value, const auto&... words) {
      AddFact(value, "building", building.UniqueId, words...);
    };
    note(building.BuildingId, "id");
    note(building.Level, "level");
    note(building.Status, "status");
    note(building.SlotCount, "slots");
    // Buildings in the inventory get no position, so coordinates left over from an earlier place
    // can't show up as a difference.
    if (building.Status != State::Inventory) {
      note(building.X, "x");
      note(building.Y, "y");
      note(building.RotateAngle, "rotation");
    }
    // Variable is recorded as an end time only in these two states. In others it is left out.
    if (building.Status == State::Setup || building.Status == State::Upgrading) note(building.Variable, "end");
    const auto& items = Items();
    // Ends at the first slot without a job. The first job of building 3 becomes "building 3 job 0
    // of 205", with its start time as the value, and "building 3 amount 0".
    for (std::int32_t slot = 0; const Proto_ItemMake* job = items.GetItemMake(building.UniqueId, slot); ++slot) {
      note(job->StartTime, "job", slot, "of", job->ItemId);
      note(job->Amount, "amount", slot);
    }
    for (std::size_t i = 0; const auto& record : items.GetItemCompleteList(building.UniqueId))
      note(record->Amount, "waiting", i++, record->ItemId);
  }

  void AddBushFacts() {
    for (const std::int32_t id : Bushes().BushDatas()) AddFact(true, "cleared bush", id);
    // The place is part of the name, so a box that moves shows up as one fact gone and another
    // added.
    for (const auto& [id, box] : Bushes().BushItemBoxDatas()) AddFact(box.BushItemBoxId, "box", id, "at", box.X, box.Y);
  }

  void AddCartFacts(const CartState::Cart& cart) {
    const auto note = [&](const auto& value, const auto&... words) { AddFact(value, "cart", cart.Id, words...); };
    note(cart.CartMasterId, "row");
    note(cart.Status(), "status");
    note(cart.ParkingLotBuildingUID, "lot");
    note(cart.MapIndex, "map");
    note(cart.Locked, "lock");
    note(cart.AutoPlayCompleteTime, "trip");
    note(cart.DriverId, "driver");
    // Left out in other states, where a leftover time would say nothing about the cart.
    if (cart.Status() == CartState::Cart::CartStatus::Upgrade) note(cart.UpgradeCompleteTime, "end");
    using enum CartCargo::LoadedType;
    // The first entry is a full pair, which gives the list its type and lets the others be plain
    // braces. 20 pieces of item 10000 on cart 1 become "cart 1 item 10000" = 20.
    for (const auto& [type, kind] : {std::pair(Item, "item"), {Piggy, "piggy"}, {Unit, "bird"}, {BabyPiggy, "baby"}}) {
      for (const auto& [id, count] : cart.Cargo().GetLoaded(type)) note(count, kind, id);
    }
  }

  // Leaves out whether gathering has finished or a resource has regrown, since that depends on the time of the call.
  void AddMapFacts(std::int32_t mapId) {
    const Vec3 cartPosition = Maps().GetMapInfo(mapId).GetCartPosition();
    // AddFact() cuts off fractions, so without rounding 2.9999 would be stored as 2 and differ
    // from 3.
    AddFact(std::round(cartPosition.x), "map", mapId, "x");
    AddFact(std::round(cartPosition.z), "map", mapId, "z");
    for (int sort = 0; sort < static_cast<int>(MapResourceSort::Max); ++sort) {
      const auto* places = Resources().GetMapResourceInfoManager().GetMapResources(mapId, MapResourceSort(sort));
      // A map needn't have resources of every sort, in which case there is no list to go through.
      if (!places) continue;
      for (const auto& [id, place] : *places) {
        using enum ResourceState::MapObjectResource::State;
        // Both states add the same fact. Work that was under way before a restart and is complete
        // after it therefore makes no difference, as long as its end time is the same.
        if (place.Status == Collect || place.Status == Complete) AddFact(place.EndTime, "work at", id);
      }
    }
    // Asks for each kind of piggy on this map. Kinds that don't work here give 0, which AddFact()
    // leaves out.
    for (const auto& [id, count] : Piggies().GetPiggyCounts())
      AddFact(Resources().GetMapPiggyInfoManager().GetMapWorkingPiggyCount(mapId, id), "piggy", id, "on map", mapId);
  }

  // Leaves out whether an offer is sold: the client only knows that after fetching the stand.
  void AddStandFacts() {
    for (const auto& [id, slot] : Stands().GetStandSlots()) {
      if (slot.Status == StandState::StandSlot::SlotStatus::NotRegistered) continue;
      // int{} makes sure that the stream writes the slot as a number, even if its type is one that
      // streams print as a character.
      AddFact(slot.Amount, "offer", int{id}, "of", std::int16_t{slot.ItemId});
      AddFact(slot.Price, "offer", int{id}, "price");
    }
  }

  void AddHistoryFacts() {
    for (const auto& row : DungeonRows().GetDungeonList()) {
      const auto* dungeon = Dungeons().GetDungeon(row->GetId());
      // Stores 1 while time remains, not the time itself, which would differ from one call to the
      // next.
      AddFact(dungeon && dungeon->GetRemainTime() > 0, "closed dungeon", row->GetId());
    }
    // The name needs both type and parameter, because one type of action can have several counts.
    for (const auto& [type, counts] : History().GetActionCounts()) {
      for (const auto& [parameter, count] : counts) AddFact(count, "action", type, parameter);
    }
  }

  // Leaves out what a restart may replace: daily and weekly missions, and their triggers.
  void AddEventFacts() {
    AddFact(Self().IsEventStart, "tutorial over");
    for (const auto& event : Quests().GetGameEvents().All()) {
      const auto mission = Achievements().GetAchievementWithSieral(event->Serial);
      // Skips the whole event, so neither it nor its mission's progress is recorded.
      if (mission && (mission->Type() == AchievementType::Daily || mission->Type() == AchievementType::Weekly))
        continue;
      // Here the serial is in the name and the id is the value, while the mission facts below have
      // the id in their names. Triggers lose only this fact: their missions are still recorded.
      if (event->Type != GameEventSystem::EventTypes::Triggers) AddFact(event->ID, "event", event->Serial);
      if (!mission) continue;
      // A mission whose reward was received is stored as -1. A 0 would be left out, and look the
      // same as a mission that doesn't exist.
      AddFact(mission->isReceived() ? -1 : mission->AchievementId(), "mission", event->ID);
      AddFact(mission->CurrentAmount(), "mission", event->ID, "progress");
    }
  }

  // Names quests by slot rather than by id. If another quest takes slot 2, "quest in slot 2" gets
  // a new value and the other names for that slot keep their form.
  void AddQuestFacts(const QuestState::Quest& quest) {
    const auto note = [&](const auto& value, const auto&... words) { AddFact(value, "quest", quest.Slot, words...); };
    AddFact(quest.ID(), "quest in slot", quest.Slot);
    note(quest.Active(), "accepted");
    note(quest.ValidAfter(), "from");
    note(quest.RewardGold, "gold");
    note(quest.RewardExp, "exp");
    for (const auto& [id, count] : quest.ItemRequirements) note(count, "needs", id);
    for (const auto& [id, count] : quest.RewardItems) note(count, "gives", id);
  }
};

}  // namespace

// Reads the whole state anew on each call, so the result is a snapshot that later changes don't
// affect.
PlayerFacts FactsOfPlayer() { return FactList().Facts; }

// Replaces each word that contains a digit by #, then looks for the result among the patterns.
// "building 3 level" becomes "building # level", which is listed. Says nothing about whether such
// a building exists.
bool IsFactName(const std::string& name) {
  std::istringstream words(name);
  std::string pattern;
  for (std::string word; words >> word;)
    pattern += (pattern.empty() ? "" : " ") + (word.find_first_of("0123456789") == word.npos ? word : "#");
  // The commas at both ends allow only whole patterns to match. Without them, "slots" would be
  // found inside "stand slots".
  return FactNames.find("," + pattern + ",") != FactNames.npos;
}

// An empty result means that the maps agree. Lines are in the order of the names, and each starts
// with a line break, so the text can follow directly behind a message.
std::string DescribeDifferences(const PlayerFacts& held, const PlayerFacts& loaded) {
  std::map<std::string, std::pair<std::int64_t, std::int64_t>> both;
  // A name that only one map has gets 0 for the other, which fits the rule that zeros are left
  // out. Gold of 50 against no gold is reported as 50 and 0.
  for (const auto& [name, value] : held) both[name].first = value;
  for (const auto& [name, value] : loaded) both[name].second = value;
  std::ostringstream lines;
  for (const auto& [name, values] : both) {
    if (values.first != values.second)
      lines << "\n  " << name << ": the client held " << values.first << ", the server has " << values.second;
  }
  return lines.str();
}

}  // namespace talvora
