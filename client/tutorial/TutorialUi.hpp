/*
 * Lets event scripts act on the game's UI and ask about it: Perform receives an action call
 * together with a report, and the queries answer questions about targets, open screens and the
 * selected building.
 */
#pragma once

#include "client/scripts/ScriptUi.hpp"

namespace talvora {

// Gives event scripts access to the game's screens and scenes.
class TutorialUi final : public GameEventSystem::ScriptUi {
 public:
  void Perform(const GameEventSystem::ActionCall& call, ActionReport report) override;

  GameEventSystem::TargetProbe FindEventActionTarget(const std::string& name, bool isUI) override;
  bool IsTerrainGridShown() override;
  bool IsUiActive(const std::string& screen) override;
  bool IsUIDimActive(const std::string& screen) override;
  bool IsCommonPopupActive() override;
  std::optional<Selection> GetSelectedBuilding() override;

  void OnTutorialEnd() override;
};

}  // namespace talvora
