#pragma once

#include <optional>
#include <string>

#include "client/foundation/Singleton.hpp"
#include "client/scripts/ScriptUi.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

class EventActionTarget;

// Performs the actions of event scripts on screens and in scenes, such as showing a hint or moving the camera. Only one
// action can be pending. A new action replaces it, and the callback of the old action is never called.
class EventActionManager : public Singleton<EventActionManager>, public Tracked {
 public:
  using EventAction = GameEventSystem::EventAction;
  using ActionCall = GameEventSystem::ActionCall;
  using ActionReport = GameEventSystem::ScriptUi::ActionReport;
  static constexpr std::int32_t Failure = 0, Success = GameEventSystem::ScriptUi::Success;

  // Drops the pending action. Unlocks the camera, the cart, the back button and taps.
  void Initialize();

  // Calls `callback` with the result when the action completes. Ignores unknown actions: their callback is never
  // called.
  void Action(const ActionCall& call, ActionReport callback);
  void Callback(std::int32_t param);
  // Call when the pending action completes, for example because the player tapped the target or a dialogue ended.
  void Callback();

  // The name of the pending action's target. While it is set, taps on the village's other buildings are ignored.
  const std::optional<std::string>& GetEventActionTargetName() const { return eventActionTargetName_; }

  // Finds a target by name, even if it is hidden. Searches the UI canvas or the map, and then the player's cart. Null
  // if not found.
  static EventActionTarget* FindEventActionTarget(const std::string& name, bool isUI);
  static EventActionTarget* FindEventActionTargetInChildren(const Object& root, const std::string& name);

 private:
  void SetTargetName(std::optional<std::string> name);

  EventAction eventAction_ = EventAction::None;
  std::optional<std::string> eventActionTargetName_;
  ActionReport callback_;
};

}  // namespace talvora
