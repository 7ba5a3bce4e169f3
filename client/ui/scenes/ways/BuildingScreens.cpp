/*
 * Finds screens by name, creating those that don't exist yet, and passes a building id to them. A
 * name without a screen type gives null before anything is created.
 */
#include "client/ui/scenes/ways/BuildingScreens.hpp"

#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {

Object* Destinations::FindScreen(std::string_view name) {
  if (!UIManager::FindScreenType(name)) return nullptr;
  UIManager& ui = UIManager::Instance();
  Object* screen = ui.FindUI(name);
  return screen ? screen : ui.InstantiateUI(name, false);
}

bool Destinations::OpenFor(std::string_view name, std::int32_t buildingId) {
  auto* screen = Find<IBuildingScreen>(name);
  if (screen) screen->OpenFor(buildingId);
  return screen != nullptr;
}

}  // namespace talvora
