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
  std::vector<float> Floats;  // whole numbers all the same
  std::vector<std::string> Texts;
};

// What scripts ask of the screens and scenes, which connect theirs with GameState::Connect. This one is an empty stage:
// every action succeeds at once, and nothing is there to be found.
class ScriptStage {
 public:
  static constexpr std::int32_t Success = 1;  // every other result of an action is a failure
  using ActionReport = std::function<void(std::int32_t result)>;

  virtual ~ScriptStage() = default;

  // The report may come at once, later or never.
  virtual void Perform(const ActionCall& /*call*/, ActionReport report) { report(Success); }

  // On the screens or in the scene; empty for none.
  virtual TargetProbe FindEventActionTarget(const std::string& /*name*/, bool /*isUI*/) { return {}; }
  virtual bool IsTerrainGridShown() { return false; }
  virtual bool IsUiActive(const std::string& /*screen*/) { return false; }
  // No name is the screen manager's own dim, "UIDimForTutorial" that of the scripts.
  virtual bool IsUIDimActive(const std::string& /*screen*/) { return false; }
  virtual bool IsCommonPopupActive() { return false; }
  // The one that the player has tapped last in his village.
  struct Selection {
    std::int32_t BuildingId, Level;
  };
  virtual std::optional<Selection> GetSelectedBuilding() { return std::nullopt; }

  // In the village: opens the newbie quests.
  virtual void ShowTutorialEnd() {}
};

}  // namespace talvora::GameEventSystem
