/*
 * Handles the taps on the developers' buttons. Some only change local state or open a tool, some
 * only send a request, and the script buttons act both on the local game and on the server. The
 * two sides aren't synchronised: local scripts run without waiting for the server's answer.
 * Whether the buttons are visible is kept in the preferences and applied in every update.
 */
#include "client/tools/debug/panels/UIDebug.hpp"

#include "client/events/GameEventRunner.hpp"
#include "client/masterdata/tables/QuestTables.hpp"
#include "client/protocol/messages/events/EventData.hpp"
#include "client/protocol/messages/events/ProtectedScripts.hpp"
#include "client/protocol/messages/gameplay/Developer.hpp"
#include "client/scripts/DesignScripts.hpp"
#include "client/scripts/EventNames.hpp"
#include "client/state/Ask.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/quests/PlayerScriptHost.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/tools/debug/log/UILogViewer.hpp"
#include "client/tools/debug/panels/VillageData.hpp"
#include "client/tools/debug/things/UIDebugAddThings.hpp"
#include "engine/app/App.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

using namespace GameEventSystem;

// If the server refuses the request, an error popup appears and the game stops.
template <class Request>
void Send(Request request) {
  Ask(std::move(request), {.IsOnErrorRestart = true});
}

// Runs a script of the Library event on the server. The request's Time field carries the
// achievement id here, not a time; 0 is sent when the script isn't about an achievement.
void RunOnServer(const std::string& script, std::int32_t serial = 0, std::int64_t achievementId = 0) {
  ExecuteProtectedScriptRequest request;
  request.EventSerial = serial;
  request.EventID = EventIds::Library;
  request.ScriptName = script;
  request.Time = achievementId;
  Send(std::move(request));
}

void RunHereAndOnServer(const std::string& script) {
  const auto library = QuestRows().GetGameEvent(EventIds::Library);
  // If the Library event or the script isn't found among the protected scripts, nothing happens on
  // either side, so the two can't drift apart.
  if (!library || !GetBehavior(*library, script, ScriptSet::Protected)) return;
  PlayerScriptHost().ExecuteLibraryScript(nullptr, script);
  RunOnServer(script);
}

// Resets one event or achievement, identified by its serial. The server is always asked, but the
// local script needs the live event and is skipped if there is none with this serial.
void ResetStartDate(std::int32_t serial, std::int64_t achievementId = 0) {
  RunOnServer(DeveloperScripts::ResetStartDate, serial, achievementId);
  if (const LiveEventPtr event = Quests().GetGameEvents().Get(serial))
    PlayerScriptHost().ExecuteLibraryScript(event.get(), DeveloperScripts::ResetStartDate);
}

// Resets the achievements of one type, and then the live events with the id `resetEventId`. An
// achievement needs both its serial and its achievement id, while an event is found by its serial
// alone.
void ResetMissions(AchievementType type, std::int32_t resetEventId) {
  for (const auto& mission : Achievements().GetAchievements(type))
    ResetStartDate(mission->Serial(), mission->AchievementId());
  const EventList::Serials serials = Quests().GetGameEvents().GetEventSerialsByID(resetEventId);
  for (const std::int32_t serial : serials) ResetStartDate(serial);
}

}  // namespace

// These three buttons ignore taps while a second finger touches the screen. All other buttons always work.
bool UIDebug::acceptsCall(std::string_view operation) const {
  const bool isGuarded = operation == "OnClickAddThings" || operation == "OnClickError" || operation == "OnClickSave";
  return !isGuarded || ScreenPart::acceptsCall(operation);
}

void UIDebug::onCreated() {
  // Any stored number other than 1 keeps the buttons hidden.
  showsCheats_ = App::current().preferences().getInteger(ActiveCheatButons) == 1;
  ButtonSave->setActive(false);
}

// Hides the buttons while they would cover an open screen.
void UIDebug::onUpdate() { Buttons->setActive(showsCheats_ && !UIDebugAddThings::Shown() && !UILogViewer::Shown()); }

// The label says what the next tap does.
void UIDebug::UpdateTutorialLabel() { TextToggleTutorial->setText(Game().IsActiveTutorial ? "Tuto Off" : "Tuto On"); }

void UIDebug::OnClickShow() {
  showsCheats_ = !showsCheats_;
  // Stored at once, so that onCreated finds the choice the next time. The buttons themselves
  // change in the next onUpdate.
  App::current().preferences().setInteger(ActiveCheatButons, showsCheats_ ? 1 : 0);
}

void UIDebug::OnClickToggleTutorial() {
  Game().IsActiveTutorial = !Game().IsActiveTutorial;
  UpdateTutorialLabel();
  // Switching the tutorial on also activates the events for the current place: Tutorial in the
  // player's own village, WorldTutorial on other maps. Switching it off activates nothing.
  if (Game().IsActiveTutorial)
    GameEventRunner::Instance().Activate(Maps().IsMapMyVillage() ? EventTypes::Tutorial : EventTypes::WorldTutorial);
}

void UIDebug::OnClickAddThings() { UIDebugAddThings::Open(); }

// Only sends the request. Unlike Gifts::GiveBirds, it doesn't add the unit to the local state.
void UIDebug::OnClickError() {
  UnitAddRequest request;
  request.UnitId = -1;
  request.Amount = 11;
  Send(request);
}

void UIDebug::OnClickLog() { UILogViewer::Open(); }

void UIDebug::OnClickSave() {
  // The name is fixed, so each save goes to the same file in the data folder.
  const Path file = App::current().folders().data / "VillagData.json";
  if (App::current().files().write(file, VillageData::Write()))
    Log::info("The village is saved in ", file.string());
  else
    Log::error("The village can't be saved in ", file.string());
}

void UIDebug::OnClickPatch() { RunHereAndOnServer(DeveloperScripts::Patch); }
void UIDebug::OnClickAddEvent() { RunHereAndOnServer(DeveloperScripts::AddTutorial); }

void UIDebug::OnClickCompleteEvent() {
  EventCompleteRequest request;
  request.EventSerial = 40;
  Send(request);
}

// The type selects the achievements, and the event id selects the live events that are reset along
// with them.
void UIDebug::OnClickResetDaily() { ResetMissions(AchievementType::Daily, EventIds::DailyReset); }
void UIDebug::OnClickResetWeekly() { ResetMissions(AchievementType::Weekly, EventIds::WeeklyReset); }

}  // namespace talvora
