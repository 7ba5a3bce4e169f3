#pragma once

#include <optional>
#include <string>

#include "client/foundation/Singleton.hpp"
#include "client/scripts/ScriptStage.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

class EventActionTarget;

// Performs what event scripts ask of the screens and scenes, one action at a time. A new action takes the place of one
// that hasn't reported yet, and hears what was meant for that.
class EventActionManager : public Singleton<EventActionManager>, public Tracked {
 public:
  using EventAction = GameEventSystem::EventAction;
  using ActionCall = GameEventSystem::ActionCall;
  using ActionReport = GameEventSystem::ScriptStage::ActionReport;
  static constexpr std::int32_t Failure = 0, Success = GameEventSystem::ScriptStage::Success;

  // Forgets the action in progress, and gives back the locks that outlive a scene.
  void Initialize();

  // What names no action does nothing, and reports nothing.
  void Action(const ActionCall& call, ActionReport callback);
  void Callback(std::int32_t param);
  // What the action has waited for has happened: the tap, the end of the line, the arrival.
  void Callback();

  // Of the action in progress. Meanwhile no other building of the village takes a tap.
  const std::optional<std::string>& GetEventActionTargetName() const { return eventActionTargetName_; }

  // The first of that name on the UI's canvas or below the scene's map, shown or not; else one on the player's cart.
  static EventActionTarget* FindEventActionTarget(const std::string& name, bool isUI);
  static EventActionTarget* FindEventActionTargetInChildren(const Object& root, const std::string& name);

 private:
  void SetTargetName(std::optional<std::string> name);

  EventAction eventAction_ = EventAction::None;
  std::optional<std::string> eventActionTargetName_;
  ActionReport callback_;
};

}  // namespace talvora
