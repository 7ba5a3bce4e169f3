#include "client/scripts/DesignScripts.hpp"

#include "client/masterdata/tables/AchievementTables.hpp"
#include "client/masterdata/tables/QuestTables.hpp"
#include "client/scripts/Evaluator.hpp"
#include "client/scripts/EventNames.hpp"

namespace talvora::GameEventSystem {

NodePointer GetBehavior(const Master_GameEvent& design, const std::string& name, ScriptSet set) {
  const ScriptTree* script = set == ScriptSet::Protected ? nullptr : design.PublicScripts.Find(name);
  if (!script && set != ScriptSet::Public) script = design.ProtectedScripts.Find(name);
  if (!script && set == ScriptSet::Any) script = design.PrivateScripts.Find(name);
  return script ? script->Root : nullptr;
}

std::shared_ptr<const Master_GameEvent> GetDesignEvent(std::int32_t eventId) {
  auto design = QuestRows().GetGameEvent(eventId);
  if (!design) throw ScriptError("there is no event " + std::to_string(eventId));
  return design;
}

NodePointer GetDesignScript(std::int32_t eventId, const std::string& name, ScriptSet set) {
  NodePointer script = GetBehavior(*GetDesignEvent(eventId), name, set);
  if (!script) throw ScriptError("event " + std::to_string(eventId) + " has no script " + name);
  return script;
}

std::string RewardScriptOf(const GameEvent& achievement) {
  const VariableMap& locals = achievement.LocalVariables.values;
  const auto id = static_cast<std::int32_t>(ReadVariable(locals, "AchievementId", std::int64_t{}));
  const auto row = AchievementRows().GetAchievementData(id);
  switch (row ? AchievementType{row->Type} : AchievementType::Permanently) {
    case AchievementType::Permanently:
      return AchievementScripts::RewardPermanent;
    case AchievementType::Beginer:
      return locals.Find("NextAchievementId") ? AchievementScripts::RewardGuideAndNext
                                              : AchievementScripts::RewardGuide;
    case AchievementType::Weekly:
      return AchievementScripts::RewardWeekly;
    case AchievementType::Daily:
      return AchievementScripts::RewardDaily;
    default:
      return AchievementScripts::Reward;
  }
}

bool IsQuest(EventTypes type) {
  return type == EventTypes::RandomQuest || type == EventTypes::SpecialRandomQuest || type == EventTypes::WorldQuest;
}

bool IsAcceptedQuest(const GameEvent& event) {
  return event.Type == EventTypes::WorldQuest && ReadVariable(event.LocalVariables.values, "Active", false);
}

std::string QuestTimerKeyOf(const GameEvent& quest) {
  if (quest.Type == EventTypes::WorldQuest) return QuestTimerKey(quest.ID);
  return QuestTimerKey(ReadVariable(quest.LocalVariables.values, "Slot", std::int64_t{}));
}

}  // namespace talvora::GameEventSystem
