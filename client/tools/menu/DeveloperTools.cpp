/*
 * Ties the developer tools to the start and stop of the game. Register creates the log history
 * service at once and adds callbacks to GameControl: starting opens the tools button and the
 * displays, stopping hides the displays. Hidden displays stay in their layers for the next start.
 */
#include "client/tools/menu/DeveloperTools.hpp"

#include "client/foundation/assets/AssetManager.hpp"
#include "client/sdk/device/GameSettings.hpp"
#include "client/tools/debug/log/LogHistory.hpp"
#include "client/tools/menu/UIToolsButton.hpp"
#include "client/tools/samples/UISamplesButton.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {
namespace {

// These displays aren't Screens, because they must stay open when all screens are closed. They are hidden while the
// game is stopped.
constexpr std::pair<std::string_view, Layer> Displays[]{{"UIFPSDisplay", Layer::Main}, {"UIDebug", Layer::Debug}};

void ShowDisplays() {
  for (const auto& [name, onLayer] : Displays) {
    Object& layer = UIManager::Instance().LayerRect(onLayer).object();
    if (Object* display = layer.child(name)) {
      // A display from an earlier start is only shown again, so restarts don't pile up copies.
      display->setActive(true);
    } else if (const auto original = AssetManager::Instance().LoadAsset<Template>("UI/Tools/" + std::string(name))) {
      // The instance needs exactly this name, because both the lookup above and HideDisplays find
      // it by name.
      original->instantiate(&layer).name = name;
    }
  }
}

void HideDisplays() {
  for (const auto& [name, layer] : Displays) {
    if (Object* display = UIManager::Instance().FindObjectInCanvas(name)) display->setActive(false);
  }
}

}  // namespace

void DeveloperTools::Register() {
  if (!GameSettings::Instance().IsDevelopment) return;
  World::current().service<LogHistory>();
  UISamplesButton::RegisterInDevelopment();
  GameControl::Instance().Starting.Add([] {
    UIToolsButton::Open();
    ShowDisplays();
  });
  GameControl::Instance().Stopping.Add(&HideDisplays);
}

}  // namespace talvora
