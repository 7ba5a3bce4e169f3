/*
 * Executes the scripts of the player's live events, then tells the server about the finished and
 * cancelled ones. Step drives this: cancellations first, then achievements, then passes over the
 * events until none completes, a response is awaited or the pass limit is reached. Requests that
 * need an answer go through SendAndWait, whose response replaces the event list and the global
 * variables before the waiting callback runs. Link forwards calls from the game's state to the
 * runner. Reset raises entry_, so that responses to earlier requests are ignored.
 */
#include "client/events/GameEventRunner.hpp"

#include <utility>

#include "client/protocol/messages/events/EventData.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/scripts/EventNames.hpp"
#include "client/state/Ask.hpp"
#include "client/state/GameState.hpp"
#include "client/state/quests/AchievementState.hpp"
#include "client/state/quests/PlayerScriptHost.hpp"
#include "client/state/quests/QuestState.hpp"

namespace talvora {
namespace {

GameEventSystem::EventList& LiveEventList() { return Quests().GetGameEvents(); }

// Extracting the entry first lets the callback register a new one for the same serial. A serial
// without an entry is ignored.
void CallAndRemove(std::map<std::int32_t, Action<>>& callBacks, std::int32_t serial) {
  if (const auto entry = callBacks.extract(serial)) runGuarded("quest callback", entry.mapped());
}

// The reply fails if the server's response is for a different event.
template <class Request>
auto AskAboutEvent(const Request& request) {
  return Ask(request, {.IsOnErrorRestart = true, .SendImmediately = false},
             [serial = request.EventSerial](const typename Request::Response& answer) {
               RequireValidAnswer(answer.EventSerial == serial);
               return answer;
             });
}

}  // namespace

class GameEventRunner::Link final : public EventReporter {
 public:
  explicit Link(GameEventRunner& runner) : runner_(&runner) {}

  void SetEventCompletionHandler(std::int32_t serial, Action<> callBack) override {
    if (runner_) runner_->SetEventCompletionHandler(serial, std::move(callBack));
  }
  bool CancelEvent(std::int32_t serial, Action<> callBack) override {
    return runner_ && runner_->CancelEvent(serial, std::move(callBack));
  }
  // A registered completion handler alone counts as busy, even if no response is pending.
  bool IsBusy() const override {
    return runner_ &&
           (runner_->IsWaiting() || !runner_->cancelledEvents_.empty() || !runner_->completionCallBacks_.empty());
  }
  void NotifyTutorialEnd() override {
    if (runner_) runner_->OnCompleteTutorial();
  }
  void Reset() override {
    if (runner_) runner_->Reset();
  }

 private:
  Ref<GameEventRunner> runner_;
};

void GameEventRunner::onCreated() {
  SceneSingleton::onCreated();
  if (!object().isDestroyed()) Game().Connect(std::make_shared<Link>(*this));
}

void GameEventRunner::onUpdate() {
  if (isEnabled_) Step();
}

void GameEventRunner::SetEnabled(bool isEnabled) {
  // Only the change from off to on runs a step; enabling twice adds none.
  if (!std::exchange(isEnabled_, isEnabled) && isEnabled) Step();
}

void GameEventRunner::Reset() {
  ++entry_;
  pendingNetworkResponses_ = 0;
  cancelledEvents_.clear();
  std::exchange(completionCallBacks_, {});  // destroying a callback may register another
  std::exchange(cancelCallBacks_, {});
}

void GameEventRunner::SetEventCompletionHandler(std::int32_t serial, GameEventCallBack callBack) {
  completionCallBacks_[serial] = std::move(callBack);
}

bool GameEventRunner::CancelEvent(std::int32_t serial, GameEventCallBack callBack) {
  // The first callback is kept. Its entry stays after the serial has left the queue, until the
  // response arrives, so a repeated request is refused during the whole wait.
  if (!cancelCallBacks_.try_emplace(serial, std::move(callBack)).second) return false;
  cancelledEvents_.push_back(serial);
  return true;
}

void GameEventRunner::AddEvent(std::int32_t eventId) {
  PlayerScriptHost().Run(nullptr, [&](GameEventSystem::Interpreter& interpreter) { interpreter.AddEvent(eventId); });
}
// Only marks the events: ProcessEvents skips them and takes them off the list at the end of its
// pass.
void GameEventRunner::RemoveEvents(std::int32_t eventId) { LiveEventList().MarkForRemoval(eventId); }
bool GameEventRunner::HasEvent(std::int32_t eventId) const { return LiveEventList().HasEvent(eventId); }

GameEventSystem::ScriptValue GameEventRunner::GetGlobalVariable(const std::string& key) const {
  return ReadVariable(LiveEventList().Globals.values, key);
}
void GameEventRunner::SetGlobalVariable(const std::string& key, GameEventSystem::ScriptValue value) {
  WriteVariable(LiveEventList().Globals.values, key, std::move(value));
}

// Doesn't complete events while a cancellation is pending, because the response replaces the list of events, and would
// bring them back.
void GameEventRunner::Step() {
  if (!IsWaiting()) ProcessCancellations();
  if (!IsWaiting()) ProcessAchievements();
  // If an event completes in the first pass, a second follows in the same frame; a pass that
  // completes nothing is the last.
  for (int pass = 0; pass < MaxPasses && !IsWaiting() && ProcessEvents(); ++pass) {
  }
}

// If an event's cancel script fails, that event and all later ones stay in the queue.
void GameEventRunner::ProcessCancellations() {
  PlayerScriptHost host;
  for (; !cancelledEvents_.empty(); cancelledEvents_.pop_front()) {
    const auto event = LiveEventList().Get(cancelledEvents_.front());
    // The event is already gone, so no request is sent and its callback is dropped without a call.
    if (!event) {
      cancelCallBacks_.extract(cancelledEvents_.front());
      continue;
    }
    if (!host.Execute(*event, PrivateScripts::Cancel)) break;
    GameEventSystem::EventCancelRequest request;
    request.EventSerial = event->Serial;
    SendAndWait(request);
  }
  // SendAndWait doesn't send by itself, so one call here covers all cancellations of the loop.
  if (IsWaiting()) NetworkManager::Instance().SendRequest();
}

void GameEventRunner::ProcessAchievements() {
  if (!Game().IsMyVillage()) return;
  elapsed_ += world().time().delta;
  if (elapsed_ < AchievementInterval) return;
  // Keeps the remainder: with frames of 0.3 s, the check runs at 0.6 and leaves 0.1, so the next
  // one comes two frames later, at 0.7.
  elapsed_ -= AchievementInterval;

  PlayerScriptHost host;
  std::vector<Completion> finished;
  for (const auto& achievement : Achievements().GetAchievements()) {
    if (achievement->ExcuteMain(host)) finished.push_back({achievement->Serial(), achievement->AchievementId()});
    achievement->CheckComplete(true);
  }
  if (ReportCompletions(finished, false)) Quests().RefreshGameEvents();
}

// Returns true if an event was completed.
bool GameEventRunner::ProcessEvents() {
  GameEventSystem::EventList& events = LiveEventList();
  events.IsServerNeeded = false;
  PlayerScriptHost host;
  std::vector<Completion> completed;
  const std::string main = PrivateScripts::Main;
  // Events that scripts add now are ticked in the next pass.
  for (std::size_t i = 0, count = events.All().size(); i < count && i < events.All().size(); ++i) {
    const GameEventSystem::LiveEventPtr event = events.All()[i];
    if (!activeEventTypes_.contains(event->Type) || events.IsMarked(event->Serial) || !host.Execute(*event, main))
      continue;
    completed.push_back({event->Serial, event->ID});
    // These signals fire before the completion is reported to the server.
    if (event->ID == EventIds::BattleTutorial) OnCompleteBattleTutorial();
    if (event->ID == EventIds::MarketTutorial) OnCompleteMarketTutorial();
  }

  const bool isSettled = ReportCompletions(completed, true);
  const auto removed = events.RemoveMarked();
  // Removed events lose their completion handlers, except the one whose response is still awaited,
  // since OnEventCompleteResponse needs it.
  for (const std::int32_t serial : removed)
    if (!IsWaiting() || completed.empty() || serial != completed.back().Serial) completionCallBacks_.extract(serial);
  if (isSettled) Quests().RefreshGameEvents();
  return !completed.empty();
}

// Reports completed events to the server and removes them from the player's events. Returns true if the caller must
// call RefreshGameEvents.
bool GameEventRunner::ReportCompletions(const std::vector<Completion>& completions, bool runsCallbacks) {
  if (completions.empty()) return false;
  GameEventSystem::EventList& events = LiveEventList();
  NetworkManager& network = NetworkManager::Instance();
  // With completions A, B and C and IsServerNeeded set, A and B are reported without waiting for a
  // reply, while C goes through SendAndWait, whose response also runs C's callback. Without the
  // flag, all three are reported like A and B, and the caller refreshes the events.
  const bool waits = events.IsServerNeeded;
  for (const Completion& completion : completions) {
    GameEventSystem::EventCompleteRequest request;
    request.EventSerial = completion.Serial;
    request.Time = completion.Id;
    if (waits && &completion == &completions.back()) {
      SendAndWait(request);
      network.SendRequest();
      break;
    }
    AskAboutEvent(request);
    if (runsCallbacks)
      CallAndRemove(completionCallBacks_, completion.Serial);
    else if (!waits)
      completionCallBacks_.extract(completion.Serial);
  }
  for (const Completion& completion : completions) events.RemoveBySerial(completion.Serial);
  return !waits;
}

// Sends a request about an event, and replaces all events with those in the response. If the request fails, the event's
// callback isn't called.
template <class Request>
void GameEventRunner::SendAndWait(const Request& request) {
  using Response = typename Request::Response;
  ++pendingNetworkResponses_;
  const auto reply = AskAboutEvent(request);
  reply.then(*this, [this, entry = entry_, serial = request.EventSerial](const Outcome<Response>& answer) {
    if (entry != entry_) return;
    constexpr bool Cancels = std::is_same_v<Request, GameEventSystem::EventCancelRequest>;
    // ClearPendingNetworkResponses can zero the count while a response is under way. Without the
    // clamp it would become -1, and the next request would raise it only to 0, so IsWaiting would
    // be false.
    pendingNetworkResponses_ = std::max(pendingNetworkResponses_ - 1, 0);
    if (!answer) return void((Cancels ? cancelCallBacks_ : completionCallBacks_).extract(serial));
    Quests().SetGlobalVariables(answer->GlobalVariables);
    Quests().SetGameEvents(answer->Events);
    Cancels ? OnEventCancelResponse(answer->EventSerial) : OnEventCompleteResponse(answer->EventSerial);
  });
}

void GameEventRunner::OnEventCompleteResponse(std::int32_t serial) {
  // The handlers of all other events are discarded too. Emptying the member first keeps those that
  // the callback registers.
  auto callBacks = std::exchange(completionCallBacks_, {});
  CallAndRemove(callBacks, serial);
}

// Other cancellations may still be pending, so their callbacks stay.
void GameEventRunner::OnEventCancelResponse(std::int32_t serial) { CallAndRemove(cancelCallBacks_, serial); }

}  // namespace talvora
