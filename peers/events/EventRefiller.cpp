#include "peers/events/EventRefiller.hpp"

#include <algorithm>
#include <set>

#include "client/masterdata/tables/AchievementTables.hpp"
#include "client/masterdata/tables/QuestTables.hpp"
#include "client/scripts/DesignScripts.hpp"
#include "client/scripts/EventNames.hpp"
#include "client/scripts/Interpreter.hpp"
#include "client/scripts/values/Quantities.hpp"
#include "client/scripts/values/TableReads.hpp"
#include "peers/events/QuestDetails.hpp"
#include "peers/events/RecordScriptHost.hpp"
#include "peers/player/OneOf.hpp"

namespace talvora {
namespace refilling {

using namespace GameEventSystem;
using EventRows = std::vector<const Master_GameEvent*>;

// Returns the events of these types, sorted by id. Skips events that only the server uses.
EventRows FindEventRows(std::initializer_list<EventTypes> types) {
  EventRows designs;
  for (const auto& [id, design] : QuestRows().GameEvents())
    if (std::ranges::count(types, design->Type) > 0 && !design->ServerOnly) designs.push_back(design.get());
  std::ranges::sort(designs, {}, &Master_GameEvent::ID);
  return designs;
}

std::int64_t ReadLocalNumber(const Master_GameEvent& design, const std::string& key, std::int64_t otherwise) {
  VariableMap locals;
  for (const Variable& variable : design.LocalVariables.values) locals[variable.Key] = variable;
  return ReadVariable(locals, key, otherwise);
}

std::int64_t ReadLocalNumber(const GameEvent& event, const std::string& key) {
  return ReadVariable(event.LocalVariables.values, key, std::int64_t{});
}

class EventRefiller {
 public:
  explicit EventRefiller(RecordScriptHost& host) : host_(host), events_(host.Events()) {}

  void Tutorial() {
    const bool isUnderWay = !events_.GetEventSerialsByType(EventTypes::Tutorial).empty() ||
                            !events_.GetEventSerialsByType(EventTypes::WorldTutorial).empty();
    const EventRows steps = FindEventRows({EventTypes::Tutorial});
    if (host_.Player.Record.User.EventStart == 0 && !isUnderWay && !steps.empty()) Add(steps.front()->ID);
  }

  // Starts the story for a player who completed the tutorial before the game had a story. Skips the chapters for levels
  // that the player has already reached.
  void StartStory() {
    VariableMap& globals = events_.Globals.values;
    if (host_.Player.Record.User.EventStart == 0 || globals.Find("NextChapter")) return;
    WriteVariable(globals, "NextChapter", host_.Player.Session.Now);
    const EventRows events = FindEventRows({EventTypes::Triggers});
    const auto chapter = std::ranges::find_if(events, [&](const Master_GameEvent* design) {
      return ReadLocalNumber(*design, "FromLevel", 0) > host_.Level();
    });
    if (chapter != events.end()) Add((*chapter)->ID);
  }

  void FillQuestBoard() {
    if (GetQuestGivers().empty()) return;
    for (std::int64_t slot = 1; slot <= LastBoardSlot; ++slot) {
      const bool isTaken = std::ranges::any_of(events_.All(), [&](const LiveEventPtr& event) {
        return IsQuest(event->Type) && ReadLocalNumber(*event, "Slot") == slot;
      });
      const Master_GameEvent* design = isTaken ? nullptr : PickBoardQuest();
      if (!design) continue;
      const LiveEventPtr quest = Add(design->ID);
      WriteVariable(quest->LocalVariables.values, "Slot", slot);
      WriteVariable(quest->LocalVariables.values, "NPC", PickQuestGiver());
      FillInQuestDetails(host_, *quest);
    }
  }

  void AddCharacterQuests() {
    for (const Master_GameEvent* design : FindEventRows({EventTypes::WorldQuest}))
      if (!events_.HasEvent(design->ID)) FillInQuestDetails(host_, *Add(design->ID));
  }

  // Replaces the missions when a new day or week has begun, even if their rewards are unclaimed. `trigger` is the id of
  // the event that will request the missions of the next day or week.
  void RefreshPeriodicMissions(AchievementType type, GameDataType periodStart, std::int32_t trigger) {
    Evaluator evaluator(host_, nullptr);
    const std::int64_t start = ReadProgress(evaluator, static_cast<std::int32_t>(periodStart), 0);
    for (const LiveEventPtr& mission : Missions(type))
      if (ReadLocalNumber(*mission, "StartDate") != start) events_.RemoveBySerial(mission->Serial);
    if (Missions(type).empty())
      for (const std::int64_t id : SelectMissionIds(type)) Add(static_cast<std::int32_t>(id));
    // Keep an existing trigger, because the client may be about to report that it has completed.
    if (!events_.HasEvent(trigger)) Add(trigger);
  }

  // Adds one mission per group. The mission then advances through the group's steps by itself.
  void AddPermanentMissions() {
    std::set<std::int32_t> groups;
    for (const LiveEventPtr& mission : Missions(AchievementType::Permanently))
      groups.insert(FindAchievement(mission->ID)->Group);
    for (const std::int64_t id : SelectMissionIds(AchievementType::Permanently))
      if (!groups.contains(FindAchievement(id)->Group)) Add(static_cast<std::int32_t>(id));
  }

  // Adds the first beginner mission. Each completed mission then adds the next one. If the player has completed all
  // missions and a table update brings more, adds the first new one.
  void AddNextBeginnerMission() {
    const auto missions = Missions(AchievementType::Beginer);
    const LiveEventPtr last = missions.empty() ? nullptr : missions.front();
    const bool isOver = last && ReadLocalNumber(*last, "NextAchievementId") == 0 &&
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
  static RowPtr<AchievementTables::Achievement> FindAchievement(std::int64_t id) {
    return AchievementRows().GetAchievementData(static_cast<std::int32_t>(id));
  }

  // Returns null if no event has this id.
  LiveEventPtr Add(std::int32_t id) {
    return QuestRows().GetGameEvent(id) ? Interpreter(host_, nullptr).AddEvent(id) : nullptr;
  }

  LongList SelectMissionIds(AchievementType type) {
    return SelectAchievements(static_cast<std::int32_t>(type), host_.GetRandom());
  }

  std::vector<LiveEventPtr> Missions(AchievementType type) const {
    std::vector<LiveEventPtr> missions;
    for (const LiveEventPtr& event : events_.All()) {
      const auto row = event->Type == EventTypes::Achievement ? FindAchievement(event->ID) : nullptr;
      if (row && row->Type == type) missions.push_back(event);
    }
    return missions;
  }

  // Picks a random quest for the player's level. A higher "Weight" makes a quest more likely. Null if there is none.
  const Master_GameEvent* PickBoardQuest() {
    EventRows lots;
    const std::int64_t level = host_.Level();
    for (const Master_GameEvent* design : FindEventRows({EventTypes::RandomQuest, EventTypes::SpecialRandomQuest})) {
      if (level < ReadLocalNumber(*design, "FromLevel", 1) || level > ReadLocalNumber(*design, "ToLevel", level))
        continue;
      for (std::int64_t lot = ReadLocalNumber(*design, "Weight", 1); lot > 0; --lot) lots.push_back(design);
    }
    return lots.empty() ? nullptr : PickRandom(lots, host_.GetRandom());
  }

  static std::vector<std::int64_t> GetQuestGivers() {
    std::vector<std::int64_t> characters;
    for (const Master_GameEvent* design : FindEventRows({EventTypes::WorldQuest}))
      characters.push_back(ReadLocalNumber(*design, "NPC", 0));
    return characters;
  }

  // Picks a random character from those with the fewest quests on the board.
  std::int64_t PickQuestGiver() {
    const auto quests = [&](std::int64_t character) {
      return CountBoardQuests(
          host_, [&](const VariableMap& locals) { return ReadVariable(locals, "NPC", std::int64_t{}) == character; });
    };
    return PickRandom(SelectWithLowestCount(GetQuestGivers(), quests), host_.GetRandom());
  }

  RecordScriptHost& host_;
  EventList& events_;
};

}  // namespace refilling

void AddMissingEvents(ActingPlayer& player) {
  RecordScriptHost host(player);
  refilling::EventRefiller refiller(host);
  refiller.Tutorial();
  refiller.StartStory();
  refiller.FillQuestBoard();
  refiller.AddCharacterQuests();
  refiller.RefreshPeriodicMissions(AchievementType::Daily, GameDataType::CURRENT_DATE, EventIds::DailyReset);
  refiller.RefreshPeriodicMissions(AchievementType::Weekly, GameDataType::STARTTIME_OF_WEEK, EventIds::WeeklyReset);
  refiller.AddPermanentMissions();
  refiller.AddNextBeginnerMission();
  host.Store();
}

}  // namespace talvora
