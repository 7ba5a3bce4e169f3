#include <algorithm>
#include <initializer_list>

#include "client/protocol/ScriptValues.hpp"
#include "client/protocol/messages/events/ProtectedScripts.hpp"
#include "client/protocol/messages/events/Quests.hpp"
#include "client/state/rules/EventNames.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/player/PlayerHandlers.hpp"

namespace talvora {
namespace {

using namespace GameEventSystem;

GameEvent& LiveEvent(ActingPlayer& player, std::int32_t serial, std::initializer_list<EventTypes> types) {
  auto& events = player.Record.Events.Events.GameEventData;
  const auto event = std::ranges::find(events, serial, &GameEvent::Serial);
  if (event == events.end()) throw Refusal(NetworkResultCode::MISSING_OBJECT, "he has no such event");
  if (std::ranges::count(types, event->Type) == 0) throw Refusal(NetworkResultCode::INVALID_OBJECT_TYPE);
  return *event;
}

std::int64_t NumberOf(const GameEvent& event, const std::string& key) {
  return ReadVariable(event.LocalVariables.values, key, std::int64_t{});
}

bool IsAccepted(const GameEvent& event) {
  return event.Type == EventTypes::WorldQuest && ReadVariable(event.LocalVariables.values, "Active", false);
}

template <class Answer>
void AnswerEvents(const ActingPlayer& player, const GameEvent& changed, Answer& answer) {
  answer.EventSerial = changed.Serial;
  answer.GlobalVariables = player.Record.Events.GlobalVariables;
  answer.Events = player.Record.Events.Events;
}

void AcceptQuest(ActingPlayer& player, const AcceptQuestRequest& request, AcceptQuestResponse& answer) {
  GameEvent& quest = LiveEvent(player, request.EventSerial, {EventTypes::WorldQuest});
  if (IsAccepted(quest)) throw Refusal(NetworkResultCode::DUPLICATE_REQUEST);
  if (request.Slot < FirstWorldSlot || request.Slot > LastWorldSlot)
    throw Refusal(NetworkResultCode::PARAMETER_OUT_OF_RANGE);
  for (const GameEvent& other : player.Record.Events.Events.GameEventData)
    if (IsAccepted(other) && NumberOf(other, "Slot") == request.Slot) throw Refusal(NetworkResultCode::MAX_REACHED);
  WriteVariable(quest.LocalVariables.values, "Slot", std::int64_t{request.Slot});
  WriteVariable(quest.LocalVariables.values, "Active", true);
  AnswerEvents(player, quest, answer);
}

void EndWaitForGems(ActingPlayer& player, const PurchaseQuestRegenRequest& request,
                    PurchaseQuestRegenResponse& answer) {
  const GameEvent& quest = LiveEvent(player, request.EventSerial,
                                     {EventTypes::RandomQuest, EventTypes::SpecialRandomQuest, EventTypes::WorldQuest});
  player.Pay(Currency::Gem, NumberOf(quest, "RegenCost"));
  WriteVariable(player.Record.Events.GlobalVariables.values, QuestTimerKey(NumberOf(quest, "Slot")), std::int64_t{0});
  AnswerEvents(player, quest, answer);
}

// Only the scripts of achievements may be asked for, and only for one of his own. Even those are refused in the end:
// a yes would promise a reward that nobody has given.
void RunScript(ActingPlayer& player, const ExecuteProtectedScriptRequest& request, ExecuteProtectedScriptResponse&) {
  if (request.EventID != 0 || std::ranges::count(AchievementScripts::All, request.ScriptName) == 0)
    throw Refusal(NetworkResultCode::FORBIDDEN, "no script of an achievement");
  LiveEvent(player, request.EventSerial, {EventTypes::Achievement});
  throw Refusal(NetworkResultCode::NOT_DEFINED, "this server runs no scripts");
}

}  // namespace

void AddEventHandlers(PlayerHandlers& handlers) {
  handlers.On<AcceptQuestRequest>(AcceptQuest);
  handlers.On<PurchaseQuestRegenRequest>(EndWaitForGems);
  handlers.On<ExecuteProtectedScriptRequest>(RunScript);
}

}  // namespace talvora
