#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "client/foundation/SceneSingleton.hpp"
#include "client/protocol/ScriptValues.hpp"
#include "client/protocol/messages/events/EventTypes.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// Runs the player's live events every frame, and reports to the server which of them are complete or cancelled. Pauses
// while a response is pending, because the response replaces the list of events.
class GameEventRunner : public SceneSingleton<GameEventRunner> {
 public:
  using EventTypes = GameEventSystem::EventTypes;
  using GameEventCallBack = Action<>;

  static constexpr float AchievementInterval = 0.5f;  // seconds
  // The maximum number of times that the events run in one frame. They run again after an event has completed, so an
  // event that keeps adding itself would otherwise loop forever.
  static constexpr int MaxPasses = 16;

  // Milestones of the tutorial.
  Signal<> OnCompleteTutorial, OnCompleteBattleTutorial, OnCompleteMarketTutorial;

  bool Enabled() const { return isEnabled_; }
  // Once enabled, the events run immediately, without waiting for the next frame.
  void SetEnabled(bool isEnabled);
  // Only events of active types run. By default, these are quests and triggers. The scenes activate and deactivate the
  // tutorials.
  void Activate(EventTypes eventType) { activeEventTypes_.insert(eventType); }
  void DeActivate(EventTypes eventType) { activeEventTypes_.erase(eventType); }

  void SetEventCompletionHandler(std::int32_t serial, GameEventCallBack callBack);
  // `callBack` is called once the server has confirmed the cancellation. Returns false if the event is already being
  // cancelled.
  bool CancelEvent(std::int32_t serial, GameEventCallBack callBack);
  bool IsWaiting() const { return pendingNetworkResponses_ > 0; }
  void ClearPendingNetworkResponses() { pendingNetworkResponses_ = 0; }

  // For the developers' tools. These changes aren't reported to the server.
  void AddEvent(std::int32_t eventId);
  void RemoveEvents(std::int32_t eventId);
  bool HasEvent(std::int32_t eventId) const;
  GameEventSystem::ScriptValue GetGlobalVariable(const std::string& key) const;
  void SetGlobalVariable(const std::string& key, GameEventSystem::ScriptValue value);

  void onCreated() override;
  void onUpdate() override;

 private:
  class Link;
  struct Completion {
    std::int32_t Serial, Id;
  };

  void Reset();
  void Step();
  void ProcessCancellations();
  void ProcessAchievements();
  bool ProcessEvents();
  bool ReportCompletions(const std::vector<Completion>& completions, bool runsCallbacks);
  template <class Request>
  void SendAndWait(const Request& request);
  void OnEventCompleteResponse(std::int32_t serial);
  void OnEventCancelResponse(std::int32_t serial);

  bool isEnabled_ = false;
  std::set<EventTypes> activeEventTypes_{EventTypes::Triggers, EventTypes::RandomQuest, EventTypes::SpecialRandomQuest,
                                         EventTypes::WorldQuest};
  std::deque<std::int32_t> cancelledEvents_;
  std::map<std::int32_t, GameEventCallBack> completionCallBacks_, cancelCallBacks_;  // by serial
  std::int32_t pendingNetworkResponses_ = 0;
  std::int32_t entry_ = 0;  // incremented when the player enters the game, to drop older responses
  float elapsed_ = 0;       // seconds since the achievements were last checked

  DESCRIBE()
};

}  // namespace talvora
