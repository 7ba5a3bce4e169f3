#pragma once

#include "client/village/kinds/BuildingWithScreen.hpp"

namespace talvora {

// In a friend's village it leads to his board, and a sign over it says so.
class BuildingMailBox : public BuildingWithPromptScreen {
 public:
  static constexpr std::int64_t ClosedOwnerId = 999'999'999'999'999'999;  // his takes no visits

  BuildingMailBox() : BuildingWithPromptScreen("UIMailBox") {}

 private:
  void InitMyVillage() override;
  void InitFriendVillage() override;
  void OnClickFriendVillage(Vec2 position) override;

  Ref<Object> ExclamationBoard;

  DESCRIBE(FIELDS(ExclamationBoard))
};

}  // namespace talvora
