#include "client/startup/StartGame.hpp"

#include "client/foundation/MemoryEncryptManager.hpp"
#include "client/foundation/RegisterFoundationTypes.hpp"
#include "client/startup/GameSystem.hpp"
#include "client/startup/GarbageCollectManager.hpp"
#include "client/startup/LauncherStateManager.hpp"
#include "client/startup/UILoading.hpp"
#include "client/startup/UINickname.hpp"
#include "client/startup/UIPermissionsCheck.hpp"
#include "client/startup/UIPlayerOverview.hpp"
#include "client/startup/UIPopupGuestLogin.hpp"
#include "client/startup/UIPopupGuestWarning.hpp"
#include "client/startup/UISelectPlatform.hpp"
#include "client/startup/UISelectServer.hpp"
#include "client/startup/UITitle.hpp"
#include "client/state/GameData.hpp"
#include "client/ui/framework/RegisterScreens.hpp"
#include "client/ui/framework/UIManager.hpp"
#include "client/ui/framework/UIStateHost.hpp"
#include "engine/app/App.hpp"

namespace talvora {
namespace {

void RegisterStartupScreens() {
  using Layer = UIManager::Layer;
  UIManager::RegisterScreen<UITitleBackground>();
  UIManager::RegisterScreen<UITitle>();
  UIManager::RegisterScreen<UISelectPlatform>(Layer::Sub);
  UIManager::RegisterScreen<UISelectServer>(Layer::Sub);
  UIManager::RegisterScreen<UIPermissionsCheck>(Layer::Popup);
  UIManager::RegisterScreen<UIPopupGuestLogin>(Layer::Popup);
  UIManager::RegisterScreen<UIPopupGuestWarning>(Layer::Popup);
  UIManager::RegisterScreen<UINickname>(Layer::Popup);
  UIManager::RegisterScreen<UILoading>(Layer::Loading);
  UIManager::RegisterScreen<UIPlayerOverview>();
}

}  // namespace

void StartGame(App& app) {
  // Before anything is masked.
  MemoryEncryptManager::Init();
  RegisterFoundationTypes();
  RegisterFrameworkScreens();
  RegisterStartupScreens();
  GameData::Instance().Connect(std::make_shared<UIStateHost>());
  TypeTable::add<LauncherStateManager>();
  app.world().defineScene("Launcher", [](World& world) { world.create("Launcher").add<LauncherStateManager>(); });
  app.world().create("GameSystem").add<GameSystem>();
  app.world().create("GarbageCollectManager").add<GarbageCollectManager>();
}

}  // namespace talvora
