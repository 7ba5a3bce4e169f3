#include "peers/events/Dealer.hpp"

#include <algorithm>
#include <set>

#include "client/masterdata/tables/AchievementTables.hpp"
#include "client/masterdata/tables/QuestTables.hpp"
#include "client/scripts/DesignScripts.hpp"
#include "client/scripts/EventNames.hpp"
#include "client/scripts/Interpreter.hpp"
#include "client/scripts/values/Quantities.hpp"
#include "client/scripts/values/TableReads.hpp"
#include "peers/events/QuestOrder.hpp"
#include "peers/events/RecordScriptHost.hpp"
#include "peers/player/OneOf.hpp"

namespace talvora {
namespace dealing {

using namespace GameEventSystem;
using Designs = std::vector<const Master_GameEvent*>;

// Returns the events of these types, sorted by id. Skips events that only the server uses.
Designs DesignsOf(std::initializer_list<EventTypes> types) {
  Designs designs;
  for (const auto& [id, design] : QuestRows().GameEvents())
    if (std::ranges::count(types, design->Type) > 0 && !design->ServerOnly) designs.push_back(design.get());
  std::ranges::sort(designs, {}, &Master_GameEvent::ID);
  return designs;
}

std::int64_t NumberOf(const Master_GameEvent& design, const std::string& key, std::int64_t otherwise) {
  VariableMap locals;
  for (const Variable& variable : design.LocalVariables.values) locals[variable.Key] = variable;
  return ReadVariable(locals, key, otherwise);
}

std::int64_t NumberOf(const GameEvent& event, const std::string& key) {
  return ReadVariable(event.LocalVariables.values, key, std::int64_t{});
}

class Dealer {
 public:
  explicit Dealer(RecordScriptHost& host) : host_(host), events_(host.Events()) {}

  void Tutorial() {
    const bool isUnderWay = !events_.GetEventSerialsByType(EventTypes::Tutorial).empty() ||
                            !events_.GetEventSerialsByType(EventTypes::WorldTutorial).empty();
    const Designs steps = DesignsOf({EventTypes::Tutorial});
    if (host_.Player.Record.User.EventStart == 0 && !isUnderWay && !steps.empty()) Add(steps.front()->ID);
  }

  // If the player completed the tutorial before the game had a story, adds the chapter for the player's next level.
  void Tale() {
    VariableMap& globals = events_.Globals.values;
    if (host_.Player.Record.User.EventStart == 0 || globals.Find("NextChapter")) return;
    WriteVariable(globals, "NextChapter", host_.Player.In.Now);
    const Designs events = DesignsOf({EventTypes::Triggers});
    const auto chapter = std::ranges::find_if(
        events, [&](const Master_GameEvent* design) { return NumberOf(*design, "FromLevel", 0) > host_.Level(); });
    if (chapter != events.end()) Add((*chapter)->ID);
  }

  void BoardQuests() {
    if (Givers().empty()) return;
    for (std::int64_t slot = 1; slot <= LastBoardSlot; ++slot) {
      const bool isTaken = std::ranges::any_of(events_.All(), [&](const LiveEventPtr& event) {
        return IsQuest(event->Type) && NumberOf(*event, "Slot") == slot;
      });
      const Master_GameEvent* design = isTaken ? nullptr : DrawBoardQuest();
      if (!design) continue;
      const LiveEventPtr quest = Add(design->ID);
      WriteVariable(quest->LocalVariables.values, "Slot", slot);
      WriteVariable(quest->LocalVariables.values, "NPC", DrawGiver());
      FillInOrder(host_, *quest);
    }
  }

  void CharacterQuests() {
    for (const Master_GameEvent* design : DesignsOf({EventTypes::WorldQuest}))
      if (!events_.HasEvent(design->ID)) FillInOrder(host_, *Add(design->ID));
  }

  // Replaces the missions when a new day or week has begun, even if their rewards are unclaimed.
  void DrawnMissions(AchievementType type, GameDataType periodStart, std::int32_t trigger) {
    Evaluator evaluator(host_, nullptr);
    const std::int64_t start = ReadProgress(evaluator, static_cast<std::int32_t>(periodStart), 0);
    for (const LiveEventPtr& mission : Missions(type))
      if (NumberOf(*mission, "StartDate") != start) events_.RemoveBySerial(mission->Serial);
    if (Missions(type).empty())
      for (const std::int64_t id : Offered(type)) Add(static_cast<std::int32_t>(id));
    // Keep an existing trigger event, because the client may be about to report that it has fired.
    if (!events_.HasEvent(trigger)) Add(trigger);
  }

  // Adds one mission per group. The mission then advances through the group's steps by itself.
  void LastingMissions() {
    std::set<std::int32_t> groups;
    for (const LiveEventPtr& mission : Missions(AchievementType::Permanently)) groups.insert(RowOf(mission->ID)->Group);
    for (const std::int64_t id : Offered(AchievementType::Permanently))
      if (!groups.contains(RowOf(id)->Group)) Add(static_cast<std::int32_t>(id));
  }

  // Adds the first beginner mission. Each completed mission then adds the next one. If a table update has added
  // missions after the last one, adds the first of those.
  void BeginnerMission() {
    const auto missions = Missions(AchievementType::Beginer);
    const LiveEventPtr last = missions.empty() ? nullptr : missions.front();
    const bool isOver = last && NumberOf(*last, "NextAchievementId") == 0 &&
                        ReadVariable(last->LocalVariables.values, "IsRewardReceived", false);
    if (last && !isOver) return;
    const auto rows = AchievementRows().GetAchievementDataWithType(AchievementType::Beginer);
    const auto next =
        std::ranges::find_if(rows, [&](const auto& row) { return row->IsOffered() && (!last || row->ID > last->ID); });
    if (next == rows.end()) return;
    if (last) events_.RemoveBySerial(last->Serial);
    Add((*next)->ID);
  }

 private:
  static RowPtr<AchievementTables::Achievement> RowOf(std::int64_t id) {
    return AchievementRows().GetAchievementData(static_cast<std::int32_t>(id));
  }

  // Returns null if no event has this id.
  LiveEventPtr Add(std::int32_t id) {
    return QuestRows().GetGameEvent(id) ? Interpreter(host_, nullptr).AddEvent(id) : nullptr;
  }

  LongList Offered(AchievementType type) { return SelectAchievements(static_cast<std::int32_t>(type), host_.Dice()); }

  std::vector<LiveEventPtr> Missions(AchievementType type) const {
    std::vector<LiveEventPtr> missions;
    for (const LiveEventPtr& event : events_.All()) {
      const auto row = event->Type == EventTypes::Achievement ? RowOf(event->ID) : nullptr;
      if (row && row->Type == type) missions.push_back(event);
    }
    return missions;
  }

  // Picks a random quest for the player's level. A higher "Weight" makes a quest more likely. Null if there is none.
  const Master_GameEvent* DrawBoardQuest() {
    Designs lots;
    const std::int64_t level = host_.Level();
    for (const Master_GameEvent* design : DesignsOf({EventTypes::RandomQuest, EventTypes::SpecialRandomQuest})) {
      if (level < NumberOf(*design, "FromLevel", 1) || level > NumberOf(*design, "ToLevel", level)) continue;
      for (std::int64_t lot = NumberOf(*design, "Weight", 1); lot > 0; --lot) lots.push_back(design);
    }
    return lots.empty() ? nullptr : OneOf(lots, host_.Dice());
  }

  static std::vector<std::int64_t> Givers() {
    std::vector<std::int64_t> characters;
    for (const Master_GameEvent* design : DesignsOf({EventTypes::WorldQuest}))
      characters.push_back(NumberOf(*design, "NPC", 0));
    return characters;
  }

  // Picks a random character from those with the fewest quests on the board.
  std::int64_t DrawGiver() {
    const auto quests = [&](std::int64_t character) {
      return CountOnBoard(
          host_, [&](const VariableMap& locals) { return ReadVariable(locals, "NPC", std::int64_t{}) == character; });
    };
    return OneOf(LeastOf(Givers(), quests), host_.Dice());
  }

  RecordScriptHost& host_;
  EventList& events_;
};

}  // namespace dealing

void Deal(ActingPlayer& player) {
  RecordScriptHost host(player);
  dealing::Dealer dealer(host);
  dealer.Tutorial();
  dealer.Tale();
  dealer.BoardQuests();
  dealer.CharacterQuests();
  dealer.DrawnMissions(AchievementType::Daily, GameDataType::CURRENT_DATE, EventIds::DailyReset);
  dealer.DrawnMissions(AchievementType::Weekly, GameDataType::STARTTIME_OF_WEEK, EventIds::WeeklyReset);
  dealer.LastingMissions();
  dealer.BeginnerMission();
  host.Store();
}

}  // namespace talvora
