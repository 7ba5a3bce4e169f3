#include "client/startup/StartGame.hpp"

#include "client/foundation/MemoryEncryptManager.hpp"
#include "client/foundation/RegisterFoundationTypes.hpp"
#include "client/startup/GameSystem.hpp"
#include "client/startup/GarbageCollectManager.hpp"
#include "client/startup/LauncherStateManager.hpp"
#include "client/startup/UIPlayerOverview.hpp"
#include "client/state/GameData.hpp"
#include "client/ui/account/UINickname.hpp"
#include "client/ui/account/UIPermissionsCheck.hpp"
#include "client/ui/account/UIPopupGuestLogin.hpp"
#include "client/ui/account/UIPopupGuestWarning.hpp"
#include "client/ui/account/UISelectPlatform.hpp"
#include "client/ui/account/UISelectServer.hpp"
#include "client/ui/account/UITitle.hpp"
#include "client/ui/framework/core/RegisterScreens.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/core/UIStateHost.hpp"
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
