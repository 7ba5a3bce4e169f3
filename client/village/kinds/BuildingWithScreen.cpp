/*
 * Opens a building's screen after a tap and returns the focus if nothing was opened. The prompt
 * variant opens it during the tap itself and keeps the result in hasOpened_ until the animation
 * ends.
 */
#include "client/village/kinds/BuildingWithScreen.hpp"

#include <algorithm>

#include "client/state/map/CartState.hpp"
#include "client/ui/scenes/ways/BuildingScreens.hpp"

namespace talvora {

void BuildingWithScreen::OnClickMyVillageAnimationEnd(Vec2) {
  if (GameDataBuilding->Status != Building::State::Normal || !OpenScreen()) ReturnFocus();
}

bool BuildingWithScreen::OpenScreen() { return Destinations::OpenScreenForBuilding(screenName_, UniqueId()); }

void BuildingCartLab::InitMyVillage() {
  BuildingWithScreen::InitMyVillage();
  const auto upgraded = std::ranges::count(Carts().GetCartArray(), CartState::Cart::CartStatus::UpgradeComplete,
                                           &CartState::Cart::Status);
  GameDataBuilding->SetProcessCompleteCount(static_cast<std::int32_t>(upgraded));
}

void BuildingWithPromptScreen::OnClickMyVillage(Vec2 position) {
  // Read before the base class handles the tap, because the tap may change the status, for
  // instance by completing an upgrade.
  const bool isStanding = GameDataBuilding->Status == Building::State::Normal;
  VillageBuilding::OnClickMyVillage(position);
  hasOpened_ = isStanding && OpenScreen();
}

void BuildingWithPromptScreen::OnClickMyVillageAnimationEnd(Vec2) {
  if (!hasOpened_) ReturnFocus();
}

}  // namespace talvora
