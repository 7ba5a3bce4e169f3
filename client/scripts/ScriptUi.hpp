#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "client/scripts/EventActions.hpp"
#include "client/scripts/LiveEvent.hpp"

namespace talvora::GameEventSystem {

struct ActionCall {
  EventAction Action = EventAction::None;
  std::vector<std::int32_t> Longs;
  std::vector<float> Floats;  // always whole numbers
  std::vector<std::string> Texts;
};

// Lets event scripts act on screens and scenes. GameState::Connect sets the implementation. This base class does
// nothing: every action succeeds immediately, and no target is found.
class ScriptUi {
 public:
  static constexpr std::int32_t Success = 1;  // any other result of an action is a failure
  using ActionReport = std::function<void(std::int32_t result)>;

  virtual ~ScriptUi() = default;

  // `report` may be called immediately, later or never.
  virtual void Perform(const ActionCall& /*call*/, ActionReport report) { report(Success); }

  // Finds a target by name, on the screens or in the scene. Returns an empty function if there is none.
  virtual TargetProbe FindEventActionTarget(const std::string& /*name*/, bool /*isUI*/) { return {}; }
  virtual bool IsTerrainGridShown() { return false; }
  virtual bool IsUiActive(const std::string& /*screen*/) { return false; }
  // Returns whether the dark overlay behind a screen is visible. An empty name means the screen manager's own overlay,
  // "UIDimForTutorial" the one for scripts.
  virtual bool IsUIDimActive(const std::string& /*screen*/) { return false; }
  virtual bool IsCommonPopupActive() { return false; }
  // The building that the player last tapped in the village.
  struct Selection {
    std::int32_t BuildingId, Level;
  };
  virtual std::optional<Selection> GetSelectedBuilding() { return std::nullopt; }

  // Opens the newbie quests if the player is in the village.
  virtual void OnTutorialEnd() {}
};

}  // namespace talvora::GameEventSystem
