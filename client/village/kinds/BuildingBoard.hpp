#pragma once

#include <vector>

#include "client/village/kinds/BuildingWithScreen.hpp"

namespace talvora {

// The quest board. It shows a note for each of the player's quests, with a tick if the player has all required items.
class BuildingBoard : public BuildingWithPromptScreen {
 public:
  BuildingBoard() : BuildingWithPromptScreen("UIQuestList") {}
  void Refresh() override;
  void onDisabled() override;

 private:
  void InitMyVillage() override;
  void InitFriendVillage() override;
  Routine RefreshPeriodically();
  void RefreshCompleteCheck();
  void ShowSlot(std::size_t slot, bool hasQuest, bool isComplete);
  void SetActiveGuideMini(bool active);

  std::vector<Ref<Object>> Quests, CompleteChecks;
  Ref<Object> GuideMini;

  DESCRIBE(FIELDS(Quests, CompleteChecks))
};

}  // namespace talvora
