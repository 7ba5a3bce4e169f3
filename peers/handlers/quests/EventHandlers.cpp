/*
 * Lets the player list, complete, cancel and accept events, pay to skip a quest's waiting time and
 * run protected scripts. Handlers that work on one event load the player's events into a
 * RecordScriptHost, change them there and write them back with Store. FillEventAnswer reads the
 * record and not the host, so it has to come after Store. Completing and cancelling both go
 * through EndEvent, which requires the event's own script to succeed here.
 */
#include <algorithm>

#include "client/masterdata/tables/QuestTables.hpp"
#include "client/protocol/messages/events/ProtectedScripts.hpp"
#include "client/protocol/messages/events/Quests.hpp"
#include "client/scripts/DesignScripts.hpp"
#include "client/scripts/EventNames.hpp"
#include "client/scripts/Interpreter.hpp"
#include "client/state/rules/checks/Quests.hpp"
#include "peers/events/EventRefiller.hpp"
#include "peers/events/ProtectedCalls.hpp"
#include "peers/events/RecordScriptHost.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/Require.hpp"

namespace talvora {
namespace {

using namespace GameEventSystem;

LiveEventPtr RequireEvent(RecordScriptHost& host, std::int32_t serial) {
  LiveEventPtr event = host.Events().Get(serial);
  if (!event) throw Refusal(NetworkResultCode::MISSING_OBJECT, "the player has no such event");
  return event;
}

std::int64_t ReadLocalNumber(const GameEvent& event, const std::string& key) {
  return ReadVariable(event.LocalVariables.values, key, std::int64_t{});
}

template <class Answer>
void FillEventAnswer(const ActingPlayer& player, std::int32_t serial, Answer& answer) {
  answer.EventSerial = serial;
  answer.GlobalVariables = player.Record.Events.GlobalVariables;
  answer.Events = player.Record.Events.Events;
}

// Returns true only if the script ends with success, so a script that merely fails gives false. A
// script that can't be run at all throws and becomes a refusal. The event may be null for
// developers' scripts.
bool RunScript(RecordScriptHost& host, LiveEvent* event, const NodePointer& script) {
  try {
    Interpreter interpreter(host, event);
    return interpreter.RunToEnd(*interpreter.InstantiateScript(script)) == BehaviorStatus::BH_SUCCESS;
  } catch (const ScriptError& error) {
    throw Refusal(NetworkResultCode::INVALID_MASTER_DATA, error.what());
  }
}

// Runs the script again on the server, because the client may wrongly report that it succeeded.
void EndEvent(RecordScriptHost& host, LiveEvent& event, const std::string& name) {
  const ScriptTree* script = event.PrivateScripts.Find(name);
  if (!script) throw Refusal(NetworkResultCode::INVALID_OBJECT_TYPE, "the event has no script " + name);
  if (!RunScript(host, &event, script->Root)) throw Refusal(NetworkResultCode::NOT_COMPLETE_YET);
  // The event is removed only after its script has succeeded. Store then saves the removal
  // together with the changes that the script made to the host.
  host.Events().RemoveBySerial(event.Serial);
  host.Store();
}

void ListEvents(ActingPlayer& player, const EventsDataRequest&, EventsDataResponse& answer) {
  AddMissingEvents(player);
  answer = player.Record.Events;
}

void CompleteEvent(ActingPlayer& player, const EventCompleteRequest& request, EventCompleteResponse& answer) {
  RecordScriptHost host(player);
  const LiveEventPtr event = RequireEvent(host, request.EventSerial);
  // Despite its name, Time carries an id here. For an achievement with the AchievementId 12, the
  // client must send 12; for other events, it must send the event's ID.
  if (request.Time != (event->Type == EventTypes::Achievement ? ReadLocalNumber(*event, "AchievementId") : event->ID))
    throw Refusal(NetworkResultCode::INVALID_PARAMETER, "this serial number belongs to another event");
  EndEvent(host, *event, PrivateScripts::Main);
  // The event has already left the list, but the pointer from RequireEvent still gives access to
  // its type. World quests are tested first, so that no quest counts twice.
  if (event->Type == EventTypes::WorldQuest)
    player.Count(ActionTypes::QuestCompleteCount_World, -1);
  else if (IsQuest(event->Type))
    player.Count(ActionTypes::QuestCompleteCount_Village, -1);
  // Works on the player and not on the host, so it has to follow the Store in EndEvent. Otherwise,
  // the removed event would still be in the record.
  if (host.Events().IsServerNeeded) AddMissingEvents(player);
  FillEventAnswer(player, request.EventSerial, answer);
}

void CancelEvent(ActingPlayer& player, const EventCancelRequest& request, EventCancelResponse& answer) {
  RecordScriptHost host(player);
  EndEvent(host, *RequireEvent(host, request.EventSerial), PrivateScripts::Cancel);
  AddMissingEvents(player);
  FillEventAnswer(player, request.EventSerial, answer);
}

void AcceptQuest(ActingPlayer& player, const AcceptQuestRequest& request, AcceptQuestResponse& answer) {
  RecordScriptHost host(player);
  const LiveEventPtr quest = RequireEvent(host, request.EventSerial);
  Require(Actions::CanAcceptQuest(request.EventSerial));
  if (request.Slot < FirstWorldSlot || request.Slot > LastWorldSlot)
    throw Refusal(NetworkResultCode::PARAMETER_OUT_OF_RANGE);
  // A slot holds one accepted quest at most. If another accepted quest has slot 2, a request for
  // slot 2 is refused before anything is written.
  for (const LiveEventPtr& other : host.Events().All())
    if (IsAcceptedQuest(*other) && ReadLocalNumber(*other, "Slot") == request.Slot)
      throw Refusal(NetworkResultCode::MAX_REACHED);
  WriteVariable(quest->LocalVariables.values, "Slot", std::int64_t{request.Slot});
  WriteVariable(quest->LocalVariables.values, "Active", true);
  host.Store();
  FillEventAnswer(player, request.EventSerial, answer);
}

void SkipQuestWait(ActingPlayer& player, const PurchaseQuestRegenRequest& request, PurchaseQuestRegenResponse& answer) {
  RecordScriptHost host(player);
  const LiveEventPtr quest = RequireEvent(host, request.EventSerial);
  Require(Actions::CanSkipQuestWait(request.EventSerial));
  // The price comes from the quest's own variable and not from the request. Only after the payment
  // is the quest's timer, a global variable, set to 0.
  player.Pay(Currency::Gem, ReadLocalNumber(*quest, "RegenCost"));
  WriteVariable(host.Events().Globals.values, QuestTimerKeyOf(*quest), std::int64_t{0});
  host.Store();
  FillEventAnswer(player, request.EventSerial, answer);
}

// The client could request any script, so this only runs an achievement's own scripts, scripts that one of the player's
// events calls and, on a server for developers, the developers' scripts.
void RunProtectedScript(ActingPlayer& player, const ExecuteProtectedScriptRequest& request,
                        ExecuteProtectedScriptResponse& answer, bool servesDevelopers) {
  RecordScriptHost host(player);
  const std::string& name = request.ScriptName;
  const bool isShared = request.EventID == EventIds::Library;
  const bool isDevelopers = isShared && std::ranges::count(DeveloperScripts::All, name) > 0;
  if (isDevelopers && !servesDevelopers)
    throw Refusal(NetworkResultCode::FORBIDDEN, "the server was started without --developers");
  const LiveEventPtr event =
      isDevelopers && request.EventSerial == 0 ? nullptr : RequireEvent(host, request.EventSerial);

  const bool isAchievement = isShared && event && event->Type == EventTypes::Achievement;
  const bool isClaim = isAchievement && name == RewardScriptOf(*event);
  // The order matters: the event is null only for a developers' script with the serial number 0,
  // and isDevelopers then ends the evaluation before `*event` is reached.
  const bool isAllowed = isDevelopers || isClaim || (isAchievement && name == AchievementScripts::SetExposed) ||
                         CallsProtectedScript(host, *event, request.EventID, name);
  if (!isAllowed) throw Refusal(NetworkResultCode::FORBIDDEN, "the event can't call this script");
  // Refuse a repeated claim before the script runs, or the reward could be paid twice.
  if (isClaim && ReadVariable(event->LocalVariables.values, "IsRewardReceived", false))
    throw Refusal(NetworkResultCode::DUPLICATE_REQUEST);

  const auto design = QuestRows().GetGameEvent(request.EventID);
  const NodePointer script = design ? GetBehavior(*design, name, ScriptSet::Protected) : nullptr;
  if (!script) throw Refusal(NetworkResultCode::MISSING_MASTER_DATA, "no such script");
  // The client sends a claim only after its script has succeeded there, so refuse the claim if the script fails here.
  // Other scripts may fail on both sides.
  if (!RunScript(host, event.get(), script) && isClaim) {
    // The claim may depend on the income from a market that has just closed. The client has already counted this
    // income, so count it here, too, and try again.
    EndMarket(player);
    // EndMarket does nothing while the market is open or if its income has been counted already.
    if (!RunScript(host, event.get(), script)) throw Refusal(NetworkResultCode::NOT_COMPLETE_YET);
  }
  // Scripts that fail without being claims get here, too, so the changes they made to the host
  // before failing are saved.
  host.Store();
  answer.EventSerial = request.EventSerial;
  answer.EventID = request.EventID;
  answer.ScriptName = name;
}

}  // namespace

void AddEventHandlers(PlayerHandlers& handlers, bool servesDevelopers) {
  handlers.On<EventsDataRequest>(ListEvents);
  handlers.On<EventCompleteRequest>(CompleteEvent);
  handlers.On<EventCancelRequest>(CancelEvent);
  handlers.On<AcceptQuestRequest>(AcceptQuest);
  handlers.On<PurchaseQuestRegenRequest>(SkipQuestWait);
  // Handlers take three arguments, so the lambda adds the fourth. It captures the flag by value,
  // because it runs long after this function has returned.
  handlers.On<ExecuteProtectedScriptRequest>(
      [servesDevelopers](ActingPlayer& player, const auto& request, auto& answer) {
        RunProtectedScript(player, request, answer, servesDevelopers);
      });
}

}  // namespace talvora
