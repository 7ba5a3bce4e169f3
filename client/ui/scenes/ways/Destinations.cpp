/*
 * Leads the player to a screen or place by name. Shops, building screens and Open first close what
 * lies in front, and then show the destination, while ShowUIHelp leaves other screens open. The
 * camera moves last, and only if there is a current village.
 */
#include "client/ui/scenes/ways/Destinations.hpp"

#include "client/masterdata/tables/MapTables.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/IPlayerCart.hpp"
#include "client/ui/scenes/ITravel.hpp"
#include "client/ui/scenes/IVillage.hpp"

namespace talvora {
namespace {

template <class Interface>
Interface& RequireScreen(std::string_view name) {
  // Find also returns null if the screen exists but doesn't implement the interface, so both cases
  // throw.
  if (auto* screen = Destinations::Find<Interface>(name)) return *screen;
  throw std::logic_error("there is no screen " + std::string(name));
}

// Closes screens in front of the main layer, which would cover the destination. Popups without a close button stay
// open, because they wait for an answer.
void CloseScreensAbove() {
  for (const Layer layer : {Layer::Sub, Layer::Popup}) {
    // Loops over a copy of the children, because closing a screen can change the list.
    for (Object* object : std::vector(UIManager::Instance().LayerRect(layer).object().children())) {
      auto* screen = object->get<ScreenBase>();
      if (!screen || !screen->IsShown()) continue;
      // Prefers the screen's own close operation, so that its closing logic runs as if the player
      // had tapped the button.
      if (screen->type().operation("OnClickClose"))
        object->send("OnClickClose");
      else if (layer == Layer::Sub)
        screen->Close();
    }
  }
}

void OpenBuildingScreen(std::string_view name, std::int32_t buildingId) {
  CloseScreensAbove();
  RequireScreen<IBuildingScreen>(name).OpenForBuilding(buildingId);
  if (IVillage* village = IVillage::Current()) village->FocusBuilding(buildingId);
}

}  // namespace

void Destinations::OpenGemShop() {
  CloseScreensAbove();
  RequireScreen<IGemShop>("UIShop").OpenGemTab();
}

void Destinations::OpenEventShop() {
  CloseScreensAbove();
  RequireScreen<IEventShop>("UIShop").OpenEventTab();
}

void Destinations::OpenStorage(std::int32_t buildingId) { OpenBuildingScreen("UIInventory", buildingId); }

void Destinations::OpenPiggyTrainingCamp(std::int32_t buildingId) {
  OpenBuildingScreen("UIPiggyTrainingCamp", buildingId);
}

void Destinations::ShowUIHelp(int mainCategory, int subCategory) {
  RequireScreen<IHelpScreen>("UIHelp").ShowUIHelp(mainCategory, subCategory);
}

Object* Destinations::Find(std::string_view screen) {
  UIManager& ui = UIManager::Instance();
  Object* found = ui.FindUI(screen);
  // Doesn't close or cover anything, so callers must show the screen themselves.
  return found ? found : ui.InstantiateUI(screen, false);
}

Object* Destinations::Open(std::string_view screen, const UIShow& show) {
  CloseScreensAbove();
  return UIManager::Instance().ActivateUI(screen, show);
}

void Destinations::DriveHome() {
  // Leaves the map only in the callback, so that the cart can finish disappearing before the
  // village loads.
  IPlayerCart::Required().Disappear([] { ITravel::Required().LeaveMap(MapRows().GetMapMyVillageId(), true); });
}

}  // namespace talvora
