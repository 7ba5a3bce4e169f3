#pragma once

#include "client/village/kinds/BuildingWithScreen.hpp"

namespace talvora {

// The mailbox. In a friend's village, it opens the friend's message board and shows a sign above the building.
class BuildingMailBox : public BuildingWithPromptScreen {
 public:
  static constexpr std::int64_t ClosedOwnerId =
      999'999'999'999'999'999;  // visitors can't open the mailbox of this owner

  BuildingMailBox() : BuildingWithPromptScreen("UIMailBox") {}

 private:
  void InitMyVillage() override;
  void InitFriendVillage() override;
  void OnClickFriendVillage(Vec2 position) override;

  Ref<Object> ExclamationBoard;

  DESCRIBE(FIELDS(ExclamationBoard))
};

}  // namespace talvora
