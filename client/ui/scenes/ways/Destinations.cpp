#include "client/ui/scenes/ways/Destinations.hpp"

#include "client/masterdata/MasterData.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/IPlayerCart.hpp"
#include "client/ui/scenes/ITravel.hpp"
#include "client/ui/scenes/IVillage.hpp"

namespace talvora {
namespace {

template <class Interface>
Interface& ScreenAs(std::string_view name) {
  UIManager& ui = UIManager::Instance();
  if (!ui.FindUI(name)) ui.InstantiateUI(name, false);
  if (auto* screen = ui.FindUIAs<Interface>(name)) return *screen;
  throw std::logic_error("there is no screen " + std::string(name) + " to go to");
}

void OpenBuildingScreen(std::string_view name, std::int32_t buildingId) {
  ScreenAs<IBuildingScreen>(name).OpenFor(buildingId);
  if (IVillage* village = IVillage::Current()) village->FocusBuilding(buildingId);
}

}  // namespace

void Destinations::OpenGemShop() { ScreenAs<IGemShop>("UIShop").OpenAtGems(); }

void Destinations::OpenEventShop() { ScreenAs<IEventShop>("UIShop").OpenAtEvents(); }

void Destinations::OpenStorage(std::int32_t buildingId) { OpenBuildingScreen("UIInventory", buildingId); }

void Destinations::OpenPiggyTrainingCamp(std::int32_t buildingId) {
  OpenBuildingScreen("UIPiggyTrainingCamp", buildingId);
}

void Destinations::ShowUIHelp(int mainCategory, int subCategory) {
  ScreenAs<IHelpScreen>("UIHelp").ShowUIHelp(mainCategory, subCategory);
}

Object* Destinations::Open(std::string_view screen, const UIShow& show) {
  return UIManager::Instance().ActivateUI(screen, show);
}

void Destinations::DriveHome() {
  IPlayerCart::Required().Disappear(
      [] { ITravel::Required().LeaveMap(MasterData::Instance().GetMapMyVillageId(), true); });
}

}  // namespace talvora
