#pragma once

#include "client/village/kinds/BuildingWithScreen.hpp"

namespace talvora {

// The mailbox. In a friend's village, it opens the friend's message board and shows a sign above the building.
class BuildingMailBox : public BuildingWithPromptScreen {
 public:
  // Juniper, a character of the game, whose mailbox visitors can't open.
  static constexpr std::int64_t ClosedOwnerId = 999'999'999'999'999'999;

  BuildingMailBox() : BuildingWithPromptScreen("UIMailBox") {}

 private:
  void InitMyVillage() override;
  void InitFriendVillage() override;
  void OnClickFriendVillage(Vec2 position) override;

  Ref<Object> ExclamationBoard;

  DESCRIBE(FIELDS(ExclamationBoard))
};

}  // namespace talvora
