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

// Runs the player's live events once a frame, and tells the server of those that are complete or given up. Nothing is
// ticked while an answer is due: it brings the list that counts from then on.
class GameEventRunner : public SceneSingleton<GameEventRunner> {
 public:
  using EventTypes = GameEventSystem::EventTypes;
  using GameEventCallBack = Action<>;

  static constexpr float AchievementInterval = 0.5f;  // seconds
  // Each pass that completes something brings another in the same frame, but an event may replace itself for ever.
  static constexpr int MostPasses = 16;

  // Milestones of the tutorial.
  Signal<> OnCompleteTutorial, OnCompleteBattleTutorial, OnCompleteMarketTutorial;

  bool Enabled() const { return isEnabled_; }
  // Switching on takes the first step at once.
  void SetEnabled(bool isEnabled);
  // Quests and triggers are active from the beginning; the scenes switch the two kinds of tutorial.
  void Activate(EventTypes eventType) { activeEventTypes_.insert(eventType); }
  void DeActivate(EventTypes eventType) { activeEventTypes_.erase(eventType); }

  void SetEventCompletionHandler(std::int32_t serial, GameEventCallBack callBack);
  // False, and no change, where the event is being cancelled already.
  bool CancelEvent(std::int32_t serial, GameEventCallBack callBack);
  bool IsWaiting() const { return pendingNetworkResponses_ > 0; }
  void ClearPendingNetworkResponses() { pendingNetworkResponses_ = 0; }

  // What scripts do, for the developers' tools. The server hears nothing of these.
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
  bool ReportCompletions(const std::vector<Completion>& completions, bool tellsQuests);
  template <class Request>
  void Await(const Request& request);
  void OnEventCompleteResponse(std::int32_t serial);
  void OnEventCancelResponse(std::int32_t serial);

  bool isEnabled_ = false;
  std::set<EventTypes> activeEventTypes_{EventTypes::Triggers, EventTypes::RandomQuest, EventTypes::SpecialRandomQuest,
                                         EventTypes::WorldQuest};
  std::deque<std::int32_t> cancelledEvents_;
  std::map<std::int32_t, GameEventCallBack> completionCallBacks_, cancelCallBacks_;  // by serial
  std::int32_t pendingNetworkResponses_ = 0;
  std::int32_t entry_ = 0;  // counts the entries into the game: answers to an earlier one are dropped
  float elapsed_ = 0;       // towards the next look at the achievements

  DESCRIBE()
};

}  // namespace talvora
