#include "client/startup/StartGame.hpp"

#include "client/foundation/MemoryEncryptManager.hpp"
#include "client/sdk/cloud/SDKTest.hpp"
#include "client/startup/GameSystem.hpp"
#include "client/startup/GarbageCollectManager.hpp"
#include "client/startup/LauncherStateManager.hpp"
#include "client/state/GameState.hpp"
#include "client/telemetry/milestones/AttributionSetup.hpp"
#include "client/tutorial/TutorialUi.hpp"
#include "client/village/map/VillageStateHost.hpp"
#include "engine/app/App.hpp"

namespace talvora {

void StartGame(App& app) {
  // Creates the masks that hide numbers in memory, so this must run before the first Masked<T> is set.
  MemoryEncryptManager::Init();
  Game().Connect(std::make_shared<VillageStateHost>());
  Game().Connect(std::make_shared<TutorialUi>());
  app.world().defineScene("Launcher", [](World& world) { world.create("Launcher").add<LauncherStateManager>(); });
  app.world().defineScene("Loading", [](World&) {});  // empty; loaded between two scenes to unload the old one first
  app.world().create("GameSystem").add<GameSystem>();
  app.world().create("AttributionSetup").add<AttributionSetup>();
  app.world().create("SDKTest").add<SDKTest>();
  app.world().create("GarbageCollectManager").add<GarbageCollectManager>();
}

}  // namespace talvora
