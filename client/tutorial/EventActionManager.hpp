#pragma once

#include <optional>
#include <string>

#include "client/foundation/Singleton.hpp"
#include "client/scripts/ScriptUi.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

class EventActionTarget;

// Performs the actions that event scripts request from screens and scenes, one at a time. A new action replaces a
// pending action: when the old action completes, the new action is reported as completed.
class EventActionManager : public Singleton<EventActionManager>, public Tracked {
 public:
  using EventAction = GameEventSystem::EventAction;
  using ActionCall = GameEventSystem::ActionCall;
  using ActionReport = GameEventSystem::ScriptUi::ActionReport;
  static constexpr std::int32_t Failure = 0, Success = GameEventSystem::ScriptUi::Success;

  // Drops the pending action, and releases the locks that outlive a scene.
  void Initialize();

  // Calls `callback` with the result. An unknown action does nothing, and never calls it.
  void Action(const ActionCall& call, ActionReport callback);
  void Callback(std::int32_t param);
  // Call when the pending action has completed: the player tapped the target, the dialogue ended, or the cart arrived.
  void Callback();

  // The pending action's target. While it is set, the village's other buildings don't accept taps.
  const std::optional<std::string>& GetEventActionTargetName() const { return eventActionTargetName_; }

  // Returns the first target of that name on the UI canvas or in the scene's map, including hidden ones. If there is
  // none, searches the player's cart.
  static EventActionTarget* FindEventActionTarget(const std::string& name, bool isUI);
  static EventActionTarget* FindEventActionTargetInChildren(const Object& root, const std::string& name);

 private:
  void SetTargetName(std::optional<std::string> name);

  EventAction eventAction_ = EventAction::None;
  std::optional<std::string> eventActionTargetName_;
  ActionReport callback_;
};

}  // namespace talvora
